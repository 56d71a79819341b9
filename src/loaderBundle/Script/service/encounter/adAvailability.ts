import { GameDataManager } from '../../data/GameDataManager';
import { culinaryRecord } from './culinaryRuntime';
import { ensureCulinaryDailyState } from './dailyLimits';

type AdRefusal =
  | 'not_initialized'
  | 'pending_missing'
  | 'first_spin_missing'
  | 'already_claimed'
  | 'reward_unavailable'
  | 'daily_limit';

export type CulinaryAdAvailability = { canWatch: true; reason?: undefined } | { canWatch: false; reason: AdRefusal };

/** Adverts a day: for encounters and wheels together, and for wheels alone. */
export interface WheelAdLimits {
  sharedLimit: number;
  wheelLimit: number;
}

/** Whether an advert would now pay the pending encounter's fourth option. */
export function getCulinaryEncounterAdAvailability(limit: number): CulinaryAdAvailability {
  ensureCulinaryDailyState();
  if (!GameDataManager.instance.isInitialized()) return refuse('not_initialized');
  if (!culinaryRecord().getPendingEncounter()) return refuse('pending_missing');
  return culinaryRecord().canWatchEncounterAdToday(limit) ? { canWatch: true } : refuse('daily_limit');
}

/** Whether an advert would now pay a second spin of the pending wheel. */
export function getCulinaryWheelAdAvailability({ sharedLimit, wheelLimit }: WheelAdLimits): CulinaryAdAvailability {
  ensureCulinaryDailyState();
  if (!GameDataManager.instance.isInitialized()) return refuse('not_initialized');
  const wheel = culinaryRecord().getPendingWheel();
  if (!wheel) return refuse('pending_missing');
  if (wheel.spinCount !== 1) return refuse(wheel.spinCount === 0 ? 'first_spin_missing' : 'already_claimed');
  const hasReward = wheel.fallbackPremiumOption || wheel.slots.some((slot) => slot.secondSpinReward);
  if (!hasReward) return refuse('reward_unavailable');
  return culinaryRecord().canWatchWheelSecondAdToday(sharedLimit, wheelLimit)
    ? { canWatch: true }
    : refuse('daily_limit');
}

function refuse(reason: AdRefusal): CulinaryAdAvailability {
  return { canWatch: false, reason };
}
