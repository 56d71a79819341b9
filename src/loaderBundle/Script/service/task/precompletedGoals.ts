/*
 * Picks the goals whose last wanted element is `resultId`, leaving out those already active,
 * precompleted or claimed. The discovery must be recorded before the call, since every target, the
 * new one included, is looked up in the discovery model.
 */
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { TaskRow } from '../../config/ConfigTypes';
import { splitIds } from '../../config/splitIds';
import type { GameDataManager } from '../../data/GameDataManager';

const GOAL_STYLES: readonly string[] = ['cuisine_goal', 'banquet_goal', 'seasonal_commission'];

/** The goals that a discovery fulfils before the player has met them. */
export function findPrecompletedGoalIds(config: ConfigRuntime, data: GameDataManager, resultId: string): string[] {
  const { activeTargetGoalIds, precompletedGoalIds, claimedTaskIds } = data.playerStateModel.getSnapshot();
  const settled = new Set([...activeTargetGoalIds, ...precompletedGoalIds, ...claimedTaskIds]);
  const isFulfilled = (task: TaskRow) => {
    // A cheap text search that spares most rows the splitting. It also hits "iced_tea" inside
    // "iced_tea_large", so the exact test below is still needed.
    if (!task.target_ids.includes(resultId)) return false;
    const targetIds = splitIds(task.target_ids);
    return targetIds.includes(resultId) && targetIds.every((id) => data.discoveryModel.has(id));
  };
  return config.gameplayConfigRepo
    .getTasks()
    .filter((task) => task.type === 'discover_specific_elements' && GOAL_STYLES.includes(task.presentation_style))
    .filter((task) => !settled.has(task.id) && isFulfilled(task))
    .map((task) => task.id);
}
