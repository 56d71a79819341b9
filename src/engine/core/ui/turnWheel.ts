import type { Point } from '../geometry';
import { input } from '../touch/TouchInput';
import { ScrollView } from './ScrollView';

/** Scrolls the list under the mouse by a way in units; once that is at its end, the list around it. */
export function turnWheel(mouse: Point, way: Point): void {
  for (let node = input.hitAt(mouse.x, mouse.y); node; node = node.parent) {
    if (node.getComponent(ScrollView)?.scrollBy(way)) return;
  }
}
