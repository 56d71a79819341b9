import { box, path } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { INK } from '../svg/UiSketch.ts';

const RIM = `stroke='${INK}' stroke-width='4' stroke-linejoin='round'`;

/** A bubble whose tail lies in the part that keeps its shape, a third from the left. */
export const tailedBubble: Frame = {
  width: 128,
  height: 84,
  border: [86, 38, 38, 40],
  draw: (s) =>
    path(
      'M36 2H92A34 34 0 0 1 126 36V48A34 34 0 0 1 92 82H80Q72 86 64 101Q58 86 50 82H36A34 34 0 0 1 2 48V36A34 34 0 0 1 36 2Z',
      s.linear(['#FFFFFF', '#FFF4E4']),
      `${RIM} ${s.shadow(4, 4, 0.25)}`,
    ),
};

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
