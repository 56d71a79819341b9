/*
 * Draws small props as SVG strings, each a function of the sketch and one main colour, from which
 * most other tones are derived. They share the Drawing signature, so a caller can swap one for
 * another and decide place and size itself. Depth comes from paint order alone: what is written
 * later covers what came before, so reordering the parts of a sum changes the picture.
 */
import { type Color, darken, lighten } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, line, path, use } from '../svg/shapes.ts';

/** Small things that stand on the counter next to a drink, drawn around their middle and about 28 units high. */

type Drawing = (sketch: Sketch, color: Color) => string;

export const hopCone: Drawing = (sketch, color) => {
  // A scale hangs from y -5 to 7, and the rows are 4 to 6 apart, so each row covers the upper part
  // of the one below.
  const scale = sketch.shape(
    path('M0 7Q-7 3 -5.4 -5H5.4Q7 3 0 7Z', sketch.linear([lighten(color, 0.6), color, darken(color, 0.36)])),
  );
  // Upper scales overlap the lower ones.
  const rows = [
    [11, [0]],
    [6, [-3.6, 3.6]],
    [0, [-7, 0, 7]],
    [-6, [-4.6, 4.6]],
    [-10, [0]],
  ] as const;
  return (
    path('M0 -12Q-14 -20 -17 -9Q-8 -5 0 -12ZM0 -12Q14 -20 17 -9Q8 -5 0 -12Z', darken(color, 0.36)) +
    line('M0 -12Q0 -18 4 -21', darken(color, 0.36), 2) +
    rows.flatMap(([y, places]) => places.map((x) => use(scale, x, y))).join('')
  );
};

export const grainEar: Drawing = (sketch, color) => {
  // The kernel sits above the origin, so turning it swings it out from the stalk instead of
  // spinning it in place.
  const kernel = sketch.shape(ellipse(0, -5, 3, 5.6, sketch.linear([lighten(color, 0.35), darken(color, 0.08)])));
  // The two turns, -28 and 66, lie 47 to either side of 19, roughly the lean of the stalk.
  return (
    line('M-9 17Q-2 4 4 -12', darken(color, 0.2), 1.8) +
    line('M6 -12L13 -20M1 -10L1 -21M9 -5L18 -11', darken(color, 0.05), 1.2) +
    [
      [-4, 9],
      [-1, 3],
      [1, -3],
      [4, -9],
    ]
      .map(([x, y]) => use(kernel, x!, y!, -28) + use(kernel, x!, y!, 66))
      .join('') +
    use(kernel, 5, -11, 20)
  );
};

export const peanuts: Drawing = (sketch, color) => {
  const shell = sketch.shape(
    path(
      'M-11 0Q-11 -6 -5 -6Q-2 -6 0 -4Q2 -6 6 -6Q12 -6 12 0Q12 6 6 6Q2 6 0 4Q-2 6 -5 6Q-11 6 -11 0Z',
      sketch.linear([lighten(color, 0.35), darken(color, 0.12)]),
    ) + line('M-8 -2V2M-4 -3V3M4 -3V3M8 -2V2', darken(color, 0.25), 1),
  );
  return use(shell, -5, 4, -20) + use(shell, 6, -4, 24);
};

/**
 * The sides bulge to 14 at the middle and measure 13.25 at the height of the hoops, which end at
 * 13. A change to the bulge has to be carried over to the hoops.
 */
export const barrel: Drawing = (sketch, color) =>
  path(
    'M-11 -14H11Q17 0 11 14H-11Q-17 0 -11 -14Z',
    sketch.linear([lighten(color, 0.3), color, darken(color, 0.28)], 'right'),
  ) +
  ellipse(0, -14, 11, 3, lighten(color, 0.4)) +
  line('M-13 -7Q0 -4 13 -7M-13 7Q0 10 13 7', '#7d7890', 2.6) +
  circle(0, 0, 1.9, darken(color, 0.5));

/**
 * Three faces that share their corners, such as (-1, 6); move one in all the paths or a gap opens.
 */
export const butter: Drawing = (_, color) =>
  path('M-13 0L2 -8L14 -3L-1 6Z', lighten(color, 0.55)) +
  path('M-13 0L-1 6V13L-13 7Z', color) +
  path('M-1 6L14 -3V4L-1 13Z', darken(color, 0.14));

/** A square cup of wood. */
export const woodCup: Drawing = (_, color) =>
  path('M-15 -8L1 -13L15 -8L-1 -2Z', darken(color, 0.22)) +
  path('M-12 -8L1 -11.6L12 -8L-1 -3.4Z', '#eaf5f8') +
  path('M-15 -8L-1 -2V13L-15 7Z', lighten(color, 0.3)) +
  path('M-1 -2L15 -8V7L-1 13Z', darken(color, 0.06));

/**
 * Handle and spout come first so that the body hides the root of the spout.
 */
export const teapot: Drawing = (sketch, color) =>
  line('M-11 -4Q-20 -5 -18 3Q-16 8 -10 7', darken(color, 0.12), 3) +
  path('M9 2Q15 1 17 -7L20 -6Q19 7 8 9Z', darken(color, 0.1)) +
  path('M-8 -6H8Q14 2 8 12H-8Q-14 2 -8 -6Z', sketch.ball([lighten(color, 0.45), color, darken(color, 0.2)])) +
  path('M-7 -6Q0 -12 7 -6Z', lighten(color, 0.15)) +
  circle(0, -11, 2.2, darken(color, 0.1));

export const dumplings: Drawing = (sketch, color) => {
  // Centres are 10 apart and the radius is 6.4, so the balls overlap along the stick. Only the
  // last takes the given colour.
  const one = (x: number, y: number, tone: Color) =>
    circle(x, y, 6.4, sketch.ball([lighten(tone, 0.5), tone, darken(tone, 0.12)]));
  return line('M-16 13L17 -12', '#c98b4e', 2) + one(-7, 6, '#a8c66a') + one(1, 0, '#fff4e4') + one(9, -6, color);
};

export const woodChips: Drawing = (sketch, color) => {
  const chip = sketch.shape(
    box(-12, -3, 24, 6, 1.6, sketch.linear([lighten(color, 0.35), darken(color, 0.1)])) +
      line('M-8 0H2M4 1H9', darken(color, 0.25), 1),
  );
  return use(chip, 0, 8, 4) + use(chip, 1, 1, -28) + use(chip, -1, -6, 30);
};
