import { engine } from '@engine';
import { formatDate } from '../../common/formatTime';
import type { PlainRecord } from '../../model/records';
import { SystemTimeManager } from '../../time/SystemTimeManager';

/** The corrected clock; the device's where that one has no usable time. */
export function getNowMs(): number {
  const nowMs = SystemTimeManager.getNowMs();
  return Number.isFinite(nowMs) && nowMs > 0 ? nowMs : engine.clock.deviceNowMs();
}

/**
 * The local date, "2026-03-15": the day of the features' records. Tasks, encounters and parties store the same day
 * under `SystemTimeManager`'s key, which is another text.
 */
export function getTodayKey(timeMs = getNowMs()): string {
  return formatDate(new Date(timeMs));
}

/** A stored record as of today: its daily members are read from `today`, which is empty once the record's day is over. */
export function viewToday(stored: PlainRecord): { dayKey: string; today: PlainRecord } {
  const dayKey = getTodayKey();
  return { dayKey, today: stored.dayKey === dayKey ? stored : {} };
}
