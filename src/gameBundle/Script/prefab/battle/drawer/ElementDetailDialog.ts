import type { GameNode, Label, Sprite } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { Rarity } from '@loader/config/ConfigTypes';
import { qualityLevelOf } from '@loader/config/elementQuality';
import { categoryColors, type Quality, setCardTone, setQuality } from '@loader/kit';
import type { ElementDetailView } from '@loader/service/element/ElementDetailView';
import GameUtil from '@loader/util/GameUtil';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';

/** What an element is, and the discovered recipes that make or use it. */
export class ElementDetailDialog extends BaseDialog {
  card!: Sprite;
  iconNode!: GameNode;
  nameLabel!: Label;
  qualityNode!: GameNode;
  unlockLabel!: Label;
  hintLabel!: Label;
  listScroll!: ListScrollView;
  /** Shown instead of an empty list. */
  emptyLabel!: Label;

  show(detail: ElementDetailView): void {
    void GameUtil.loadElementIcon(detail.elementId, this.node, this.iconNode, true);
    const category = detail.drawerCategory;
    if (category in categoryColors) setCardTone(this.card, category as keyof typeof categoryColors);
    this.nameLabel.string = detail.name;
    setQuality(this.qualityNode, qualityLevelOf(detail.rarity as Rarity) as Quality);
    this.unlockLabel.string = detail.relatedCountText;
    this.hintLabel.string = detail.sourceHintText;
    // It calls everything that cannot be bought a basic material, which its own recipe right below would deny.
    this.hintLabel.node.active = detail.sourceRecipes.length === 0;
    const recipes = [...detail.sourceRecipes, ...detail.usageRecipes];
    this.emptyLabel.node.active = recipes.length === 0;
    this.listScroll.init({ getListData: () => recipes });
    this.showDialog();
  }

  protected override onDialogCloseStart(): void {
    this.listScroll.cleanScroll();
  }
}
