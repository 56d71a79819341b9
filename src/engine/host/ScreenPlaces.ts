import type { Point, Rect } from '../core/geometry';
import { input } from '../core/touch/TouchInput';
import type { GameNode } from '../core/tree/GameNode';
import { view } from '../core/ui/View';
import type { CanvasFrame } from './CanvasFrame';

/** A point of the page, in CSS pixels from the canvas's corner, as a point of the game's world. */
export function pageToWorld(frame: CanvasFrame, x: number, y: number): Point {
  const port = view.viewport();
  const { corner, ratio } = frame;
  return {
    x: ((x - corner.x) * ratio - port.x - port.width / 2) / port.scale,
    y: -((y - corner.y) * ratio - port.y - port.height / 2) / port.scale,
  };
}

/** Where a node's box lies on the page, in CSS pixels from the canvas's top left corner. */
export function placeOnPage(frame: CanvasFrame, node: GameNode): Rect & { scale: number } {
  const port = view.viewport();
  const box = node.worldBox();
  const { corner, ratio } = frame;
  const scale = port.scale / ratio;
  return {
    x: corner.x + (port.x + port.width / 2) / ratio + box.x * scale,
    y: corner.y + (port.y + port.height / 2) / ratio - (box.y + box.height) * scale,
    width: box.width * scale,
    height: box.height * scale,
    scale,
  };
}

/** Something that does not belong to the node, such as a dialog opened later, lies over its middle. */
export function isCovered(node: GameNode): boolean {
  const box = node.worldBox();
  const hit = input.hitAt(box.x + box.width / 2, box.y + box.height / 2);
  return hit !== null && !isWithin(hit, node) && !isWithin(node, hit);
}

function isWithin(node: GameNode, ancestor: GameNode): boolean {
  for (let at: GameNode | null = node; at; at = at.parent) if (at === ancestor) return true;
  return false;
}
