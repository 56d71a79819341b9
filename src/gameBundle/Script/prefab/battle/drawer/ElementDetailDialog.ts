import { type GameNode, type Label, type Sprite, Widget } from '@engine';
import { clamp } from '@loader/common/clamp';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { Rarity } from '@loader/config/ConfigTypes';
import { qualityLevelOf } from '@loader/config/elementQuality';
import { categoryColors, type Quality, setCardTone, setPanelHeight, setQuality } from '@loader/kit';
import type { ElementDetailView } from '@loader/service/element/ElementDetailView';
import GameUtil from '@loader/util/GameUtil';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';

/** Of the recipes' section in the panel, and of the list in that section. */
export const SECTION_MARGINS = { top: 308, bottom: 28 };
export const LIST_MARGINS = { top: 78, bottom: 14 };
const ROW_PITCH = 234;
/** A part of the next row shows that the list goes on. */
const MOST_ROWS = 4.6;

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
    this.fitRows(clamp(recipes.length, 1, MOST_ROWS));
    this.listScroll.init({ getListData: () => recipes });
    this.showDialog();
  }

  protected override onDialogCloseStart(): void {
    this.listScroll.cleanScroll();
  }

  private fitRows(rows: number): void {
    const margins = [SECTION_MARGINS, LIST_MARGINS].reduce((sum, { top, bottom }) => sum + top + bottom, 0);
    const list = rows * ROW_PITCH + this.listScroll.topPadding + this.listScroll.bottomPadding;
    setPanelHeight(this.panelNode!, 2 * Math.round((margins + list) / 2));
    for (const widget of this.panelNode!.getComponentsInChildren(Widget)) widget.updateNow();
  }
}
