import {
  BLACKBOARD_MAX_DISHES,
  BLACKBOARD_MIN_DISHES,
  type BlackboardTrendFit,
} from '@loader/service/street/blackboard/blackboardTrends';
import type { StreetBlackboardSnapshot } from '@loader/service/street/blackboard/StreetBlackboardService';

/** Each of the day's trends is worth a star. */
export const TREND_COUNT = 3;

export function describeTitle({ fitStars }: StreetBlackboardSnapshot): string {
  return `今日主推黑板 · ${fitStars}/${TREND_COUNT} 星`;
}

export function describeStars({ fitStars, boostPercent }: StreetBlackboardSnapshot): string {
  return `当前主推契合度：${'★'.repeat(fitStars).padEnd(TREND_COUNT, '☆')}（${fitStars}/${TREND_COUNT} 星） · 挂机分红 +${boostPercent}%`;
}

export function describeFeatured({ selectedDishIds }: StreetBlackboardSnapshot): string {
  return `已上架 ${selectedDishIds.length}/${BLACKBOARD_MAX_DISHES} 款（至少选 ${BLACKBOARD_MIN_DISHES} 款激活加成，覆盖今日趋势即可满星）`;
}

export function describeHotSale({ hotSaleClaimedToday, fitStars, hotSaleCoins }: StreetBlackboardSnapshot): string {
  if (hotSaleClaimedToday) return '热卖红利今日已领 ✓';
  return fitStars > 0 ? `看广告·热卖爆发 (+${hotSaleCoins}币)` : '1星以上可开热卖爆发';
}

export function describeHit({ hit, matchedDishNames }: BlackboardTrendFit): string {
  return hit ? `✓ 已命中（${matchedDishNames[0]}）` : '○ 待选匹配饮品';
}

export function describeList(keyword: string, counts: { unlocked: number; listed: number; featured: number }): string {
  if (counts.unlocked === 0) return `解锁至少 ${BLACKBOARD_MIN_DISHES} 款成品饮品后即可在这里摆上黑板~`;
  const featured = `已选 ${counts.featured}/${BLACKBOARD_MAX_DISHES}`;
  return keyword
    ? `搜索“${keyword}”找到 ${counts.listed} 款（${featured}）`
    : `全部已解锁饮品（共 ${counts.listed} 款 · ${featured}）`;
}
