import type { CulinaryRewardSnapshot } from '@loader/features/culinaryEncounters';
import { createCulinaryRewardDialogData } from '../prefab/commPre/createCulinaryRewardDialogData';
import type { RewardDialogs } from './RewardDialogs';

/**
 * Shows the culinary rewards of a merge. Joins here: once the tutorial is complete, a pending encounter or wheel opens
 * first and its rewards follow when it closes. The start of the scene then has to call this too, without rewards.
 */
export function showCulinaryFlow(rewards: readonly CulinaryRewardSnapshot[], dialogs: RewardDialogs): void {
  for (const reward of rewards) {
    const data = createCulinaryRewardDialogData(reward);
    if (data) void dialogs.enqueueGetItemDialog(data, undefined, true);
  }
}
