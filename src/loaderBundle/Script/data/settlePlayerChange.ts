import type { GameDataManager } from './GameDataManager';

/**
 * Changes the player's models and saves them once. When either fails, the models are put back as they were and the
 * failure is passed on, so that a retry starts from the truth.
 */
export function settlePlayerChange<T>(data: GameDataManager, change: () => T, save: () => void): T {
  return data.transact(() => {
    const result = change();
    save();
    return result;
  });
}

/** Takes the price, makes the change that it pays for and saves both at once; false when the player is short of it. */
export function payForChange(data: GameDataManager, currencyId: string, price: number, change = () => {}): boolean {
  const { playerStateModel } = data;
  if (!playerStateModel.hasCurrency(currencyId, price)) return false;
  data.transact(() => {
    playerStateModel.consumeCurrency(currencyId, price);
    change();
    data.savePlayerStateAndDiscovery();
  });
  data.emitCurrencyChanged([currencyId]);
  return true;
}
