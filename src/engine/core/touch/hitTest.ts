import { Mask } from '../draw/Mask';
import type { Point } from '../geometry';
import type { GameNode } from '../tree/GameNode';
import { BlockInput } from './BlockInput';
import { TouchArea } from './TouchArea';

const touchTypes = ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const;

/** The topmost node that takes a touch at this place. */
export function hitTest(node: GameNode, point: Point): GameNode | null {
  if (!node.shown || isClippedBy(node, point)) return null;
  const children = node.drawOrder;
  for (let i = children.length - 1; i >= 0; i--) {
    const hit = hitTest(children[i]!, point);
    if (hit) return hit;
  }
  return takesTouches(node) && reaches(node, point) ? node : null;
}

/** Whether the point lies in the node's touch area and in every mask above it. */
export function isInside(node: GameNode, point: Point): boolean {
  if (!reaches(node, point)) return false;
  for (let above = node.parent; above; above = above.parent) if (isClippedBy(above, point)) return false;
  return true;
}

export function blocksTouches(node: GameNode): boolean {
  return node.getComponent(BlockInput)?.enabled ?? false;
}

function reaches(node: GameNode, point: Point): boolean {
  if (node.containsWorld(point)) return true;
  const area = node.getComponent(TouchArea);
  if (!area?.enabled || node.isSqueezed) return false;
  const box = node.localBox();
  const { x, y } = node.worldToLocal(point);
  return (
    Math.abs(x - box.x - box.width / 2) <= Math.max(box.width, area.minWidth) / 2 &&
    Math.abs(y - box.y - (box.height - area.below) / 2) <= (Math.max(box.height, area.minHeight) + area.below) / 2
  );
}

function takesTouches(node: GameNode): boolean {
  return (node.listeners?.hasAny(touchTypes) ?? false) || blocksTouches(node);
}

function isClippedBy(node: GameNode, point: Point): boolean {
  const mask = node.getComponent(Mask);
  return !!mask?.enabled && !node.containsWorld(point);
}
