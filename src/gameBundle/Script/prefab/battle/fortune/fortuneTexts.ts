import type { ElementRow } from '@loader/config/ConfigTypes';
import { SMALLEST_RECIPE } from '@loader/config/recipeSize';
import { toTrimmedText } from '@loader/model/records';
import type { AtmospherePeriod } from '@loader/service/ambience/AtmosphereTimePeriod';
import type { FortuneCandidate } from '@loader/service/fortune/fortuneCandidate';
import type { FortuneRecord } from '@loader/service/fortune/fortuneRecord';
import { DAILY_FORTUNE_BANQUET_SCORE_BONUS as POINTS } from '@loader/service/fortune/fortuneRules';
import { getFortuneRecraftCoins } from '@loader/service/journal/advisors';
import { getNowMs } from '@loader/service/shared/barClock';

const LONGEST_DESCRIPTION = 52;
const CUT_DESCRIPTION = 50;

const CARD_NAMES: Record<AtmospherePeriod, string> = {
  morning: '晨光饮品签',
  day: '午后饮品签',
  dusk: '晚霞饮品签',
  night: '微醺夜饮签',
};

/** Stands where a fortune drink has no recipe. */
export const NO_RECIPE = '已收录于饮品图鉴 · 今日幸运风味';

export function describeDay(period: AtmospherePeriod): string {
  const today = new Date(getNowMs());
  return `${today.getMonth() + 1}月${today.getDate()}日 · ${CARD_NAMES[period]}`;
}

export function describeDrink(element: Pick<ElementRow, 'description_text'>): string {
  const text = toTrimmedText(element.description_text) || '一杯风味独特、层次分明的今日幸运饮品。';
  return text.length > LONGEST_DESCRIPTION ? `${text.slice(0, CUT_DESCRIPTION)}…` : text;
}

export function describeRecipe({ inputNames }: FortuneCandidate): string {
  return inputNames.length >= SMALLEST_RECIPE ? `配方回顾：${inputNames.join('  +  ')}` : NO_RECIPE;
}

export function describeBonus({ buffGranted }: FortuneRecord): string {
  return buffGranted
    ? `★ 今日首杯重调奖已落袋！派对摆盘依然 +${POINTS}分`
    : `★ 本命签Buff：今日重调此杯 +${getFortuneRecraftCoins()}金币 · 派对入菜 +${POINTS}分`;
}

export function describeClaim(drinkName: string): string {
  return `已收下今日【${drinkName}】饮签！今日亲手重调此杯 +${getFortuneRecraftCoins()}金币，派对摆盘 +${POINTS}分~`;
}
