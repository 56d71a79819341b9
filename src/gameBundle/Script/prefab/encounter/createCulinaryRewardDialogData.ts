import { GameDefine } from '@loader/common/GameDefine';
import type { GetItemDialogData } from '@loader/event/DialogRequests';
import { type CulinaryRewardSnapshot, isDelayedEffectType } from '@loader/model/culinaryRecords';
import { culinaryTables } from '@loader/service/encounter/culinaryRuntime';
import { amountOf, currencyOf, rewardNameOf } from '@loader/service/encounter/rewards';
import { currencyItem, requestRewardDialog } from '../commPre/requestRewardDialog';

/** The reward dialog of one culinary reward: the coins, cards, elements or effect itself. Null when it has nothing to show. */
export function createCulinaryRewardDialogData(reward: CulinaryRewardSnapshot): GetItemDialogData | null {
  const { Element, CulinaryEffect } = GameDefine.GetItemDialogItemType;
  const { effectId, effectType, displayText, targetElementIds } = reward;
  if (isDelayedEffectType(effectType)) {
    const item = { id: effectId, type: CulinaryEffect, count: 0, displayText: rewardNameOf(reward) };
    return { items: [item], tipText: displayText };
  }
  const currencyId = currencyOf(effectType);
  const items = currencyId
    ? [currencyItem(currencyId, amountOf(reward))]
    : targetElementIds.map((id) => ({ id, type: Element, count: 1 }));
  if (!items.some(({ count }) => count > 0)) return null;
  const isPaidByEffect = isDelayedEffectType(culinaryTables().getEffectById(effectId)?.effect_type ?? '');
  if (isPaidByEffect) return { items, culinaryEffectId: effectId, culinaryEffectText: displayText };
  return currencyId ? { items } : { items, tipText: displayText };
}

/** One reward dialog after the other, above every other dialog. */
export function requestCulinaryRewardDialogs(rewards: readonly CulinaryRewardSnapshot[]): void {
  for (const reward of rewards) {
    const data = createCulinaryRewardDialogData(reward);
    if (data) requestRewardDialog(data, { topPriority: true });
  }
}
