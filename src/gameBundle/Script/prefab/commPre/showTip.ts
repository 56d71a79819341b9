import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';

/** Refusals that the player causes are told in passing. */
export function showTip(text: string): void {
  EventManager.emit(GameEvent.UI_TIP_REQUESTED, { text });
}
