import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';

/** Tells the player something in passing; for the tip box's usual time unless another is given. */
export function showTip(text: string, durationSeconds?: number): void {
  EventManager.emit(GameEvent.UI_TIP_REQUESTED, { text, durationSeconds });
}
