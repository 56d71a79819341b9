import type { Label } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';

export const PERK_CARD = 'prefab/foodStreet/foodStreetPerkCard';

/** What the street's stars do for the bar. */
export class FoodStreetPerkCard extends BaseDialog {
  summaryLabel!: Label;
  discountLabel!: Label;
  discoveryLabel!: Label;

  show(): void {
    this.addGlobalEvent(GameEvent.FOOD_STREET_DATA_CHANGED, this.redraw);
    this.redraw();
    this.showDialog();
  }

  private redraw(): void {
    const { openedShopCount, totalStars, purchaseDiscountPercent, discoveryBonusCoins } =
      getFoodStreetMainPerkSummary();
    this.summaryLabel.string = `当前饮品街：已开张 ${openedShopCount} 家店（共 ${totalStars} 星）`;
    this.discountLabel.string = `1. 吧台进货折扣：-${purchaseDiscountPercent}%`;
    this.discoveryLabel.string = `2. 新品研发奖金：+${discoveryBonusCoins} 金币`;
  }
}
