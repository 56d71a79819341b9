import { GameDataManager } from '../../data/GameDataManager';
import type { FoodStreetChange } from '../../event/EventPayloadMap';
import type { FoodStreetBanquetState, FoodStreetIdleState, FoodStreetRecord } from '../../model/FoodStreetData';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { previewIdleIncome } from './currentIncome';
import { getStreetRecord } from './openShops';

/** Everything that one action on the street stores. */
export interface StreetChange<Answer> {
  record: FoodStreetRecord;
  /** Gains and, negative, prices by currency id. Zeros are left out. */
  currencies?: Readonly<Record<string, number>>;
  counterIds?: readonly string[];
  expectedIdle?: FoodStreetIdleState;
  expectedBanquet?: FoodStreetBanquetState;
  payload?: FoodStreetChange;
  /** What other features note of it, in the same commit. */
  alongWith?(): void;
  answer: Answer;
}

export type StreetRefusal =
  /** "not_allowed": the action's own conditions; "refused": the save's, such as the menu rules. */
  { ok: false; reason: 'not_allowed' | 'refused' } | { ok: false; reason: 'storage_failed'; error: unknown };

export type StreetResult<Answer = object> = ({ ok: true } & Answer) | StreetRefusal;

/**
 * One action on the street: `plan` works out the change from the stored record, or answers null when the action is not
 * allowed. All of it is stored in one commit, or nothing is.
 */
export function changeStreet<Answer extends object>(
  plan: (record: FoodStreetRecord) => StreetChange<Answer> | null,
): StreetResult<Answer> {
  try {
    const change = plan(getStreetRecord());
    if (!change) return { ok: false, reason: 'not_allowed' };
    const { record, counterIds, expectedIdle, expectedBanquet, currencies = {}, payload, alongWith, answer } = change;
    const changes = Object.entries(currencies).flatMap(([currencyId, delta]) => (delta ? { currencyId, delta } : []));
    const data = GameDataManager.instance;
    const isStored = data.transact(() => {
      const isAccepted = data.saveFoodStreet(record, counterIds, expectedIdle, expectedBanquet, changes, payload);
      if (isAccepted) alongWith?.();
      return isAccepted;
    });
    return isStored ? { ok: true, ...answer } : { ok: false, reason: 'refused' };
  } catch (error) {
    return { ok: false, reason: 'storage_failed', error };
  }
}

/** The idle block that goes with a change of the rate: what was earned until now is fixed at the old one. */
export function settleAtOldRate(): FoodStreetIdleState {
  const { discoveryModel } = GameDataManager.instance;
  return previewIdleIncome(SystemTimeManager.getNowMs(), (dishId) => discoveryModel.has(dishId)).idle;
}

/** For a change elsewhere that alters the street's rate, such as another advisor: call it first, within that change. */
export function settleStreetIncome(): void {
  const record = getStreetRecord();
  // The street's clock starts with its first shop.
  if (record.idle.time > 0) GameDataManager.instance.saveFoodStreet({ ...record, idle: settleAtOldRate() });
}
