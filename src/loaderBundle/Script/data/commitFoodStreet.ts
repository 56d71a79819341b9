import { findFoodStreetMenuErrors } from '../features/foodStreet';
import type { FoodStreetCurrencyChange, FoodStreetIdleState, FoodStreetRecord } from '../model/FoodStreetData';
import { normalizeStringList } from '../model/PlayerStateModel';
import { type PlainRecord, toNonNegativeInteger } from '../model/records';
import { commitIfChanged } from './commitPlayerDataChange';
import { applyCurrencyChanges, installBalances, mergeCurrencyChanges } from './currencyChanges';
import type { GameDataManager } from './GameDataManager';
import { isStreetAsExpected } from './isStreetAsExpected';
import { toEconomyData, toTaskData } from './PlayerModels';
import { warnDataError } from './warnDataError';

/** The street, balances and the day's counters in one commit; the models follow only after it. */
export function commitFoodStreet(
  data: GameDataManager,
  record: FoodStreetRecord,
  dailyCounterIds: readonly string[],
  expectedIdle: FoodStreetIdleState | undefined,
  expectedBanquet: PlainRecord | undefined,
  currencyChanges: readonly FoodStreetCurrencyChange[],
): boolean {
  const menuErrors = findFoodStreetMenuErrors(record, data.discoveryModel);
  if (menuErrors.length > 0) {
    warnDataError('拒绝保存非法美食街菜单', menuErrors);
    return false;
  }
  const merged = mergeCurrencyChanges(currencyChanges, 'food street currency commit contains invalid currency change');
  const counterIds = normalizeStringList(dailyCounterIds);
  const storage = data.requireLocalStorage();
  if (!isStreetAsExpected(storage.loadCommonData('foodStreet'), expectedIdle, expectedBanquet)) return false;

  const player = data.playerStateModel;
  const state = player.getSnapshot();
  applyCurrencyChanges(state, merged, 'food street currency commit has insufficient currency: ');
  for (const id of counterIds) state.dailyCounters[id] = toNonNegativeInteger(state.dailyCounters[id]) + 1;
  const next = storage.peekPlayerDataShallow();
  if (merged.size > 0) next.commonData.economy = JSON.stringify(toEconomyData(state));
  next.commonData.foodStreet = JSON.stringify(record);
  if (counterIds.length > 0) next.commonData.task = JSON.stringify(toTaskData(state));
  commitIfChanged(storage, next);

  data.foodStreetData.load(record);
  for (const id of counterIds) player.incrementDailyCounter(id);
  if (merged.size > 0) installBalances(data, merged, state.currencies);
  return true;
}
