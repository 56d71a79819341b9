import { host } from '@engine';
import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';

const NOTICES = {
  mended: {
    title: '存档已修复',
    content: '本机存档有一部分损坏，已尽量修复。\n请核对进度，损坏的原件仍保留在本机。',
  },
  temporary: {
    title: '进度不会保留',
    content: '这里无法使用本机存储。\n可以照常游玩，但关闭后进度会丢失。',
  },
};
const TOLD_KEY = 'temporary_save_told';

/** Tells the player once, when the main scene shows. The owner's `targetOff` ends it. */
export function announceMendedSave(events: EventBus | undefined, owner: object): void {
  events?.once(GameEvent.SCENE_MAIN_READY, () => tell(events, 'mended'), owner);
}

/** The same where the save is lost with the page. The store remembers as long as that whether the player knows. */
export function announceTemporarySave(events: EventBus | undefined, owner: object): void {
  const { storage } = host;
  if (!storage?.isTemporary || storage.getItem(TOLD_KEY)) return;
  const tellOnce = () => {
    storage.setItem(TOLD_KEY, '1');
    tell(events, 'temporary');
  };
  events?.once(GameEvent.SCENE_MAIN_READY, tellOnce, owner);
}

function tell(events: EventBus | undefined, notice: keyof typeof NOTICES): void {
  events?.emit(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, {
    data: {
      comesByItself: true,
      ...NOTICES[notice],
      leftButton: { visible: false },
      rightButton: { text: '知道了' },
    },
  });
}
