import { type Color, Component, type GameNode, type Label, type Sprite } from '@engine';
import { drawings, palette, showBundlePicture } from '@loader/kit';
import { FoodStreetOpeningRedPoint } from '@loader/service/street/FoodStreetOpeningRedPoint';
import { getStreetConfig, getStreetRecord } from '@loader/service/street/openShops';
import { getShopStars } from '@loader/service/street/streetPerks';
import type { SignboardLayout } from './signboardLayouts';

/** A shop's name on a board that grows finer with its level, and a red point while something can be done there. */
export class FoodStreetSignboard extends Component {
  boardSprite!: Sprite;
  titleLabel!: Label;
  redPointNode!: GameNode;

  private readonly openingRedPoint = new FoodStreetOpeningRedPoint();
  private shopId = '';
  private showsOpen = false;
  private tint: Color = palette.white;

  init(shopId: string, { position, boardScale }: SignboardLayout): void {
    this.shopId = shopId;
    this.node.position = position;
    this.boardSprite.node.scale = boardScale;
    this.titleLabel.string = getStreetConfig().getShopById(shopId)?.shop_name ?? '';
    this.refresh();
  }

  refresh(): void {
    this.showsOpen = this.shopId in getStreetRecord().shops;
    this.followData();
    this.setTint(this.tint);
  }

  /** Only an open shop lights its board after dark. */
  setTint(tint: Color): void {
    this.tint = tint;
    this.boardSprite.node.color = this.showsOpen ? palette.white : tint;
  }

  /** A shop that has just been opened keeps its lock until `refresh`, which comes with the firework. */
  followData(): void {
    const repo = getStreetConfig();
    const shop = this.showsOpen ? getStreetRecord().shops[this.shopId] : undefined;
    const level = shop && repo.getShopLevel(Math.min(getShopStars(shop), repo.getShopMaxLevel(this.shopId)));
    const frame = level?.signboard_frame_asset ?? 'closed';
    showBundlePicture(this.boardSprite, { ...drawings.street('signboards'), frame });
    this.redPointNode.active = this.openingRedPoint.hasShopEntryRedPoint(this.shopId);
  }
}
