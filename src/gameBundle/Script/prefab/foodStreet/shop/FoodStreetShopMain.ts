import type { Component, GameNode, Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import { setTabSelected } from '@loader/kit';
import {
  FoodStreetOpeningRedPoint,
  type FoodStreetShopActionRedPointState,
} from '@loader/service/street/FoodStreetOpeningRedPoint';
import { findOpenShop } from '@loader/service/street/openShops';
import { shopTitle } from './shopTitle';

/** What a tab shows. */
export interface ShopView extends Component {
  /** Draws the shop as it is now; false when it cannot. The street's root owns the pictures that it loads. */
  initialize(shopId: string, foodStreetRoot: GameNode): boolean;
}

export interface ShopTab {
  id: keyof FoodStreetShopActionRedPointState;
  button: BaseButton;
  redPoint: GameNode;
  view: ShopView;
}

/** An open shop: its menu, its construction projects and its level-up, one tab each. */
export class FoodStreetShopMain extends BaseDialog {
  titleLabel!: Label;
  tabs: ShopTab[] = [];

  private readonly redPoints = new FoodStreetOpeningRedPoint();
  private shopId = '';

  /** Starts at the menu. False for a shop that is not open. */
  show(shopId: string): boolean {
    this.shopId = shopId.trim();
    this.node.active = true;
    if (!this.select(this.tabs[0]!)) return false;
    for (const tab of this.tabs) tab.button.registerClickCallback(() => this.select(tab));
    this.addGlobalEvent(GameEvent.FOOD_STREET_DATA_CHANGED, this.refresh);
    this.showDialog();
    return true;
  }

  /** A view is drawn anew each time, since the others change what it shows. */
  private select(selected: ShopTab): boolean {
    for (const tab of this.tabs) {
      setTabSelected(tab.button.node, tab === selected);
      tab.view.node.active = tab === selected;
    }
    this.refresh();
    selected.view.node.active = selected.view.initialize(this.shopId, this.node.parent ?? this.node);
    return selected.view.node.active;
  }

  private refresh(): void {
    const shop = findOpenShop(this.shopId);
    if (shop) this.titleLabel.string = shopTitle(shop);
    const waiting = this.redPoints.getShopActionRedPointState(this.shopId);
    for (const { id, redPoint } of this.tabs) redPoint.active = waiting[id];
  }
}
