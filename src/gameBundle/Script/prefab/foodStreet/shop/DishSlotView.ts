import { Component, type GameNode, type Label, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { showPicture } from '@loader/kit';
import type { MenuSlot } from '@loader/service/street/menu/menuSlots';
import { showElementIcon } from '../../commPre/elementIcons';
import { pop } from '../../commPre/moves';

const RIBBONS = {
  signature: { picture: 'quality-4', text: '招牌' },
  support: { picture: 'quality-2', text: '配套' },
} as const;
const POP_FROM_SCALE = 0.5;

/** One place on a shop's menu, or on the party's table. */
export class DishSlotView extends Component {
  emptyAddNode!: GameNode;
  /** The tile with the drink and the sign that a tap takes it off. */
  filledNode!: GameNode;
  iconNode!: GameNode;
  categoryBadge!: Sprite;
  tagLabel!: Label;
  button!: BaseButton;

  show({ slotType, dishId }: MenuSlot, iconOwner: GameNode, onTap: () => void): void {
    showPicture(this.categoryBadge, RIBBONS[slotType].picture);
    this.tagLabel.string = RIBBONS[slotType].text;
    this.button.registerClickCallback(onTap);
    this.showDish(dishId, iconOwner);
  }

  /** An empty id empties the place. */
  showDish(dishId: string, iconOwner: GameNode): void {
    const wasEmpty = this.emptyAddNode.active;
    this.emptyAddNode.active = dishId === '';
    this.filledNode.active = dishId !== '';
    if (!dishId) return;
    showElementIcon(this.iconNode, dishId, iconOwner);
    if (wasEmpty) pop(this.iconNode, POP_FROM_SCALE);
  }
}
