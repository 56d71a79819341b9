import { BaseDialog } from '@loader/component/BaseDialog';
import { unlessUnwritable } from '@loader/data/unlessUnwritable';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { AdvertPlayer } from '../commPre/AdvertPlayer';
import { notifyClosed } from '../commPre/notifyClosed';
import { showTip } from '../commPre/showTip';

/** Their prefabs lie under "prefab/encounter". */
export const FLOW_DIALOG_NAMES = { encounter: 'culinaryEncounterDialog', wheel: 'culinaryWheelDialog' } as const;
export const RETRY_TIP = '保存失败，请重试';

/**
 * What the encounter and the wheel share. What they offer is kept in the save, not here: a dialog that is destroyed
 * leaves it waiting, and only a player who closes the dialog gives it up.
 */
export abstract class CulinaryFlowDialog extends BaseDialog {
  protected readonly adverts = new AdvertPlayer(this);

  private onClosed: (() => void) | null = null;
  private isAskingToLeave = false;

  /** Draws what waits for the player; false when nothing does. */
  protected abstract present(): boolean;
  /** Draws the day's count and the advert button. */
  protected abstract showDay(): void;
  protected abstract hasFreeRewardLeft(): boolean;
  /** False when it could not be given up. */
  protected abstract abandon(): boolean;

  /** Leaving now would lose what is on its way. */
  protected get isBusy(): boolean {
    return false;
  }

  /** False when there is nothing to show. Otherwise `onClosed` runs once, however the dialog goes. */
  show(onClosed?: () => void): boolean {
    if (!this.present()) return false;
    this.onClosed = onClosed ?? null;
    this.addGlobalEvent(GameEvent.TIME_DAILY_REFRESHED, this.showDay);
    this.showDialog();
    return true;
  }

  override closeDialog(onClosed?: () => void): void {
    if (this.isBusy || this.isDialogClosing) return;
    // A host may never answer, or answer late: nothing is given up then.
    if (this.adverts.isPlaying) this.finish(onClosed);
    else if (this.hasFreeRewardLeft()) this.askToLeave(() => this.leave(onClosed));
    else this.leave(onClosed);
  }

  /** Closes without giving anything up. */
  protected finish(onClosed?: () => void): void {
    super.closeDialog(onClosed);
  }

  protected override onDialogDestroy(): void {
    notifyClosed('奇遇弹窗', this.onClosed);
  }

  private askToLeave(leave: () => void): void {
    if (this.isAskingToLeave) return;
    this.isAskingToLeave = true;
    EventManager.emit(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, {
      data: {
        title: '提示',
        content: '还有奖励未领取，是否确认要离开？',
        closeButtonVisible: false,
        maskCloseEnabled: false,
        leftButton: { text: '取消', closeOnClick: true },
        rightButton: { text: '确认', closeOnClick: true, callback: leave },
      },
      onClosed: () => {
        this.isAskingToLeave = false;
      },
    });
  }

  private leave(onClosed?: () => void): void {
    if (!this.isValid || this.isBusy) return;
    if (unlessUnwritable('[CulinaryFlowDialog] 放弃奇遇失败', () => this.abandon())) this.finish(onClosed);
    else showTip(RETRY_TIP);
  }
}
