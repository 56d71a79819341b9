import { AppRuntime } from '../../app/AppRuntime';
import type { AdRewardRuleRow } from '../../config/ConfigTypes';
import { GameDataManager } from '../../data/GameDataManager';
import { toNonNegativeInteger } from '../../model/records';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { isAnythingLeftToDiscover } from '../shared/barPlayer';
import { culinaryRecord, DAILY_LIMIT_SETTING, getCulinaryConfigText } from './culinaryRuntime';

/** The advert that allows one more encounter today. */
export const CULINARY_DAILY_LIMIT_AD_REWARD_ID = 'ad_encounter_daily_limit_plus_one';
const RAISE_LIMIT_ACTION = 'increase_culinary_encounter_daily_limit';

/** Encounters and wheels of today, and how many there may be. */
export interface CulinaryDayCount {
  count: number;
  limit: number;
  isLimitReached: boolean;
}

/** Starts a new day's counts if the clock has passed midnight since anybody looked. */
export function ensureCulinaryDailyState(): void {
  const data = GameDataManager.instance;
  if (!data.isInitialized()) return;
  SystemTimeManager.checkDailyRefresh();
  data.handleDailyRefresh({ dayKey: SystemTimeManager.getTodayKey() });
}

export function getCulinaryDayCount(): CulinaryDayCount {
  const limit = getCulinaryEffectiveDailyLimit();
  const count = culinaryRecord().getDailyState().encounterCount;
  return { count, limit, isLimitReached: limit > 0 && count >= limit };
}

/** The base limit, and what the adverts of today have added. */
export function getCulinaryEffectiveDailyLimit(
  baseLimit = toNonNegativeInteger(getCulinaryConfigText(DAILY_LIMIT_SETTING)),
  rule = findLimitAdRule(),
): number {
  if (!raisesLimit(rule)) return baseLimit;
  const watched = Math.min(Math.floor(rule.daily_limit), getCulinaryDailyLimitAdPurchaseCount(rule.ad_reward_id));
  return baseLimit + watched * toNonNegativeInteger(rule.reward_amount);
}

export function getCulinaryDailyLimitAdPurchaseCount(adRewardId: string): number {
  SystemTimeManager.checkDailyRefresh();
  const { dailyCounters } = GameDataManager.instance.playerStateModel.getTaskSnapshot();
  return toNonNegativeInteger(dailyCounters[buildCulinaryDailyLimitAdCounterKey(adRewardId)]);
}

export function canPurchaseCulinaryDailyLimit(rule = findLimitAdRule()): boolean {
  return (
    isAnythingLeftToDiscover() &&
    raisesLimit(rule) &&
    rule.placement_id !== '' &&
    getCulinaryDailyLimitAdPurchaseCount(rule.ad_reward_id) < Math.floor(rule.daily_limit)
  );
}

/** Counts a watched advert. An error means that it could not be saved and nothing has changed. */
export function settleCulinaryDailyLimitAdPurchase(rule: AdRewardRuleRow): boolean {
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized() || !canPurchaseCulinaryDailyLimit(rule)) return false;
  data.transact(() => {
    data.playerStateModel.incrementDailyCounter(buildCulinaryDailyLimitAdCounterKey(rule.ad_reward_id));
    data.savePlayerState();
  });
  return true;
}

function findLimitAdRule(): AdRewardRuleRow | undefined {
  return AppRuntime.getConfigRuntime().gameplayConfigRepo.getAdRewardRuleById(CULINARY_DAILY_LIMIT_AD_REWARD_ID);
}

export function raisesLimit(rule: AdRewardRuleRow | undefined): rule is AdRewardRuleRow {
  return (
    rule !== undefined &&
    rule.enabled > 0 &&
    rule.reward_action_type === RAISE_LIMIT_ACTION &&
    rule.ad_reward_id !== '' &&
    toNonNegativeInteger(rule.reward_amount) > 0 &&
    rule.daily_limit >= 1
  );
}

function buildCulinaryDailyLimitAdCounterKey(adRewardId: string): string {
  return `culinary_encounter_daily_limit_ad:${adRewardId}`;
}
