import type { GameNode, Point } from '@engine';
import { GameDefine } from '@loader/common/GameDefine';
import { Texts } from '@loader/common/Texts';
import type { BaseDialog } from '@loader/component/BaseDialog';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import type { CommonDialogData, GetItemDialogData } from '@loader/event/DialogRequests';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { HINT_TICKETS } from '@loader/model/currencyIds';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import { attemptElementAction } from '@loader/service/element/attemptElementAction';
import type { ElementActionResult } from '@loader/service/element/ElementActionResult';
import { describePurchase } from '@loader/service/element/purchaseConfirmation';
import { getCulinaryPurchaseQuote } from '@loader/service/element/purchaseQuote';
import { openDialog } from '../../commPre/openDialog';
import { requestRewardDialog } from '../../commPre/requestRewardDialog';
import { showTip } from '../../commPre/showTip';
import { createCulinaryRewardDialogData } from '../../encounter/createCulinaryRewardDialogData';
import { openSupplement } from '../supplement/openSupplement';
import type { IngredientDrawerCallbacks } from './BoardDrawer';
import type { ElementDetailDialog } from './ElementDetailDialog';
import type { ElementUnlockHint, HintMaterial } from './ElementUnlockHint';

/** What the player can do with one element of the drawer besides putting it into a slot. */
export class ElementActions {
  constructor(
    private readonly board: GameNode,
    private readonly callbacks: IngredientDrawerCallbacks,
    private readonly listElements: () => readonly MainSceneElementEntry[],
  ) {}

  /** For an element that cannot be merged yet. */
  offerUnlock(element: MainSceneElementEntry): void {
    if (element.isPurchasable) this.confirmPurchase(element);
    else if (element.isRevealed) showTip('该元素只是揭示信息，真正解锁后才能加入合成');
    else this.confirmReveal(element);
  }

  // ---------- purchase ----------

  private confirmPurchase(element: MainSceneElementEntry): void {
    if (this.callbacks.canUseElementInMerge(element.id)) {
      this.callbacks.onStateChanged();
      return;
    }
    const quote = quoteOf(element);
    if (quote.costAmount <= 0) {
      showTip('该元素暂不能购买');
      return;
    }
    const question = describePurchase(element, quote);
    const isPriority = this.callbacks.isPriorityPurchase(element.id);
    this.ask(question, () => this.purchase(element, quote.costAmount), isPriority);
  }

  /** A price that has changed since the player agreed to it is shown first. */
  private purchase(element: MainSceneElementEntry, agreedPrice: number): void {
    if (quoteOf(element).costAmount !== agreedPrice) {
      this.confirmPurchase(element);
      return;
    }
    const { callbacks } = this;
    const { id } = element;
    const result = attemptElementAction(id, () => callbacks.purchaseLockedElement(id));
    if (result.ok) this.finishPurchase(element, result);
    else if (result.reason === 'already_unlocked') {
      callbacks.onStateChanged();
      callbacks.onElementPurchased(id);
    } else if (result.reason === 'insufficient_currency') {
      FunnelTelemetryService.recordCoinShortage(this.countDishes());
      this.offerMore(result.costCurrencyId || element.purchaseCurrencyId);
    } else showTip('暂时无法购买该元素');
  }

  private finishPurchase(element: MainSceneElementEntry, { culinaryRewards = [] }: ElementActionResult): void {
    const { callbacks } = this;
    const { id } = element;
    const topPriority = callbacks.isPriorityPurchase(id);
    callbacks.onStateChanged();
    FunnelTelemetryService.recordPurchase(element.unlockableRecipeCount);
    const bought = { items: [{ id, type: GameDefine.GetItemDialogItemType.Element, count: 1 }] };
    const rewards = culinaryRewards.map(createCulinaryRewardDialogData).filter((data) => data !== null);
    const dialogs: GetItemDialogData[] = [bought, ...rewards];
    // They are shown one after another.
    for (const data of dialogs) {
      const onClosed = data === dialogs.at(-1) ? () => callbacks.onElementPurchased(id) : undefined;
      requestRewardDialog(data, { topPriority, onClosed });
    }
  }

  private countDishes(): number {
    return this.listElements().filter((element) => element.isDiscovered && element.drawerCategory === 'dish').length;
  }

  // ---------- reveal ----------

  private confirmReveal({ id }: MainSceneElementEntry): void {
    const content = '是否消耗配方卡 x1 揭示该元素的信息？\n揭示后可查看名称和图标，但不等于真正解锁。';
    this.ask({ content }, () => {
      const result = attemptElementAction(id, () => this.callbacks.revealLockedElement(id));
      this.finishReveal(result, '暂时无法揭示该元素');
    });
  }

  private finishReveal({ ok, reason, costCurrencyId }: ElementActionResult, refusal: string): void {
    if (ok || reason === 'already_revealed') this.callbacks.onStateChanged();
    else if (reason === 'insufficient_currency') this.offerMore(costCurrencyId || HINT_TICKETS);
    else showTip(refusal);
  }

  // ---------- what an element is, and what it is made of ----------

  async openDetail(elementId: string): Promise<void> {
    const detail = this.callbacks.getElementDetail(elementId);
    if (!detail) {
      showTip(Texts.mainScene.elementDetailLocked);
      return;
    }
    const show = (dialog: ElementDetailDialog) => dialog.show(detail);
    const isOpen = await this.open('elementDetailDialog', '元素详情界面资源缺失，请稍后再试', show);
    if (isOpen) this.callbacks.onElementDetailOpened(elementId);
  }

  /** The inputs of the recipe that makes a revealed element, beside its card. */
  openUnlockHint(element: MainSceneElementEntry, cardTop: Point): void {
    const { callbacks } = this;
    const recipe = callbacks.getElementSourceRecipeHint(element.id);
    if (!recipe) {
      showTip('暂未找到该元素的合成来源');
      return;
    }
    const readMaterials = () =>
      recipe.inputElementIds.map((elementId, index): HintMaterial => {
        const isUnlocked = callbacks.canUseElementInMerge(elementId);
        const isRevealed = isUnlocked || callbacks.isRecipeInputRevealed(recipe.id, elementId);
        return { elementId, name: recipe.inputNames[index] ?? elementId, isUnlocked, isRevealed };
      });
    const onPick = (material: HintMaterial) => this.pickMaterial(recipe.id, material);
    void this.open('elementUnlockHint', '元素解锁提示资源缺失，请稍后再试', (hint: ElementUnlockHint) =>
      hint.show({ name: element.name, cardTop, readMaterials, onPick }),
    );
  }

  private pickMaterial(recipeId: string, { elementId, name, isUnlocked, isRevealed }: HintMaterial): void {
    if (isUnlocked) this.selectMaterial(elementId);
    else if (isRevealed) this.offerMaterial(elementId, name);
    else {
      this.ask({ content: '是否消耗配方卡 x1 揭示一个合成材料？' }, () => {
        const result = attemptElementAction(elementId, () => this.callbacks.revealRecipeInput(recipeId, elementId));
        this.finishReveal(result, '暂时无法揭示该材料');
      });
    }
  }

  private offerMaterial(elementId: string, name: string): void {
    const element = this.listElements().find(({ id }) => id === elementId);
    if (element?.isPurchasable && element.purchasePrice > 0) this.confirmPurchase(element);
    else showTip(`您还未获得${name}`);
  }

  private selectMaterial(elementId: string): void {
    const { callbacks } = this;
    const selectedIds = callbacks.getSelectedInputIds();
    if (callbacks.isInteractionDisabled() || selectedIds.includes(elementId)) return;
    if (!callbacks.canSelectElementForTutorial(elementId, selectedIds)) {
      callbacks.onTutorialSelectionRejected();
      return;
    }
    callbacks.selectElement(elementId);
    callbacks.onStateChanged();
  }

  private offerMore(currencyId: string): void {
    void openSupplement(this.board, (dialog) => dialog.showForCurrency(currencyId), {
      missingTip: '资源补充界面资源缺失',
    });
  }

  // ---------- dialogs ----------

  /** Opens a dialog over the board; false when it cannot be shown. */
  open<T extends BaseDialog>(name: string, missingTip: string, show: (dialog: T) => void): Promise<boolean> {
    return openDialog(`prefab/battle/${name}`, this.board, show, { missingTip });
  }

  private ask(question: CommonDialogData, onConfirm: () => void, isPriority = false): void {
    // The board may go while the player thinks.
    const callback = () => {
      if (this.board.isValid) onConfirm();
    };
    const request = isPriority ? GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED : GameEvent.UI_COMMON_DIALOG_REQUESTED;
    EventManager.emit(request, { data: { ...question, rightButton: { callback } } });
  }
}

const quoteOf = ({ id, purchasePrice }: MainSceneElementEntry) => getCulinaryPurchaseQuote(purchasePrice, id);
