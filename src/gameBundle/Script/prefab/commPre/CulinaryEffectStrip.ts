import { Component, type GameNode, type Label } from '@engine';
import GameUtil from '@loader/util/GameUtil';

const DEFAULT_TEXT = '原料赠礼生效中';

/** The line of a dialog that names the culinary effect in force. */
export class CulinaryEffectStrip extends Component {
  iconNode!: GameNode;
  effectLabel!: Label;

  /** Hidden without an effect. The owner keeps the icon alive. */
  show(effect: { culinaryEffectId?: string; culinaryEffectText?: string }, owner: GameNode): void {
    const id = effect.culinaryEffectId?.trim();
    this.node.active = !!id;
    if (!id) return;
    this.effectLabel.string = effect.culinaryEffectText || DEFAULT_TEXT;
    GameUtil.loadCulinaryEffectIcon(id, owner, this.iconNode);
  }
}
