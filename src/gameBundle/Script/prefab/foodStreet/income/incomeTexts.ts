import { MINUTE_MS } from '@loader/common/timeUnits';
import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { getCoinDividend } from '@loader/service/street/idleClaim';
import type { StreetComboEvaluation } from '@loader/service/street/week/streetCombos';

/** "0分", "4小时", "3小时12分" */
export function formatDuration(ms: number): string {
  const minutes = Math.floor(ms / MINUTE_MS);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (hours === 0) return `${rest}分`;
  return rest === 0 ? `${hours}小时` : `${hours}小时${rest}分`;
}

/** "产出 +2860口碑 +68币/时 (联名+34% 主推2★+16%)" */
export function describeHourlyOutput(hourlyIncome: number, { cappedBonusPercent }: StreetComboEvaluation): string {
  const { fitStars, boostPercent } = StreetBlackboardService.getSnapshot();
  const bonuses = [
    cappedBonusPercent > 0 && `联名+${cappedBonusPercent}%`,
    boostPercent > 0 && `主推${fitStars}★+${boostPercent}%`,
  ].filter(Boolean);
  const coins = getCoinDividend(hourlyIncome);
  const output = coins > 0 ? `产出 +${hourlyIncome}口碑 +${coins}币/时` : `当前产出  +${hourlyIncome}/小时`;
  return bonuses.length > 0 ? `${output} (${bonuses.join(' ')})` : output;
}

export function describeComboButton({ activeCount, totalCount, cappedBonusPercent }: StreetComboEvaluation): string {
  const count = `(${activeCount}/${totalCount})`;
  return activeCount > 0 ? `跨店联名 +${cappedBonusPercent}% ${count}` : `查看跨店联名 ${count}`;
}
