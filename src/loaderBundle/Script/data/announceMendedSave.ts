import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';

/** Tells the player once, when the main scene shows. The owner's `targetOff` ends it. */
export function announceMendedSave(events: EventBus | undefined, owner: object): void {
  const tell = () =>
    events?.emit(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, {
      data: {
        comesByItself: true,
        title: '存档已修复',
        content: '本机存档有一部分损坏，已尽量修复。\n请核对进度，损坏的原件仍保留在本机。',
        leftButton: { visible: false },
        rightButton: { text: '知道了' },
      },
    });
  events?.once(GameEvent.SCENE_MAIN_READY, tell, owner);
}
