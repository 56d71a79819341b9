import { GameDefine } from '@loader/common/GameDefine';
import type { GetItemDialogData } from '@loader/event/DialogRequests';
import type { TutorialReward } from '@loader/service/tutorial/TutorialHandleResult';

/** Null when the rewards hold nothing to look at; features that open show themselves. */
export function createTutorialRewardDialogData(rewards: readonly TutorialReward[]): GetItemDialogData | null {
  const { Currency, Element } = GameDefine.GetItemDialogItemType;
  const items = rewards
    .flatMap((reward) => reward.items)
    .filter(({ type }) => type !== 'feature')
    .map(({ type, id, count }) => ({ id, type: type === 'currency' ? Currency : Element, count }));
  if (items.length === 0) return null;
  // The strip below the items has room for one line.
  return { items, tipText: rewards.length === 1 ? rewards[0]!.text : undefined };
}
