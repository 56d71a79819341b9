import type { ConfigRuntime } from '../config/ConfigRuntime';
import type { TaskReward } from '../data/settleTaskClaim';
import type { CulinaryEncounterData } from '../model/CulinaryEncounterData';
import type { TaskViewData } from '../service/task/TaskViewData';
import type { MergedCraft } from './MergedCraft';

/** One culinary reward, fixed when an encounter or wheel is built and paid unchanged at its settlement. */
export interface CulinaryRewardSnapshot {
  effectId: string;
  effectType: string;
  /** "I", "II" or "III" */
  tierId: string;
  value: number;
  count: number;
  remainingValue?: number;
  maxStackCount?: number;
  targetElementIds: string[];
  unlockSource?: string;
  displayText: string;
  iconKey: string;
}

/** Joins here: a new discovery may start an encounter or a wheel; answers the rewards it paid at once. */
export function prepareCulinaryEncounter(_craft: MergedCraft): CulinaryRewardSnapshot[] {
  return [];
}

/** Joins here: uses up the bonus that is bound to a task; false when it is bound and cannot be used. */
export function consumeTaskBonus(
  _encounters: CulinaryEncounterData,
  _taskId: string,
  _effectId: string,
  _bonus: number,
): boolean {
  return true;
}

/** Joins here: after login the day's encounters and bonuses are made ready. */
export function prepareCulinaryLogin(_config: ConfigRuntime): void {}

/** Joins here: the element whose discovery started the encounter or wheel that waits for the player; else empty. */
export function getPendingCulinaryTrigger(): string {
  return '';
}

/** Joins here: tasks that have just been completed take hold of the bonus in force, and show it in their rewards. */
export function bindTaskBonuses(_view: TaskViewData): void {}

/** Joins here: the daily tasks of a new day start without the bonus of the day before. */
export function releaseTaskBonuses(_taskIds: readonly string[]): void {}

/** Joins here: the bonus that a task holds raises its rewards, and says so. */
export function raiseTaskRewards(_taskId: string, rewards: readonly TaskReward[]) {
  return { rewards, culinaryEffectId: '', culinaryEffectText: '' };
}
