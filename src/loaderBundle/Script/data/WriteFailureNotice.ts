import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';

/** Tells the player once that the save can no longer be written; before the main scene shows, as soon as it does. */
export class WriteFailureNotice {
  private isSceneReady = false;
  private hasFailed = false;

  constructor(private readonly events: EventBus | undefined) {}

  /** The owner's `targetOff` ends it. */
  listen(owner: object): void {
    const tellLate = () => {
      this.isSceneReady = true;
      if (this.hasFailed) this.tell();
    };
    this.events?.once(GameEvent.SCENE_MAIN_READY, tellLate, owner);
  }

  noteFailure(): void {
    this.hasFailed = true;
    if (this.isSceneReady) this.tell();
  }

  private tell(): void {
    this.events?.emit(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, {
      data: {
        title: '存档无法保存',
        content: '本机存储写入失败，之后的进度不会保存。\n请清理设备空间，再重新启动游戏。',
      },
    });
  }
}
