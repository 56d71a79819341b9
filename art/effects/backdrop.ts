import { box } from '../icons/svg/shapes.ts';
import type { Frame } from '../ui/Frame.ts';

const WIDTH = 862;
const HEIGHT = 620;

/** Light in the upper part of the panel that shows a new drink, white to take its quality's colour. */
export const successBackdrop: Frame = {
  width: WIDTH,
  height: HEIGHT,
  draw(s) {
    const light = s.linear([
      ['#FFFFFF', 0],
      ['#FFFFFF', 0.6, 0.7],
      ['#FFFFFF', 1, 0],
    ]);
    // The rounded lower corners lie below the picture's edge.
    return box(0, 0, WIDTH, HEIGHT + 40, 33, light);
  },
};
