import { Component, type GameNode } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { BaseButton } from '@loader/component/BaseButton';
import { openDialog } from '../../commPre/openDialog';
import type { FoodStreetEntrance } from './FoodStreetEntrance';

/** Reminders of updates are not offered to players at present. */
const OFFERS_SUBSCRIPTION = false;

/** Settings and the channel's own rewards at the left edge. A reward shows where the channel offers what it is about. */
export class LeftShortcutLayer extends Component {
  settingButton!: BaseButton;
  collectButton!: BaseButton;
  deskTopButton!: BaseButton;
  subscribeButton!: BaseButton;
  /** Stands in the row below the counter. */
  foodStreetEntrance!: FoodStreetEntrance;

  initialize(board: GameNode): void {
    const { platform } = PlatformManager.instance;
    this.bind(this.settingButton, 'prefab/set/setDialog', board);
    this.bind(this.collectButton, 'prefab/collect/collectDialog', board, platform.hasMethod('collectGame'));
    this.bind(this.deskTopButton, 'prefab/collect/deskTopDialog', board, platform.hasMethod('addToDesktop'));
    this.bind(this.subscribeButton, 'prefab/collect/subscribeDialog', board, OFFERS_SUBSCRIPTION);
    this.foodStreetEntrance.initialize(board);
  }

  private bind(button: BaseButton, dialogPath: string, board: GameNode, isOffered = true): void {
    button.node.active = isOffered;
    const failureLog = `[LeftShortcutLayer] 加载弹窗失败: ${dialogPath}`;
    button.registerClickCallback(() => void openDialog(dialogPath, board, (dialog) => dialog.show(), { failureLog }));
  }
}
