import { AppRuntime } from '../../app/AppRuntime';
import { PlatformManager } from '../../channel/PlatformManager';
import type { AdRewardRuleRow } from '../../config/ConfigTypes';
import { GameDataManager } from '../../data/GameDataManager';
import { toNonNegativeInteger, toTrimmedText } from '../../model/records';
import { getStreetLevel } from './openShops';

const FAME_ADVERT_ID = 'ad_food_street_fame_direct';

/** An advert of the street that may be watched now. */
export interface StreetAdvert {
  placementId: string;
  /** The day's counters that go up by one with its reward, in the same commit. */
  counterIds: string[];
}

/** Null when the rule does not serve this action, adverts are off or not to be had, or today's quota is used up. */
export function findStreetAdvert(ruleId: string, actionType: string): StreetAdvert | null {
  const { gameplayConfigRepo, gameConfigRepo, foodStreetConfigRepo } = AppRuntime.getConfigRuntime();
  const rule = gameplayConfigRepo.getAdRewardRuleById(ruleId);
  const placementId = toTrimmedText(rule?.placement_id);
  if (!rule || !(Number(rule.enabled) > 0) || rule.reward_action_type !== actionType || !placementId) return null;
  if (!gameConfigRepo.isOn('economy', 'ads_enabled') || !foodStreetConfigRepo.isEnabled()) return null;
  if (!PlatformManager.instance.platform.hasMethod('watchAd')) return null;

  const group = toTrimmedText(rule.shared_daily_limit_group);
  const quotas = [{ counterId: `food_street_ad:rule:${ruleId}`, limit: toNonNegativeInteger(rule.daily_limit) }];
  if (group) {
    quotas.push({ counterId: `food_street_ad:group:${group}`, limit: toNonNegativeInteger(rule.shared_daily_limit) });
  }
  const { dailyCounters } = GameDataManager.instance.playerStateModel.getTaskSnapshot();
  const isUsedUp = quotas.some(({ counterId, limit }) => limit > 0 && (dailyCounters[counterId] ?? 0) >= limit);
  return isUsedUp ? null : { placementId, counterIds: quotas.map(({ counterId }) => counterId) };
}

/** The fame that an advert of the supplement dialog pays: it grows with the street, and only one rule pays any. */
export function calculateFameAdvertAmount(rule: AdRewardRuleRow): number {
  if (toTrimmedText(rule.ad_reward_id) !== FAME_ADVERT_ID) return 0;
  return getStreetLevel() * toNonNegativeInteger(rule.reward_amount);
}
