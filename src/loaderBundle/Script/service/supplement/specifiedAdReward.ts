import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { AdRewardRuleRow } from '../../config/ConfigTypes';
import { toNonNegativeInteger } from '../../model/records';
import {
  getCulinaryDailyLimitAdPurchaseCount,
  raisesLimit,
  settleCulinaryDailyLimitAdPurchase,
} from '../encounter/dailyLimits';
import { taskRuntimeService } from '../task/TaskRuntimeService';
import { type ResourceSupplementOptionData, ResourceSupplementOptionType } from './ResourceSupplementOptionData';
import { isUnlockConditionMet } from './unlockCondition';

/** One advert that is offered by itself and pays no currency: only the one for more encounters today is such. */
export function buildSpecifiedAdRewardOption(
  { gameConfigRepo }: ConfigRuntime,
  rule: AdRewardRuleRow | undefined,
): ResourceSupplementOptionData | null {
  if (!raisesLimit(rule) || !rule.placement_id || !isUnlockConditionMet(gameConfigRepo, rule.unlock_condition))
    return null;
  const { ad_reward_id: id } = rule;
  const usedCount = getCulinaryDailyLimitAdPurchaseCount(id);
  return { id, type: ResourceSupplementOptionType.AdReward, usedCount, cooldownUntil: 0 };
}

/** Answers the encounters gained, 0 when today's adverts are used up. An error means that nothing has changed. */
export function claimSpecifiedAdReward(rule: AdRewardRuleRow): number {
  taskRuntimeService.prepareDailyState();
  return settleCulinaryDailyLimitAdPurchase(rule) ? toNonNegativeInteger(rule.reward_amount) : 0;
}
