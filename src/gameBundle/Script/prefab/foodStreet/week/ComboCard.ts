import { Component, type Label, type Sprite } from '@engine';
import { palette, rowGround, showPicture } from '@loader/kit';
import type { StreetComboStatus } from '@loader/service/street/week/streetCombos';

const SHOPS_IN_LINE = 2;
/** The palette's pink is too pale for a line this small. */
const UNMET_COLOR = '#D93A72';

/** One combo, and what each of its shops still needs. */
export class ComboCard extends Component {
  nameLabel!: Label;
  taglineLabel!: Label;
  shopsLabel!: Label;
  badge!: Sprite;
  badgeLabel!: Label;

  show({ spec, active, missingCount, shopStatuses }: StreetComboStatus): void {
    rowGround(this.node, active);
    this.nameLabel.string = `${spec.title}（全街口碑 +${spec.bonusPercent}%）`;
    this.nameLabel.node.color = active ? palette.green : palette.ink;
    this.taglineLabel.string = spec.tagline;
    this.shopsLabel.string = shopStatuses
      .map((shop, index) => (index === SHOPS_IN_LINE ? '\n' : '') + describeShop(shop))
      .join('  +  ');
    this.shopsLabel.node.color = active ? palette.green : UNMET_COLOR;
    showPicture(this.badge, active ? 'note-green' : 'note-amber');
    this.badgeLabel.string = active ? '★ 已激活\n加成中' : `还差 ${missingCount} 家\n未达标`;
    this.badgeLabel.node.color = active ? palette.green : palette.amber;
  }
}

function describeShop({ shopName, currentLevel, minLevel, met }: StreetComboStatus['shopStatuses'][number]): string {
  if (met) return `✓ ${shopName}(Lv.${currentLevel})`;
  return currentLevel > 0 ? `✗ ${shopName}(Lv.${currentLevel}/${minLevel})` : `✗ ${shopName}(需开店Lv.${minLevel})`;
}
