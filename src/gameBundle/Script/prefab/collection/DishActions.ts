import type { GameNode } from '@engine';
import { Texts } from '@loader/common/Texts';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import type { ElementActionResult } from '@loader/service/ElementActionResult';
import type { ResourceSupplementDialog } from '../battle/drawer/ResourceSupplementDialog';
import { showTip } from '../battle/drawer/showTip';
import type { MergeSuccessDialog } from '../battle/merge/MergeSuccessDialog';
import { openDialog } from '../battle/openDialog';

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
    if (discoveryModel.has(dishId)) void this.openDetail(dishId);
    else if (playerStateModel.isLockedElementRevealed(dishId)) {
      showTip('该饮品只是揭示信息，真正解锁后才能查看详情');
    } else this.offerReveal(dishId);
  }

  private async openDetail(dishId: string): Promise<void> {
    const show = (dialog: MergeSuccessDialog) => {
      if (dialog.showForCollection(dishId)) return;
      dialog.node.destroy();
      showTip('饮品详情配置缺失');
    };
    const isOpen = await openDialog('prefab/battle/MergeSuccessDialog', this.dialogNode, show);
    if (!isOpen && this.dialogNode.isValid) showTip('饮品详情界面资源缺失，请稍后再试');
  }

  private offerReveal(elementId: string): void {
    if (this.isAsking) return;
    this.isAsking = true;
    const { dialogCancel, dialogConfirm } = Texts.mainScene;
    const reveal = () => {
      const onCompleted = (result: ElementActionResult) => this.finishReveal(result);
      if (this.dialogNode.isValid) EventManager.emit(GameEvent.ELEMENT_REVEAL_REQUESTED, { elementId, onCompleted });
    };
    EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, {
      data: {
        content: '是否消耗配方卡 x1 揭示该饮品的信息？\n揭示后可查看名称和图标，但不等于真正解锁。',
        closeButtonVisible: false,
        maskCloseEnabled: false,
        leftButton: { text: dialogCancel, closeOnClick: true },
        rightButton: { text: dialogConfirm, closeOnClick: true, callback: reveal },
      },
      onClosed: () => {
        this.isAsking = false;
      },
    });
  }

  private finishReveal({ ok, reason, costCurrencyId }: ElementActionResult): void {
    if (!this.dialogNode.isValid) return;
    if (ok || reason === 'already_revealed' || reason === 'already_unlocked') this.onRevealed();
    else if (reason === 'insufficient_currency') void this.openSupplement(costCurrencyId || 'hint_ticket');
    else showTip('暂时无法揭示该饮品');
  }

  private async openSupplement(currencyId: string): Promise<void> {
    const show = (dialog: ResourceSupplementDialog) => dialog.showForCurrency(currencyId);
    const isOpen = await openDialog('prefab/battle/resourceSupplementDialog', this.dialogNode, show);
    if (!isOpen && this.dialogNode.isValid) showTip('资源补充界面资源缺失，请稍后再试');
  }
}
