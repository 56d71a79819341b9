import { engine } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { setButtonText } from '@loader/kit';
import { type PlatformRewardClaimResult, platformRewardService } from '@loader/service/daily/PlatformRewardService';
import { currencyItem, requestRewardDialog } from '../commPre/requestRewardDialog';
import { showTip } from '../commPre/showTip';

const HOST_TIMEOUT_SECONDS = 8;

/** A favour that the player does through the channel's host. */
export interface PlatformFavour {
  claimId: number;
  capability: 'collectGame' | 'addToDesktop' | 'requestSubscribe';
  /** The host tells no outcome: having asked it is all that can be known. */
  isUnanswered?: boolean;
  failedTip: string;
  /** Leads the lines in the log. */
  logName: string;
}

/** Asks the host for a favour, and pays its one-time reward when the host says that it is done. */
export abstract class PlatformRewardDialog extends BaseDialog {
  sureBtn!: BaseButton;

  protected abstract readonly favour: PlatformFavour;

  private claiming = false;
  /** Ends the wait for the host. */
  private finishChannelRequest: ((isDone: boolean) => void) | null = null;

  show(): void {
    this.finishChannelRequest?.(false);
    this.sureBtn.registerClickCallback(() => void this.handleSureButtonClick());
    this.refreshShow();
    this.showDialog();
  }

  protected override onDialogDestroy(): void {
    this.finishChannelRequest?.(false);
  }

  private get canRefresh(): boolean {
    return this.isValid && !this.isDialogClosing;
  }

  private refreshShow(): void {
    const isClaimed = platformRewardService.isRewardClaimed(this.favour.claimId);
    setButtonText(this.sureBtn, isClaimed ? '已领取' : '领取');
    this.sureBtn.interactable = !isClaimed && !this.claiming;
  }

  private async handleSureButtonClick(): Promise<void> {
    if (this.claiming || platformRewardService.isRewardClaimed(this.favour.claimId)) return this.refreshShow();
    this.claiming = true;
    this.refreshShow();
    await this.claim();
    this.claiming = false;
    if (this.canRefresh) this.refreshShow();
  }

  private async claim(): Promise<void> {
    const isDone = await this.askHost();
    if (!this.canRefresh) return;
    if (!isDone) return showTip(this.favour.failedTip);
    const result = await platformRewardService.claimReward(this.favour.claimId);
    if (!result.ok && result.reason === 'save_failed') {
      engine.log.warn(`[${this.favour.logName}] claim collect reward failed`);
    }
    if (this.canRefresh) announce(result);
  }

  /** Only the first of the host's answer, the time-out and a cancellation counts. */
  private askHost(): Promise<boolean> {
    const { capability, isUnanswered, logName } = this.favour;
    const { platform } = PlatformManager.instance;
    if (!platform.hasMethod(capability)) return Promise.resolve(false);
    return new Promise((resolve) => {
      const finish = (isDone: unknown) => {
        engine.timers.clearTimeout(timeout);
        if (this.finishChannelRequest === finish) this.finishChannelRequest = null;
        resolve(isDone === true);
      };
      const timeout = engine.timers.setAnswerLimit(() => finish(false), HOST_TIMEOUT_SECONDS);
      this.finishChannelRequest = finish;
      try {
        platform.callUnique(capability, finish);
        if (isUnanswered) finish(true);
      } catch (error) {
        engine.log.warn(`[${logName}] ${capability} channel call failed`, error);
        finish(false);
      }
    });
  }
}

function announce(result: PlatformRewardClaimResult): void {
  if (!result.ok) {
    showTip(result.reason === 'already_claimed' ? '奖励已领取' : '奖励领取失败');
    return;
  }
  requestRewardDialog({ items: [currencyItem(result.rewardCurrencyId, result.rewardAmount)] });
}
