import { aroundMiddle, type GarnishName } from '../drink/garnish.ts';
import type { Color } from '../svg/color.ts';
import { circle, line, place } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

/** A picture drawn smaller, turned or moved; `x`, `y` is where its middle goes. */
export function at(picture: Picture, x: number, y: number, size: number, turn = 0): Picture {
  return (sketch) => place(place(picture(sketch), -64, -64), x, y, size, turn);
}

/** Bottles are so narrow that they may stand larger than other things beside a drink. */
export const nearer = (bottle: Picture): Picture => at(bottle, 64, 51.5, 1.25);

/** Several pictures on top of each other, the first one behind. */
export function together(...pictures: readonly Picture[]): Picture {
  return (sketch) => pictures.map((picture) => picture(sketch)).join('');
}

/** A decoration of drinks as an emblem. */
export const emblem =
  (kind: GarnishName, color: Color): Emblem =>
  (sketch) =>
    aroundMiddle(sketch, { kind, color });

/** An emblem as a picture of its own. */
export function large(small: Emblem, size = 3.6, x = 64, y = 64, turn = 0): Picture {
  return (sketch) => place(small(sketch), x, y, size, turn);
}

/** A round stamp, for things that have no sign of their own. */
export const seal =
  (color: Color): Emblem =>
  () =>
    circle(0, 0, 12, color) + line('M-5 -3H5M0 -6V6M-5 3H5', '#ffffff', 2.2);
