import { Component, type GameNode, type Sprite } from '@engine';
import GameUtil from '@loader/util/GameUtil';

/** The picture of a shop's room. The one it shows stays until the next has arrived. */
export class ShopRoom extends Component {
  picture!: Sprite;

  private shownKey = '';

  show(shopId: string, level: number, owner: GameNode): void {
    const key = `${shopId}:${level}`;
    if (key === this.shownKey) return;
    const isSameShop = this.shownKey.startsWith(`${shopId}:`);
    this.shownKey = key;
    GameUtil.loadFoodStreetShopIllustration(shopId, level, owner, this.picture.node, isSameShop);
  }
}
