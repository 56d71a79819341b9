import { engine } from '@engine';
import { formatDate } from '../../common/formatTime';
import { SystemTimeManager } from '../../time/SystemTimeManager';

/** The corrected clock; the device's where that one has no usable time. */
export function getNowMs(): number {
  const nowMs = SystemTimeManager.getNowMs();
  return Number.isFinite(nowMs) && nowMs > 0 ? nowMs : engine.clock.deviceNowMs();
}

/** The local date, "2026-03-15": the day of the bar's and the street's daily records. */
export function getTodayKey(timeMs = getNowMs()): string {
  return formatDate(new Date(timeMs));
}
