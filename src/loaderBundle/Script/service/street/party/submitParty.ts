/*
 * Checks a table of drinks for today's party and stores it with its score, grade and fame. The
 * cheap refusals come first, then the scoring, then one change of the street that also tells the
 * school and the week.
 */
import { GameDataManager } from '../../../data/GameDataManager';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import { lockFlavorBuffOnBanquetSubmit } from '../../counter/schools';
import { loadedTables } from '../../shared/barTables';
import { changeStreet, type StreetResult } from '../changeStreet';
import { recordWeeklyTaskProgress } from '../week/weeklyProgress';
import { FoodStreetBanquet } from './FoodStreetBanquet';
import { reportEach } from './reportEach';

/** Why a party is turned down before anything is tried to be stored. */
export type SubmitBlock = 'day_over' | 'config_missing' | 'invalid_picks' | 'hourly_income_zero';

/** Stores the day's party with the fame that it will pay. "not_allowed": another party is in its way. */
export function submitBanquet(
  day: string,
  dishIds: readonly string[],
): StreetResult | { ok: false; reason: SubmitBlock } {
  if (SystemTimeManager.getTodayKey() !== day) return { ok: false, reason: 'day_over' };
  // Without tables the scoring would give null too, and the player would be told that the picks
  // are wrong.
  if (!loadedTables()) return { ok: false, reason: 'config_missing' };
  const preview = FoodStreetBanquet.calculate(day, dishIds);
  if (!preview?.canSubmit) return { ok: false, reason: preview?.submitBlockReason ?? 'invalid_picks' };

  const { templateId, totalScore, gradeId, rewardAmount } = preview;
  return changeStreet(({ banquet }) => {
    const street = GameDataManager.instance.foodStreetData;
    // The fame is written into the record here and paid from there at the claim, whatever the
    // street earns by then.
    const record = street.createBanquetSubmissionData(day, dishIds, templateId, totalScore, gradeId, rewardAmount);
    const alongWith = () =>
      reportEach({ school: lockFlavorBuffOnBanquetSubmit, week: () => recordWeeklyTaskProgress('banquet_submits') });
    return record && { record, expectedBanquet: banquet, alongWith, answer: {} };
  });
}
