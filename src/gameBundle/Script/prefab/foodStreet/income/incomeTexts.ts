import { MINUTE_MS } from '@loader/common/timeUnits';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import type { StreetComboEvaluation } from '@loader/service/street/week/streetCombos';

/** "0分", "4小时", "3小时12分" */
export function formatDuration(ms: number): string {
  const minutes = Math.floor(ms / MINUTE_MS);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (hours === 0) return `${rest}分`;
  return rest === 0 ? `${hours}小时` : `${hours}小时${rest}分`;
}

/** "产出 +2860口碑/时 (联名+34%) · 本次 +250币 (主推2★+16%)" */
export function describeOutput(
  hourlyIncome: number,
  coinsNow: number,
  { cappedBonusPercent }: StreetComboEvaluation,
): string {
  const { fitStars, boostPercent } = StreetBlackboardService.getSnapshot();
  const comboPart = cappedBonusPercent > 0 ? ` (联名+${cappedBonusPercent}%)` : '';
  const boostPart = boostPercent > 0 ? ` (主推${fitStars}★+${boostPercent}%)` : '';
  const coinPart = coinsNow > 0 ? ` · 本次 +${coinsNow}币${boostPart}` : '';
  return `产出 +${hourlyIncome}口碑/时${comboPart}${coinPart}`;
}

export function describeComboButton({ activeCount, totalCount, cappedBonusPercent }: StreetComboEvaluation): string {
  const count = `(${activeCount}/${totalCount})`;
  return activeCount > 0 ? `跨店联名 +${cappedBonusPercent}% ${count}` : `查看跨店联名 ${count}`;
}
