/*
 * Builds the short texts for the street's buttons and tip from values handed in, without asking
 * any service. An empty `advisors` means that nobody advises, and that part is left out.
 */
import type { FoodStreetPerkSummary } from '@loader/service/street/streetPerks';
import type { StreetComboEvaluation } from '@loader/service/street/week/streetCombos';

/**
 * With 2 of 6 combos active and 5 percent this gives "跨店联名 +5% (2/6)", with none active "跨店联名
 * 0/6".
 */
export function describeComboPill({ activeCount, totalCount, cappedBonusPercent }: StreetComboEvaluation): string {
  return activeCount > 0
    ? `跨店联名 +${cappedBonusPercent}% (${activeCount}/${totalCount})`
    : `跨店联名 0/${totalCount}`;
}

/** `advisors` are the names of those who advise the bar now. */
export function describePerks(perks: FoodStreetPerkSummary, comboPercent: number, advisors: string): string {
  const { totalStars, purchaseDiscountPercent, discoveryBonusCoins } = perks;
  const comboPart = comboPercent > 0 ? ` · 联名+${comboPercent}%` : '';
  // Without stars the combo part shows only beside an advisor.
  if (totalStars === 0) return advisors ? `顾问:${advisors}${comboPart}` : '开店解锁联名与吧台特权';
  // The leading " · " matters: StreetPills breaks the line at the first one.
  const advisorPart = advisors && ` · 顾问:${advisors}`;
  return `★${totalStars}星 进货-${purchaseDiscountPercent}% 新品+${discoveryBonusCoins}币${comboPart}${advisorPart}`;
}

/** For a tip, when the card with the perks cannot be shown. */
export function summarizePerks(perks: FoodStreetPerkSummary, advisors: string): string {
  const { totalStars, purchaseDiscountPercent, discoveryBonusCoins } = perks;
  const summary =
    totalStars > 0
      ? `饮品街特权（共${totalStars}星）：进货-${purchaseDiscountPercent}%，新品+${discoveryBonusCoins}金币`
      : '开店升星享进货折扣与新品奖金';
  return advisors ? `${summary}；当前顾问【${advisors}】` : summary;
}
