import type { GameNode } from '@engine';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { HINT_TICKETS } from '@loader/model/currencyIds';
import type { ElementActionResult } from '@loader/service/element/ElementActionResult';
import type { MergeSuccessDialog } from '../battle/merge/MergeSuccessDialog';
import { SUCCESS_DIALOG } from '../battle/merge/MergeSuccessDialog';
import { openSupplement } from '../battle/supplement/openSupplement';
import { openDialog } from '../commPre/openDialog';
import { showTip } from '../commPre/showTip';

/** What a tap on a drink of the book leads to: its story, or the offer to reveal it. */
export class DishActions {
  private isAsking = false;

  constructor(
    /** The collection's dialog; further ones open over it and go with it. */
    private readonly dialogNode: GameNode,
    private readonly onRevealed: () => void,
  ) {}

  pick(dishId: string): void {
    const { discoveryModel, playerStateModel } = GameDataManager.instance;
    if (discoveryModel.has(dishId)) this.openDetail(dishId);
    else if (playerStateModel.isLockedElementRevealed(dishId)) {
      showTip('该饮品只是揭示信息，真正解锁后才能查看详情');
    } else this.offerReveal(dishId);
  }

  private openDetail(dishId: string): void {
    const show = (dialog: MergeSuccessDialog) => {
      const isShown = dialog.showForCollection(dishId);
      if (!isShown) showTip('饮品详情配置缺失');
      return isShown;
    };
    const missingTip = '饮品详情界面资源缺失，请稍后再试';
    const failureLog = `[MergeSuccessDialog] 构建图鉴详情界面失败：${dishId}`;
    void openDialog(SUCCESS_DIALOG, this.dialogNode, show, { missingTip, failureLog });
  }

  private offerReveal(elementId: string): void {
    if (this.isAsking) return;
    this.isAsking = true;
    const reveal = () => {
      const onCompleted = (result: ElementActionResult) => this.finishReveal(result);
      if (this.dialogNode.isValid) EventManager.emit(GameEvent.ELEMENT_REVEAL_REQUESTED, { elementId, onCompleted });
    };
    EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, {
      data: {
        content: '是否消耗配方卡 x1 揭示该饮品的信息？\n揭示后可查看名称和图标，但不等于真正解锁。',
        rightButton: { callback: reveal },
      },
      onClosed: () => {
        this.isAsking = false;
      },
    });
  }

  private finishReveal({ ok, reason, costCurrencyId }: ElementActionResult): void {
    if (!this.dialogNode.isValid) return;
    if (ok || reason === 'already_revealed' || reason === 'already_unlocked') this.onRevealed();
    else if (reason === 'insufficient_currency') this.offerMore(costCurrencyId || HINT_TICKETS);
    else showTip('暂时无法揭示该饮品');
  }

  private offerMore(currencyId: string): void {
    const missingTip = '资源补充界面资源缺失，请稍后再试';
    void openSupplement(this.dialogNode, (dialog) => dialog.showForCurrency(currencyId), { missingTip });
  }
}
