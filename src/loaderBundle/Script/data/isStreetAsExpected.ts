import type { FoodStreetBanquetState, FoodStreetIdleState, FoodStreetRecord } from '../model/FoodStreetData';
import { stableStringify } from './archiveEquality';

const IDLE_MEMBERS = ['amount', 'elapsed', 'time', 'remainder', 'cap'] as const;

/** Whether the street still is what the caller computed its change from. */
export function isStreetAsExpected(
  { idle, banquet }: FoodStreetRecord,
  expectedIdle: FoodStreetIdleState | undefined,
  expectedBanquet: FoodStreetBanquetState | undefined,
): boolean {
  if (expectedBanquet && stableStringify(banquet) !== stableStringify(expectedBanquet)) return false;
  return !expectedIdle || IDLE_MEMBERS.every((name) => idle[name] === (expectedIdle[name] ?? 0));
}
