import { toNonNegativeInteger, toTrimmedText } from '../../model/records';
import { loadJournalState, saveJournalState } from '../journal/journalState';
import { loadedTables } from './barTables';

const NO_LIMIT = 999_999;

/** What holds for the bar's own adverts where the table says nothing. */
const BUILT_IN_RULES = new Map<string, { dailyLimit: number; displayText: string }>([
  ['ad_shop_cat_treat', { dailyLimit: NO_LIMIT, displayText: '观看视频喂小鱼干，寻宝必带金币与线索' }],
  ['ad_shop_cat_instant_return', { dailyLimit: NO_LIMIT, displayText: '摇晃猫薄荷，立刻召回奶盖带回寻宝结果' }],
  ['ad_daily_fortune_reroll', { dailyLimit: 3, displayText: '看广告再换一支今日饮签' }],
  ['ad_regular_guest_extra_visit', { dailyLimit: 2, displayText: '点亮加时灯牌，今天多接待1位常客' }],
  ['ad_regular_guest_encore_boost', { dailyLimit: 2, displayText: '看广告给本单常客赠双倍口碑礼' }],
  ['ad_counter_order_extra', { dailyLimit: 2, displayText: '点亮加急吧台灯，今天多接 1 份暗号现调单' }],
]);

/** Today's quota of one rewarded advert. */
export interface AdRuleInfo {
  adRewardId: string;
  /** What the channel is asked to play. */
  placementId: string;
  dailyLimit: number;
  usedToday: number;
  remainingToday: number;
  displayText: string;
}

export function getAdRuleInfo(id: string): AdRuleInfo {
  const adRewardId = id.trim();
  const row = loadedTables()?.gameplayConfigRepo.getAdRewardRuleById(adRewardId);
  const builtIn = BUILT_IN_RULES.get(adRewardId);
  const dailyLimit = toNonNegativeInteger(row?.daily_limit) || (builtIn?.dailyLimit ?? NO_LIMIT);
  const usedToday = loadJournalState().dailyAdCounts[adRewardId] ?? 0;
  return {
    adRewardId,
    placementId: toTrimmedText(row?.placement_id) || adRewardId.replace(/^ad_/, 'rewarded_'),
    dailyLimit,
    usedToday,
    remainingToday: Math.max(0, dailyLimit - usedToday),
    displayText: toTrimmedText(row?.display_text) || (builtIn?.displayText ?? ''),
  };
}

export function canWatchDailyAd(adRewardId: string): boolean {
  return getAdRuleInfo(adRewardId).remainingToday > 0;
}

/** Counts an advert that was watched to its end, also beyond the limit: the limit is checked before it plays. */
export function recordDailyAdWatched(id: string): AdRuleInfo {
  const adRewardId = id.trim();
  const state = loadJournalState();
  state.dailyAdCounts[adRewardId] = (state.dailyAdCounts[adRewardId] ?? 0) + 1;
  saveJournalState(state);
  return getAdRuleInfo(adRewardId);
}
