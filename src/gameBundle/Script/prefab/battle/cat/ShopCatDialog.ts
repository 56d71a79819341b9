import type { GameNode } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { SAVE_FAILED_MESSAGE } from '@loader/data/tryChange';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { fitPanel } from '@loader/kit';
import { POINTS_FOR_CLUE } from '@loader/service/cat/affinity';
import { perksOf } from '@loader/service/cat/catPerks';
import { loadCatState, type ShopCatState } from '@loader/service/cat/catState';
import { discardClueToResetIdle, settleIfClueAlreadyDiscovered } from '@loader/service/cat/clueFulfillment';
import {
  formatMinutes,
  grantAdEnergeticOuting,
  INSTANT_RETURN_AD,
  instantReturnOuting,
  startOuting,
  TREAT_AD,
} from '@loader/service/cat/outings';
import type { CatPetResult } from '@loader/service/cat/petNaigai';
import { getAdRuleInfo } from '@loader/service/shared/adQuota';
import { AdvertPlayer, canWatchAdverts } from '../../commPre/AdvertPlayer';
import type { CatStage } from './CatStage';
import type { ClueCard } from './ClueCard';
import type { OutingSection } from './OutingSection';
import type { SendOffSection } from './SendOffSection';

const PANEL_PADDING = { top: 76, bottom: 36 };

export interface ShopCatDialogOptions {
  showTip?(text: string): void;
  playPokeSound?(): void;
  onStateChanged?(state: ShopCatState): void;
  onOutingStarted?(): void;
  onInstantReturn?(): void;
}

interface CatAdvert {
  ruleId: string;
  /** Answers null when the reward could not be stored. */
  grant(): ShopCatState | null;
  onGranted(state: ShopCatState): void;
  unsupportedTip: string;
  failedTip: string;
}

/** The cat's page: her stage, and below it what belongs to her being at home, out, or back with a clue. */
export class ShopCatDialog extends BaseDialog {
  content!: GameNode;
  catStage!: CatStage;
  sendOff!: SendOffSection;
  outing!: OutingSection;
  clueCard!: ClueCard;
  resetClueBtn!: BaseButton;
  goCraftBtn!: BaseButton;

  private readonly adverts = new AdvertPlayer(this);
  private options: ShopCatDialogOptions = {};
  private drawnState: ShopCatState | null = null;
  /** The drinks and their icons wait until she is at home. */
  private isPickerFilled = false;

  override onLoad(): void {
    super.onLoad();
    const { sendOff, outing } = this;
    this.catStage.onPetted = (result) => this.answerPet(result);
    for (const button of [sendOff.sendBtn, sendOff.strollBtn]) button.registerClickCallback(() => this.sendOut());
    for (const button of [outing.backBtn, this.goCraftBtn]) button.registerClickCallback(() => this.closeDialog());
    sendOff.feedTreatBtn.registerClickCallback(() => this.feedTreat());
    outing.instantReturnBtn.registerClickCallback(() => this.callHome());
    this.resetClueBtn.registerClickCallback(() => this.offerAnotherClue());
    this.addSecondTimerCallback(this.followTheClock);
  }

  show(options: ShopCatDialogOptions = {}): void {
    this.options = options;
    const clue = settleIfClueAlreadyDiscovered();
    if (clue?.matched) {
      const reward = clue.bonusCoins > 0 ? `额外送你 +${clue.bonusCoins} 金币！` : `亲密度 +${POINTS_FOR_CLUE}！`;
      this.tip(`🐾 奶盖发现你已经调出【${clue.targetName}】啦！${reward}`);
    }
    this.isPickerFilled = false;
    this.refreshModalContent();
    this.showDialog();
  }

  refreshFromExternalState(): void {
    if (this.isValid) this.refreshModalContent();
  }

  private refreshModalContent(state = loadCatState()): void {
    const { status, clue } = state;
    this.catStage.showStanding(state);
    this.catStage.showMood(state);
    this.sendOff.node.active = status === 'idle';
    this.outing.node.active = status === 'outing';
    this.clueCard.node.active = status === 'clue_ready';
    if (status === 'idle') {
      if (!this.isPickerFilled) this.sendOff.picker.reset();
      this.isPickerFilled = true;
      this.sendOff.show(state);
    } else if (status === 'outing') {
      this.outing.show(state);
    } else if (clue) {
      this.clueCard.show(clue, this.node);
    }
    this.drawnState = state;
    fitPanel(this.panelNode!, this.content, PANEL_PADDING.top, PANEL_PADDING.bottom);
    this.options.onStateChanged?.(state);
  }

  private followTheClock(): void {
    const state = loadCatState();
    // A new day brings paid pets and energetic outings back.
    if (state.status !== this.drawnState?.status || state.dayKey !== this.drawnState.dayKey)
      this.refreshModalContent(state);
    else if (state.status === 'outing') this.outing.show(state);
  }

  private tip(text: string): void {
    this.options.showTip?.(text);
  }

  // ---------- what the player does ----------

  private answerPet({ leveledUp, affinity, coinReward, purrText }: CatPetResult): void {
    const state = loadCatState();
    this.options.playPokeSound?.();
    this.catStage.showStanding(state);
    if (leveledUp) this.tip(`奶盖和你更亲近啦！亲密度晋升【Lv.${affinity.level} ${affinity.title}】！`);
    else if (coinReward > 0) this.tip(`${purrText}（+${coinReward} 金币）`);
    this.options.onStateChanged?.(state);
  }

  private sendOut(): void {
    const drink = this.sendOff.picker.selectedDrink;
    if (!drink) {
      this.tip('请先调配解锁一杯饮品再给奶盖闻闻~');
      return;
    }
    const { ok, message, state } = startOuting(drink.element);
    this.tip(message);
    if (!ok) return;
    this.options.onOutingStarted?.();
    this.refreshModalContent(state);
  }

  private feedTreat(): void {
    this.watchAdvert({
      ruleId: TREAT_AD,
      grant: grantAdEnergeticOuting,
      onGranted: (state) => {
        const { clueBonusCoins, strollDurationMs } = perksOf(state);
        this.tip(
          `奶盖吃饱小鱼干啦！获得 1 次赏金寻宝资格（+${clueBonusCoins} 金币赏金，约${formatMinutes(strollDurationMs)}）~`,
        );
      },
      unsupportedTip: '当前暂不支持观看广告，可先派奶盖自由溜达哦~',
      failedTip: '广告暂未加载成功，可先派奶盖自由溜达哦~',
    });
  }

  private callHome(): void {
    this.watchAdvert({
      ruleId: INSTANT_RETURN_AD,
      grant: instantReturnOuting,
      onGranted: () => {
        this.tip('沙沙响！奶盖闻到猫薄荷飞奔回吧台，还带回了爪印配方！');
        this.options.onInstantReturn?.();
      },
      unsupportedTip: '当前暂不支持观看广告，请稍候奶盖归来哦~',
      failedTip: '广告暂未加载成功，奶盖继续努力寻宝中~',
    });
  }

  private offerAnotherClue(): void {
    const discard = () => {
      if (this.isValid) this.refreshModalContent(discardClueToResetIdle());
    };
    EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, {
      data: {
        content: '要丢掉这条线索吗？\n奶盖得重新出门找，用掉的外出次数不会退回。',
        rightButton: { callback: discard },
      },
    });
  }

  private watchAdvert({ ruleId, grant, onGranted, unsupportedTip, failedTip }: CatAdvert): void {
    if (!canWatchAdverts()) {
      this.tip(unsupportedTip);
      return;
    }
    this.adverts.watch({
      placementId: getAdRuleInfo(ruleId).placementId,
      onFailed: () => this.tip(failedTip),
      onWatched: () => {
        const state = grant();
        this.refreshModalContent();
        if (state) onGranted(state);
        else this.tip(SAVE_FAILED_MESSAGE);
      },
    });
  }
}
