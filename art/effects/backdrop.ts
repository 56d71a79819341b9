import { box } from '../icons/svg/shapes.ts';
import type { Frame } from '../ui/Frame.ts';

const WIDTH = 862;
const HEIGHT = 620;

/** Morning light in the upper part of the panel that shows a new drink; its corners are those of the panel's inside. */
export const successBackdrop: Frame = {
  width: WIDTH,
  height: HEIGHT,
  draw(s) {
    const light = s.linear([
      ['#FFE59A', 0],
      ['#FFDDB0', 0.32],
      ['#FFD0DA', 0.66],
      ['#FFE9E4', 0.86, 0.75],
      ['#FFF8EF', 1, 0],
    ]);
    // The rounded lower corners lie below the picture's edge.
    return box(0, 0, WIDTH, HEIGHT + 40, 33, light);
  },
};
