import type { Sketch } from './svg/Sketch.ts';
import { visibleBox } from './visibleBox.ts';

/** Where things stand in a box of 128. */
const GROUND = 114;
const BOX = 128;

/** Finishes an icon; one that doesn't fit the usual box is drawn a little smaller, standing on the same ground. */
export function finishIcon(sketch: Sketch, body: string): string {
  let svg = '';
  for (const side of [128, 140, 154, 170]) {
    svg = sketch.finish(body, [(BOX - side) / 2, GROUND - (GROUND / BOX) * side, side, side], BOX * 2);
    const [x, y, width, height] = visibleBox(svg, BOX);
    if (x > 0 && y > 0 && x + width < BOX && y + height < BOX) break;
  }
  return svg;
}
