import { Component, type GameNode, type Label, type Sprite } from '@engine';
import { drawings, fillCells, showBundlePicture } from '@loader/kit';
import type { CulinaryEffectCardData } from '@loader/service/encounter/effectCards';
import type { ListItem, ListItemView } from '../../comScrollView/ListScrollItem';

export const CARDS_PER_ROW = 3;
/** A card is narrow: its lines end at a comma, and between what must happen and what that pays. */
const LINE_BREAKS = /(，|.(?=各得|奖励翻倍|奖励增加))/g;

export interface EffectCardNodes {
  node: GameNode;
  icon: Sprite;
  titleLabel: Label;
  descLabel: Label;
  countLabel: Label;
}

/** Up to three delayed effects side by side. */
export class CulinaryEffectRow extends Component implements ListItemView<readonly CulinaryEffectCardData[]> {
  cards!: readonly EffectCardNodes[];

  initItem({ data: effects }: ListItem<readonly CulinaryEffectCardData[]>): void {
    fillCells(this.cards, effects, (card, effect) => {
      showBundlePicture(card.icon, drawings.encounterIcon(`effect_${effect.effectType}`));
      card.titleLabel.string = effect.title;
      card.descLabel.string = effect.description.replace(LINE_BREAKS, '$1\n');
      card.countLabel.string = `(剩余 ${effect.remainingCount} 次)`;
    });
  }
}
