import { Mask } from '../draw/Mask';
import type { Point } from '../geometry';
import type { GameNode } from '../tree/GameNode';
import { BlockInput } from './BlockInput';

const touchTypes = ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const;

/** The topmost node that takes a touch at this place. */
export function hitTest(node: GameNode, point: Point): GameNode | null {
  if (!node.shown || isClippedBy(node, point)) return null;
  const children = node.drawOrder;
  for (let i = children.length - 1; i >= 0; i--) {
    const hit = hitTest(children[i]!, point);
    if (hit) return hit;
  }
  return takesTouches(node) && node.containsWorld(point) ? node : null;
}

/** Whether the point lies in the node's box and in every mask above it. */
export function isInside(node: GameNode, point: Point): boolean {
  if (!node.containsWorld(point)) return false;
  for (let above = node.parent; above; above = above.parent) if (isClippedBy(above, point)) return false;
  return true;
}

export function blocksTouches(node: GameNode): boolean {
  return node.getComponent(BlockInput)?.enabled ?? false;
}

function takesTouches(node: GameNode): boolean {
  return (node.listeners?.hasAny(touchTypes) ?? false) || blocksTouches(node);
}

function isClippedBy(node: GameNode, point: Point): boolean {
  const mask = node.getComponent(Mask);
  return !!mask?.enabled && !node.containsWorld(point);
}
