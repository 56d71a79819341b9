import type { GameNode, Point, Rect } from '@engine';

export const centerOf = ({ x, y, width, height }: Rect): Point => ({ x: x + width / 2, y: y + height / 2 });

/** Gives a node whose anchor is its middle the place and size of a rectangle in its parent's space. */
export function coverRect(node: GameNode, rect: Rect): void {
  node.position = centerOf(rect);
  node.setContentSize(rect.width, rect.height);
}

/** The part of a rectangle that keeps `margin` away from the edges of another. */
export function cutTo(rect: Rect, bounds: Rect, margin: number): Rect {
  const x = Math.max(rect.x, bounds.x + margin);
  const y = Math.max(rect.y, bounds.y + margin);
  const right = Math.min(rect.x + rect.width, bounds.x + bounds.width - margin);
  const top = Math.min(rect.y + rect.height, bounds.y + bounds.height - margin);
  return { x, y, width: Math.max(0, right - x), height: Math.max(0, top - y) };
}
