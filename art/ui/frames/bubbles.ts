import { box, path } from '../../icons/svg/shapes.ts';
import type { Frames } from '../Frame.ts';
import { edged } from '../svg/compose.ts';
import { INK } from '../svg/UiSketch.ts';

const RIM = edged(INK, 4);

export const bubbleFrames: Frames = {
  bubble: {
    width: 84,
    height: 84,
    border: [38, 38, 38, 40],
    draw: (s) => box(2, 2, 80, 80, 34, s.linear(['#FFFFFF', '#FFF4E4']), `${RIM} ${s.shadow(4, 4, 0.25)}`),
  },
  /** Hangs below a bubble and covers its rim where they meet. */
  'bubble-tail': {
    width: 36,
    height: 26,
    draw: () => path('M4 2Q12 7 18 22Q24 7 32 2', '#FFF4E4', RIM) + path('M7 -1H29L26 5H10Z', '#FFF4E4'),
  },
};
