/*
 * Builds a square slot for a drink with an empty and a filled look, one on top of the other, and
 * hands both to DishSlotView. The slot starts out filled. The whole square is a single button, and
 * the remove sign is just a picture on it.
 */
import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { type BoxOptions, box, emptyPicture, picture, title } from '@loader/kit';
import { DishSlotView } from '../../../Script/prefab/foodStreet/shop/DishSlotView';

interface DishSlotOptions extends BoxOptions {
  size: number;
  /** Default: for a word of two characters. */
  ribbonWidth?: number;
}

/** A square place for a drink, with a ribbon across its lower edge. */
export function dishSlot(parent: GameNode, { size, ribbonWidth = 120, ...place }: DishSlotOptions): DishSlotView {
  const square = { width: size, height: size };
  // The middle of the remove sign, 12 inside the corner. As the sign is 40 wide, it juts out by 8.
  const corner = size / 2 - 12;
  // The square is spread last, so `size` overrides a width or height in `place`.
  const node = box(parent, { ...place, ...square });
  const emptyAddNode = picture(node, 'slot-empty', { name: 'emptyAddNode', ...square, active: false }).node;
  const filledNode = picture(node, 'slot-filled', { name: 'filledNode', ...square }).node;
  // A child of the filled look, as is the remove sign, so both vanish when that node is switched
  // off. The ribbon hangs on the slot itself and stays in either state.
  const iconNode = emptyPicture(filledNode, { name: 'dishIconNode', y: 8, width: size - 32, height: size - 32 }).node;
  picture(filledNode, 'sign-remove', { x: corner, y: corner, width: 40, height: 40 });
  const ribbon = { name: 'categoryBadgeNode', y: 2 - size / 2, width: ribbonWidth, height: 46 };
  const categoryBadge = picture(node, 'quality-2', ribbon);
  const tagLabel = title(categoryBadge.node, { name: 'tagLabel', size: 30, width: ribbonWidth * 0.7, height: 44 });
  const button = node.addComponent(BaseButton);
  return node.addComponent(DishSlotView, { emptyAddNode, filledNode, iconNode, categoryBadge, tagLabel, button });
}
