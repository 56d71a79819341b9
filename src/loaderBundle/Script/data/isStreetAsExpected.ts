import type { FoodStreetIdleState } from '../model/FoodStreetData';
import { isRecord, type PlainRecord } from '../model/records';
import { stableStringify } from './archiveEquality';
import { tryParseJson } from './GameDataTypes';

const IDLE_MEMBERS = ['amount', 'elapsed', 'time', 'remainder', 'cap'] as const;

/** Whether the stored street still is what the caller computed its change from. */
export function isStreetAsExpected(
  storedText: string | null,
  expectedIdle: FoodStreetIdleState | undefined,
  expectedBanquet: PlainRecord | undefined,
): boolean {
  if (!expectedIdle && !expectedBanquet) return true;
  const stored = tryParseJson(storedText ?? '{}');
  if (!isRecord(stored)) return false;
  if (expectedBanquet && stableStringify(stored.banquet ?? {}) !== stableStringify(expectedBanquet)) return false;
  if (!expectedIdle) return true;
  const idle = stored.idle;
  return isRecord(idle) && IDLE_MEMBERS.every((name) => Number(idle[name] ?? 0) === Number(expectedIdle[name] ?? 0));
}
