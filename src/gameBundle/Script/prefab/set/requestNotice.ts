import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';

/** Tells the player something in a dialog with one button. */
export function requestNotice(content: string): void {
  EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, { data: { content } });
}
