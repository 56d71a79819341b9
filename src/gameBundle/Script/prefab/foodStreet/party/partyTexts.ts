import { DAILY_FORTUNE_BANQUET_SCORE_BONUS } from '@loader/service/fortune/fortuneRules';
import type { BanquetPhase1Bonus } from '@loader/service/journal/advisors';
import { getStreetConfig } from '@loader/service/street/openShops';
import {
  getBanquetCoinReward,
  getBanquetHintTicketReward,
  type PartyResult,
} from '@loader/service/street/party/partyClaim';
import {
  type FoodStreetBanquetPreview,
  type FoodStreetBanquetScoreItem,
  isTableFull,
} from '@loader/service/street/party/partyScore';

const NOT_STORED = '派对提交保存失败，请重试';

/** By the reason for which a submission was refused. */
export const SUBMIT_TIPS = {
  config_missing: '派对配置暂不可用',
  invalid_picks: '派对提交条件已失效，请重新选择4款不同的有效饮品',
  hourly_income_zero: '当前街区没有营业收益，给店铺上架饮品后再开派对。',
  not_allowed: '派对提交条件已失效，请重新打开派对',
  refused: NOT_STORED,
  storage_failed: NOT_STORED,
} as const;

export function summarizePreview(preview: FoodStreetBanquetPreview): string {
  const { totalScore, gradeName, rewardAmount, selectedDishCount, requiredDishCount } = preview;
  const note = noteBonuses(preview);
  return isTableFull(preview)
    ? `预估 ${totalScore}分 · ${gradeName}${note}（奖 ${rewardAmount} 口碑）`
    : `已选 ${selectedDishCount}/${requiredDishCount} · 当前 ${totalScore}分${note}（满分100）`;
}

function noteBonuses({ fortuneBonusMatched, advisorBonus, phase1BonusTotal }: FoodStreetBanquetPreview): string {
  const fortune = fortuneBonusMatched ? DAILY_FORTUNE_BANQUET_SCORE_BONUS : 0;
  const bonuses = { 饮签: fortune, 顾问: advisorBonus, 流派: phase1BonusTotal - fortune - advisorBonus };
  const parts = Object.entries(bonuses).flatMap(([name, points]) => (points > 0 ? `${name}+${points}` : []));
  return parts.length > 0 ? `（含${parts.join('/')}）` : '';
}

export function isItemMet({ currentCount, targetCount, score, maxScore }: FoodStreetBanquetScoreItem): boolean {
  return currentCount >= targetCount || (maxScore > 0 && score >= maxScore);
}

export function describeItem(item: FoodStreetBanquetScoreItem): string {
  const { title, currentCount, targetCount, score, maxScore, displayHint } = item;
  const unit = displayHint.includes('不同') ? '种' : '杯';
  return `${isItemMet(item) ? '✓' : '•'} ${title}  ${currentCount}/${targetCount}${unit}    得 ${score}/${maxScore} 分`;
}

/** A line for each bonus; empty without any. The school's points are not listed here. */
export function describeBarBonus({
  totalBonus,
  fortuneMatched,
  advisorBonus,
  advisorName,
}: BanquetPhase1Bonus): string {
  const parts = [
    fortuneMatched && `今日饮签+${totalBonus - advisorBonus}`,
    advisorBonus > 0 && `顾问${advisorName}+${advisorBonus}`,
  ];
  return totalBonus > 0 ? `含加分：${parts.filter(Boolean).join(' · \n')}` : '';
}

export function describeExtraReward(result: PartyResult): string {
  const coins = getBanquetCoinReward(result);
  const cards = getBanquetHintTicketReward(result);
  if (cards > 0) return `✨ 额外加赠：金币 +${coins} · 配方卡 ×${cards}（双倍 ×2）`;
  const doubled = getBanquetCoinReward(result, getStreetConfig().getBanquetDoubleMultiplierBp());
  return `✨ 每日派对加赠：金币 +${coins}（双倍可得 +${doubled}）`;
}
