import { type GameNode, type Label, Layout, type Point } from '@engine';
import { clamp } from '@loader/common/clamp';
import { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, labelIn, screenMargin } from '@loader/kit';
import GameUtil from '@loader/util/GameUtil';
import { breakLongName } from '../../commPre/breakLongName';

/** One input of the recipe. */
export interface HintMaterial {
  elementId: string;
  name: string;
  isUnlocked: boolean;
  /** Name and icon may be shown. */
  isRevealed: boolean;
}

export interface ElementUnlockHintData {
  /** Of the element that the recipe makes. */
  name: string;
  /** Middle of the upper edge of its card in the world. */
  cardTop: Point;
  /** In the recipe's order. */
  readMaterials(): HintMaterial[];
  onPick(material: HintMaterial): void;
}

const TAIL_HEIGHT = 20;
const SMALLEST_WIDTH = 420;
const SIDES = 88;

/** A bubble above a revealed element's card with what it is made of. */
export class ElementUnlockHint extends BaseDialog {
  titleLabel!: Label;
  materialRow!: GameNode;
  /** Copied for each material. */
  materialTemplate!: GameNode;
  tail!: GameNode;

  private hint: ElementUnlockHintData | null = null;

  override onLoad(): void {
    super.onLoad();
    // A material may have been revealed or bought from here.
    this.addGlobalEvent(GameEvent.STORAGE_PLAYER_STATE_SAVED, this.showMaterials);
  }

  show(hint: ElementUnlockHintData): void {
    this.hint = hint;
    this.titleLabel.string = hint.name;
    this.showMaterials();
    this.placeAbove(hint.cardTop);
    this.showDialog();
  }

  private showMaterials(): void {
    if (!this.hint) return;
    const { readMaterials, onPick } = this.hint;
    this.materialRow.destroyAllChildren();
    for (const [index, material] of readMaterials().entries()) {
      const node = this.materialRow.addChild(this.materialTemplate.clone());
      const { elementId, name, isUnlocked, isRevealed } = material;
      node.active = true;
      node.getChildByName('plus')!.active = index > 0;
      node.getChildByName('known')!.active = isRevealed;
      node.getChildByName('hidden')!.active = !isRevealed;
      node.findByPath('known/lock')!.active = !isUnlocked;
      labelIn(node, 'known/textLab').string = breakLongName(name);
      if (isRevealed) void GameUtil.loadElementIcon(elementId, this.node, node.findByPath('known/icon')!, true);
      componentOf(node, BaseButton).registerClickCallback(() => onPick(material));
    }
  }

  /** As near to the card as the screen's edges allow; the tail points at it. */
  private placeAbove(cardTop: Point): void {
    const panel = this.panelNode!;
    componentOf(this.materialRow, Layout).updateNow();
    panel.width = Math.max(SMALLEST_WIDTH, this.materialRow.width + SIDES);
    const { x, y } = this.node.worldToLocal(cardTop);
    const reach = this.maskNode!.width / 2 - screenMargin - panel.width / 2;
    panel.setPosition(clamp(x, -reach, reach), y + TAIL_HEIGHT + panel.height / 2);
    this.tail.x = x - panel.x;
  }
}
