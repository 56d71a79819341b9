import type {
  FoodStreetBanquetState,
  FoodStreetCurrencyChange,
  FoodStreetIdleState,
  FoodStreetRecord,
} from '../model/FoodStreetData';
import { normalizeStringList } from '../model/records';
import { applyCurrencyChanges, mergeCurrencyChanges } from './currencyChanges';
import type { GameDataManager } from './GameDataManager';
import { isStreetAsExpected } from './isStreetAsExpected';
import type { WrittenSection } from './PlayerModels';
import { warnDataError } from './warnDataError';

export interface FoodStreetCommit {
  record: FoodStreetRecord;
  dailyCounterIds: readonly string[];
  expectedIdle: FoodStreetIdleState | undefined;
  expectedBanquet: FoodStreetBanquetState | undefined;
  currencyChanges: readonly FoodStreetCurrencyChange[];
}

/** The street, balances and the day's counters in one change. */
export function commitFoodStreet(data: GameDataManager, commit: FoodStreetCommit): boolean {
  const { record, expectedIdle, expectedBanquet, currencyChanges } = commit;
  const menuErrors = data.rules.findFoodStreetMenuErrors?.(record, data.discoveryModel) ?? [];
  if (menuErrors.length > 0) {
    warnDataError('拒绝保存非法美食街菜单', menuErrors);
    return false;
  }
  const merged = mergeCurrencyChanges(currencyChanges, 'food street currency commit contains invalid currency change');
  const counterIds = normalizeStringList(commit.dailyCounterIds);
  data.assertPlayerDataWritable();
  if (!isStreetAsExpected(data.foodStreetData.getData(), expectedIdle, expectedBanquet)) return false;

  const sections: WrittenSection[] = ['foodStreet'];
  if (merged.size > 0) sections.unshift('economy');
  if (counterIds.length > 0) sections.push('task');
  data.transact(() => {
    applyCurrencyChanges(data, merged, 'food street currency commit has insufficient currency: ');
    for (const id of counterIds) data.playerStateModel.incrementDailyCounter(id);
    data.foodStreetData.load(record);
    data.requireWriter().save({ sections });
  });
  return true;
}
