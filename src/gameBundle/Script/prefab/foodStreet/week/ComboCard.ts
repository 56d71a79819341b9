import { Component, type GameNode, type Label, type RichText, type Sprite } from '@engine';
import { inRows } from '@loader/common/inRows';
import { bundlePicture, coloredText, palette, rowGround, showPicture } from '@loader/kit';
import type { StreetComboStatus } from '@loader/service/street/week/streetCombos';
import { housePicture } from '../scene/houses';

type ShopStatus = StreetComboStatus['shopStatuses'][number];

const SHOPS_IN_LINE = 2;
const HOUSE = { width: 172, height: 150 };
/** From the middle of the first house to that of the last. */
const HOUSES_SPAN = 126;
/** The palette's pink is too pale for a line this small. */
const UNMET_COLOR = '#D93A72';

/** One combo, and what each of its shops still needs. */
export class ComboCard extends Component {
  houseNode!: GameNode;
  nameLabel!: Label;
  taglineLabel!: Label;
  shopsLabel!: RichText;
  badge!: Sprite;
  badgeLabel!: Label;

  show({ spec, active, missingCount, shopStatuses }: StreetComboStatus): void {
    rowGround(this.node, active);
    this.nameLabel.string = `${spec.title}（全街口碑 +${spec.bonusPercent}%）`;
    this.nameLabel.node.color = active ? palette.green : palette.ink;
    this.taglineLabel.string = spec.tagline;
    const needs = shopStatuses.map((shop) => coloredText(describeShop(shop), shop.met ? palette.green : UNMET_COLOR));
    const lines = inRows(needs, SHOPS_IN_LINE).map((line) => line.join('  +  '));
    this.shopsLabel.string = `<b>${lines.join('\n+  ')}</b>`;
    this.showHouses(shopStatuses);
    showPicture(this.badge, active ? 'tile' : 'note-amber');
    this.badgeLabel.string = active ? '★ 已激活\n加成中' : `还差 ${missingCount} 家\n未达标`;
    this.badgeLabel.node.color = active ? palette.green : palette.amber;
  }

  /** As they stand in the street, so that the player finds the one that is missing. */
  private showHouses(shops: readonly ShopStatus[]): void {
    this.houseNode.destroyAllChildren();
    for (const [index, { shopId, currentLevel }] of shops.entries()) {
      const x = (index / (shops.length - 1) - 0.5) * HOUSES_SPAN;
      const house = housePicture(shopId, currentLevel > 0 ? 'open' : 'closed');
      bundlePicture(this.houseNode, { name: shopId, ...house, ...HOUSE, x, scale: shops.length > 2 ? 0.8 : 1 });
    }
  }
}

function describeShop({ shopName, currentLevel, minLevel, met }: ShopStatus): string {
  if (met) return `✓ ${shopName}(Lv.${currentLevel})`;
  return currentLevel > 0 ? `✗ ${shopName}(Lv.${currentLevel}/${minLevel})` : `✗ ${shopName}(需开店Lv.${minLevel})`;
}
