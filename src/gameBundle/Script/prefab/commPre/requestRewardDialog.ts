import { GameDefine } from '@loader/common/GameDefine';
import type { GetItemDialogData, GetItemDialogItem } from '@loader/event/DialogRequests';
import { EventManager } from '@loader/event/EventManager';
import type { EventPayloadMap } from '@loader/event/EventPayloadMap';
import { GameEvent } from '@loader/event/GameEvent';

type RewardRequest = EventPayloadMap[typeof GameEvent.UI_GET_ITEM_DIALOG_REQUESTED];

/** Shows what the player has been paid, after the rewards that wait already. */
export function requestRewardDialog(data: GetItemDialogData, options: Omit<RewardRequest, 'data'> = {}): void {
  EventManager.emit(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED, { data, ...options });
}

export function currencyItem(id: string, count: number): GetItemDialogItem {
  return { id, type: GameDefine.GetItemDialogItemType.Currency, count };
}
