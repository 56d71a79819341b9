import { Component, engine, type GameNode, type Label } from '@engine';
import { formatAmount } from '@loader/common/formatAmount';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { setButtonText } from '@loader/kit';
import { FAME } from '@loader/model/currencyIds';
import { toNonNegativeInteger } from '@loader/model/records';
import resourceManager from '@loader/resource/ResourceManager';
import { previewIdleIncome } from '@loader/service/street/currentIncome';
import { getStreetLevel } from '@loader/service/street/openShops';
import { calculateFameAdvertAmount } from '@loader/service/street/streetAdverts';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';
import { openSupplement } from '../../battle/supplement/openSupplement';
import { openDialog } from '../../commPre/openDialog';
import { PERK_CARD } from './FoodStreetPerkCard';

/** The top of the street: its level, the fame and the fame per hour, and what it does for the bar. */
export class FoodStreetResourceBar extends Component {
  levelLabel!: Label;
  incomeLabel!: Label;
  /** The balance with its plus. */
  currencyButton!: BaseButton;
  perkButton!: BaseButton;

  override onLoad(): void {
    this.currencyButton.registerClickCallback(() => this.offerFame());
    this.perkButton.registerClickCallback(() => {
      void openDialog(PERK_CARD, this.findScreen(), (card) => card.show(), {
        layer: 'streetPerks',
      });
    });
  }

  override onEnable(): void {
    EventManager.on(GameEvent.FOOD_STREET_DATA_CHANGED, ({ hourlyIncome }) => this.refresh(hourlyIncome), this);
    this.refresh();
  }

  override onDisable(): void {
    EventManager.targetOff(this);
  }

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }

  /** A menu edit brings the new fame per hour with it. */
  refresh(hourlyIncome?: number): boolean {
    try {
      this.levelLabel.string = `${getStreetLevel()}级`;
      const hourly = Number.isFinite(hourlyIncome) ? hourlyIncome : previewIdleIncome().hourlyIncome;
      this.incomeLabel.string = `${formatAmount(toNonNegativeInteger(hourly))}/小时`;
      const { totalStars, purchaseDiscountPercent } = getFoodStreetMainPerkSummary();
      setButtonText(this.perkButton, totalStars > 0 ? `特权 -${purchaseDiscountPercent}%` : '吧台特权');
      this.currencyButton.interactable = true;
    } catch (error) {
      engine.log.warn('[FoodStreetResourceBar] 刷新失败', error);
      this.currencyButton.interactable = false;
    }
    return this.currencyButton.interactable;
  }

  private offerFame(): void {
    void openSupplement(this.findScreen(), (dialog) => dialog.showForCurrency(FAME, calculateFameAdvertAmount), {
      layer: 'fameSupplement',
    });
  }

  /** The root of the street's screen, on which its dialogs lie. */
  private findScreen(): GameNode | null {
    let node = this.node.parent;
    while (node && !node.getComponent(BaseDialog)) node = node.parent;
    return node;
  }
}
