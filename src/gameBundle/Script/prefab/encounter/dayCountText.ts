import type { Color } from '@engine';
import { coloredText, palette } from '@loader/kit';
import { type CulinaryDayCount, getCulinaryDayCount } from '@loader/service/encounter/dailyLimits';

export function dayCountColor({ isLimitReached }: CulinaryDayCount): Color {
  return isLimitReached ? palette.pink : palette.green;
}

/** "今日奇遇 3/8" as rich text. */
export function dayCountText(): string {
  const today = getCulinaryDayCount();
  return `今日奇遇 ${coloredText(`${today.count}/${today.limit}`, dayCountColor(today))}`;
}
