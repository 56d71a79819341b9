import type { GameNode, Point, Rect } from '@engine';

export const centerOf = ({ x, y, width, height }: Rect): Point => ({ x: x + width / 2, y: y + height / 2 });

/** Gives a node whose anchor is its middle the place and size of a rectangle in its parent's space. */
export function coverRect(node: GameNode, rect: Rect): void {
  node.position = centerOf(rect);
  node.setContentSize(rect.width, rect.height);
}
