import { GameDataManager } from './GameDataManager';
import { warnDataError } from './warnDataError';

/**
 * A claim or a purchase: its mark, price and reward are stored together. When that fails, or no account is loaded,
 * nothing has changed and the refusal is the answer.
 *
 *     return tryChange((data) => {
 *       saveGiftRecord({ ...record, isClaimed: true });
 *       data.addCurrency('soft_currency', coins);
 *       return { ok: true, coins };
 *     }, { ok: false, message: SAVE_FAILED_MESSAGE });
 */
export function tryChange<T, R = T>(change: (data: GameDataManager) => T, refusal: R): T | R {
  const data = GameDataManager.instance;
  if (!data.isInitialized()) return refusal;
  try {
    return data.transact(() => change(data));
  } catch (error) {
    warnDataError('change not saved', error);
    return refusal;
  }
}

/** For a change that has nothing to answer but whether it is stored. */
export function tryToStore(change: () => void): boolean {
  return tryChange(() => {
    change();
    return true;
  }, false);
}

/** For refusals that are shown as a tip. */
export const SAVE_FAILED_MESSAGE = '保存失败，请稍后再试';
