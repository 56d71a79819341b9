import { type Color, Component, type GameNode, type Sprite, stopTweensOf, tween } from '@engine';
import { drawings, showBundlePicture } from '@loader/kit';
import { getStreetRecord } from '@loader/service/street/openShops';
import { housePicture, houseSprite } from './houses';
import { SIGNBOARD_LAYOUT_MAP } from './signboardLayouts';

const UNTINTED = '#FFFFFF';

/** The town and the sixteen houses in it. */
export class StreetScenery extends Component {
  /** The pictures of the town without its shops. */
  townSprites: Sprite[] = [];
  seaSprite!: Sprite;
  houseNode!: GameNode;

  private readonly houses = new Map<string, { sprite: Sprite; isOpen: boolean }>();
  private tint: Color = UNTINTED;

  /** Every picture has arrived. */
  get isComplete(): boolean {
    const sprites = [...this.townSprites, ...Array.from(this.houses.values(), ({ sprite }) => sprite)];
    return sprites.every(({ spriteFrame }) => spriteFrame);
  }

  override onLoad(): void {
    for (const [shopId, { position }] of SIGNBOARD_LAYOUT_MAP) {
      this.houses.set(shopId, { sprite: houseSprite(this.houseNode, `House_${shopId}`, position), isOpen: false });
      this.refreshHouse(shopId);
    }
  }

  /** Shows the house open or closed, as the record has it now. */
  refreshHouse(shopId: string): void {
    const house = this.houses.get(shopId)!;
    house.isOpen = shopId in getStreetRecord().shops;
    showBundlePicture(house.sprite, housePicture(shopId, house.isOpen ? 'open' : 'closed'));
    this.setTint(this.tint);
  }

  /** Open houses keep their colours, so that they stand out after dark. */
  setTint(tint: Color): void {
    this.tint = tint;
    for (const { node } of this.townSprites) node.color = tint;
    for (const { sprite, isOpen } of this.houses.values()) sprite.node.color = isOpen ? UNTINTED : tint;
  }

  showSunset(isDusk: boolean): void {
    showBundlePicture(this.seaSprite, drawings.street(isDusk ? 'sea_dusk' : 'sea'));
  }

  /** The house ducks and springs back; `depth` is the share of its height. */
  bounce(shopId: string, depth: number): void {
    const { node } = this.houses.get(shopId)!.sprite;
    stopTweensOf(node);
    tween(node)
      .to(0.07, { scaleX: 1 + depth / 2, scaleY: 1 - depth }, { easing: 'sineOut' })
      .to(0.6, { scaleX: 1, scaleY: 1 }, { easing: 'elasticOut' })
      .start();
  }
}
