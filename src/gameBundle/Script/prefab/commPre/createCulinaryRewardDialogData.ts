import { GameDefine } from '@loader/common/GameDefine';
import type { GetItemDialogData } from '@loader/event/DialogRequests';
import type { CulinaryRewardSnapshot } from '@loader/features/culinaryEncounters';

/** The reward dialog of one culinary reward; null when there is nothing to show. */
export function createCulinaryRewardDialogData(reward: CulinaryRewardSnapshot): GetItemDialogData | null {
  const id = reward.effectId.trim();
  const displayText = reward.displayText.trim();
  if (!id || !displayText) return null;
  const type = GameDefine.GetItemDialogItemType.CulinaryEffect;
  return { items: [{ id, type, count: reward.count, displayText }] };
}
