import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import type { SaveFailure } from './LocalDataStorage';

const NOTICES: Readonly<Record<SaveFailure, { title: string; content: string }>> = {
  write_failed: {
    title: '存档无法保存',
    content: '本机存储写入失败，游戏无法继续。\n请清理设备空间，再重新启动。',
  },
  lost: {
    title: '存档无法读取',
    content: '本机存档已被清除或损坏，刚才的进度会重新写入。\n请重新启动，再继续游戏。',
  },
  replaced: {
    title: '存档已更新',
    content: '游戏已在另一个窗口里继续。\n这里将重新启动，读取最新的进度。',
  },
};

/** Tells the player that the save has gone out of use and play cannot go on; before the main scene, once that shows. */
export class SaveFailureNotice {
  private failure: SaveFailure | null = null;
  private isSceneReady = false;
  private isShowing = false;

  constructor(
    private readonly events: EventBus | undefined,
    private readonly restart: () => void = () => {},
  ) {}

  /** The owner's `targetOff` ends it. */
  listen(owner: object): void {
    const tellLate = () => {
      this.isSceneReady = true;
      this.tell();
    };
    this.events?.once(GameEvent.SCENE_MAIN_READY, tellLate, owner);
  }

  noteFailure(failure: SaveFailure): void {
    this.failure = failure;
    // A launch has shown nothing of the old save yet, and simply begins again.
    if (failure === 'replaced' && !this.isSceneReady) this.restart();
    else this.tell();
  }

  /** Also for every action that is refused later, so that none fails without a word. */
  tell(): void {
    const { failure } = this;
    if (!failure || !this.isSceneReady || this.isShowing) return;
    this.isShowing = true;
    this.events?.emit(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, {
      data: {
        comesByItself: true,
        ...NOTICES[failure],
        leftButton: { text: '稍后', visible: failure !== 'replaced' },
        rightButton: { text: '重新启动', callback: this.restart },
      },
      onClosed: () => {
        this.isShowing = false;
      },
    });
  }
}
