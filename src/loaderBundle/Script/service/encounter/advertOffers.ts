import { engine } from '@engine';
import { AppRuntime } from '../../app/AppRuntime';
import type { AdRewardRuleRow } from '../../config/ConfigTypes';
import { toNonNegativeInteger } from '../../model/records';
import {
  type CulinaryAdAvailability,
  getCulinaryEncounterAdAvailability,
  getCulinaryWheelAdAvailability,
  type WheelAdLimits,
} from './adAvailability';
import { getCulinaryConfigText } from './culinaryRuntime';

const PREMIUM_AD = 'ad_encounter_premium_choice';
const SECOND_SPIN_AD = 'ad_encounter_wheel_second_spin';
const SECOND_SPIN_ACTION = 'enqueue_snapshotted_wheel_delayed_effect';

/** An advert of a dialog: where it plays, and whether it would pay now. */
export type AdvertOffer<Limits> = CulinaryAdAvailability & { placementId: string; text: string; limits: Limits };

/** The advert for an encounter's fourth option; null when the tables have none. */
export function getPremiumAdvertOffer(): AdvertOffer<number> | null {
  const rule = findPlayableRule(PREMIUM_AD);
  if (!rule) return null;
  const limit = toNonNegativeInteger(rule.daily_limit);
  return toOffer(rule, limit, getCulinaryEncounterAdAvailability(limit));
}

/** The advert for a wheel's second spin; null when the tables have none. */
export function getSecondSpinAdvertOffer(): AdvertOffer<WheelAdLimits> | null {
  const rule = findPlayableRule(SECOND_SPIN_AD);
  if (!rule) return null;
  if (rule.reward_action_type !== SECOND_SPIN_ACTION) {
    const actual = rule.reward_action_type || '<empty>';
    const fault = `adRewardId=${SECOND_SPIN_AD}, expected=${SECOND_SPIN_ACTION}, actual=${actual}`;
    engine.log.error(`[CulinaryWheelDialog] 广告行为配置错误：${fault}`);
    return null;
  }
  const limits = {
    sharedLimit: toNonNegativeInteger(rule.shared_daily_limit || getCulinaryConfigText('rewarded_shared_daily_limit')),
    wheelLimit: toNonNegativeInteger(rule.daily_limit || getCulinaryConfigText('wheel_second_spin_ad_daily_limit')),
  };
  return toOffer(rule, limits, getCulinaryWheelAdAvailability(limits));
}

function findPlayableRule(adRewardId: string): AdRewardRuleRow | undefined {
  const rule = AppRuntime.getConfigRuntime().gameplayConfigRepo.getAdRewardRuleById(adRewardId);
  return rule && rule.enabled > 0 && rule.placement_id.trim() ? rule : undefined;
}

function toOffer<Limits>(rule: AdRewardRuleRow, limits: Limits, availability: CulinaryAdAvailability) {
  return { ...availability, placementId: rule.placement_id.trim(), text: rule.display_text, limits };
}
