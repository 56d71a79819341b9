import { brightness, type Color, darken, lighten, mix } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, line, path, place, shadow, use } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

/** What a heap is made of; drawn around 0, 0. */
const GRAINS = {
  twist: (color) => path('M-11 3Q-7 -6 1 -5Q8 -5 11 -1Q5 1 1 3Q-5 7 -11 3Z', color),
  needle: (color) => line('M-10 2Q0 -4 10 -1', color, 3.4),
  blade: (color) =>
    path('M-12 2Q-3 -6 12 -2Q2 5 -12 2Z', color) + line('M-9 1.4Q0 -1 8 -1.6', lighten(color, 0.35), 0.9),
  ball: (color, sketch) => circle(0, 0, 6, sketch.ball([lighten(color, 0.35), color, darken(color, 0.3)])),
  bead: (color, sketch) => circle(0, 0, 3.8, sketch.ball([lighten(color, 0.45), color, darken(color, 0.25)])),
  bean: (color, sketch) =>
    ellipse(0, 0, 7.6, 5.2, sketch.ball([lighten(color, 0.35), color, darken(color, 0.2)])) +
    line('M-6 1Q-1 -2 6 .6', darken(color, 0.55), 1.3),
  pulse: (color, sketch) =>
    ellipse(0, 0, 6.6, 4.6, sketch.ball([lighten(color, 0.45), color, darken(color, 0.18)])) +
    ellipse(-1, -2.6, 2, 0.9, '#ffffff', "opacity='.6'"),
  rice: (color) => ellipse(0, 0, 5.2, 2.3, color) + ellipse(-1, -0.7, 2.4, 0.7, '#ffffff', "opacity='.6'"),
  seed: (color) => path('M-6 0Q-1 -5 6 0Q-1 5 -6 0Z', color),
  petal: (color) => path('M-8 3Q-8 -7 1 -7Q9 -5 7 3Q0 7 -8 3Z', color) + line('M-4 1Q0 -3 4 1', lighten(color, 0.4), 1),
  bud: (color, sketch) =>
    ellipse(0, 0, 5.4, 7, sketch.linear([lighten(color, 0.3), darken(color, 0.08)])) +
    path('M-5 3Q0 10 5 3Q2 5 0 2Q-2 5 -5 3Z', '#6fa84e'),
  blossom: (color) =>
    [0, 72, 144, 216, 288]
      .map((turn) => `<ellipse cy='-4.4' rx='3.2' ry='4.4' fill='${color}' transform='rotate(${turn})'/>`)
      .join('') + circle(0, 0, 2.4, '#ffcf4a'),
  chip: (color) =>
    path('M-9 1Q-7 -7 2 -6Q10 -5 8 2Q2 8 -9 1Z', color) +
    path('M-6 1Q-4 -4 2 -3.6Q7 -3 5 1Q1 4 -6 1Z', lighten(color, 0.4)),
  slice: (color) =>
    circle(0, 0, 9, darken(color, 0.12)) +
    circle(0, 0, 7, lighten(color, 0.4)) +
    line('M-5 0H5M0 -5V5M-3.5 -3.5L3.5 3.5M-3.5 3.5L3.5 -3.5', color, 1.2),
  curl: (color) => line('M-7 3Q-6 -6 2 -5Q8 -3 4 2Q0 4 -1 1', color, 3.6),
  cube: (color, sketch) => box(-6, -6, 12, 12, 2.6, sketch.linear([lighten(color, 0.6), color], 'diagonal')),
  crystal: (color, sketch) =>
    path('M-7 1L-3 -7L5 -6L8 1L2 7L-4 6Z', sketch.linear([lighten(color, 0.75), color], 'diagonal')) +
    path('M-3 -7L0 0L5 -6Z', '#ffffff', "opacity='.6'"),
  crumb: (color) => path('M-5 0L-3 -4L3 -4L5 1L1 4L-4 3Z', color),
  stick: (color) => line('M-11 2L11 -2', darken(color, 0.18), 6) + line('M-10 1L10 -3', lighten(color, 0.2), 2.2),
  star: (color) =>
    [0, 60, 120, 180, 240, 300]
      .map((turn) => `<path d='M0 0L-2.4 -5L0 -10L2.4 -5Z' fill='${color}' transform='rotate(${turn})'/>`)
      .join('') + circle(0, 0, 1.8, lighten(color, 0.5)),
  wrinkled: (color, sketch) =>
    ellipse(0, 0, 7.4, 5.8, sketch.ball([lighten(color, 0.35), color, darken(color, 0.3)])) +
    line('M-4 -1Q0 -3 4 0M-3 2Q1 1 4 3', darken(color, 0.35), 1),
  kidney: (color, sketch) =>
    path(
      'M-8 -3Q-6 -7 -3 -4Q0 0 3 -4Q7 -8 9 -3Q9 7 0 7Q-9 6 -8 -3Z',
      sketch.linear([lighten(color, 0.4), color, darken(color, 0.16)]),
    ) + line('M-6 -2Q-4 4 1 4Q6 3 7 -3', darken(color, 0.2), 0.5),
  capsule: (color, sketch) =>
    path(
      'M-12.4 -.6L-9 -2.6Q-5 -6.6 1 -6.6Q8 -5.6 11.6 0Q8 5.6 1 6.6Q-5 6.6 -9 2.6L-12.4 .6Z',
      sketch.linear([lighten(color, 0.5), color, darken(color, 0.2)]),
    ) +
    line('M-8.4 -1.6Q0 -5.8 9 -1M-8.4 1.8Q0 6.2 9 1', darken(color, 0.22), 0.6) +
    path('M-5.4 .2Q1 -4.4 7.4 .2Q1 4.8 -5.4 .2Z', '#fff2d6') +
    line('M-2.2 .2v.1M1 -.8v.1M1.2 1.5v.1M4.2 .2v.1', '#4a2f2a', 2.5),
  shred: (color) => line('M-9 2Q-2 -3 3 0T10 -2', color, 2.6),
} satisfies Record<string, (color: Color, sketch: Sketch) => string>;

export type Grain = keyof typeof GRAINS;

/** Loosely piled rows: x as a share of the row's half width, and the row from the ground. */
const PILE = [
  [-0.92, 0],
  [-0.55, 0],
  [-0.18, 0],
  [0.2, 0],
  [0.58, 0],
  [0.93, 0],
  [-0.7, 1],
  [-0.3, 1],
  [0.1, 1],
  [0.46, 1],
  [0.76, 1],
  [-0.5, 2],
  [-0.08, 2],
  [0.36, 2],
  [-0.05, 3],
] as const;

const BIG: ReadonlySet<Grain> = new Set([
  'slice',
  'cube',
  'ball',
  'chip',
  'petal',
  'star',
  'bean',
  'bud',
  'wrinkled',
  'blossom',
  'crystal',
]);

/** A mound of loose things over its ground line at y. */
export function mound(sketch: Sketch, grain: Grain, color: Color, other: Color, y: number, half: number): string {
  const shapes = [color, other].map((tone) => sketch.shape(GRAINS[grain](tone, sketch)));
  const step = BIG.has(grain) ? 10 : 8.4;
  // Pale grains lie in warm shade; the plum one would make them look grey.
  const shade = brightness(color) > 0.8 ? mix(color, '#b9854e', 0.42) : darken(color, 0.34);
  const base = path(
    `M${64 - half} ${y + 2}Q${64 - half * 0.6} ${y - step * 3.6} 64 ${y - step * 3.7}Q${64 + half * 0.6} ${y - step * 3.6} ${64 + half} ${y + 2}Z`,
    shade,
  );
  return (
    base +
    PILE.map(([x, row], i) =>
      use(
        shapes[(i * 5 + row) % 3 ? 0 : 1]!,
        64 + x * half * (1 - row * 0.13),
        y - row * step - (1 - x * x) * 5,
        ((i * 67) % 70) - 35,
      ),
    ).join('')
  );
}

/** Loose things on a small plate. */
export function onPlate(
  grain: Grain,
  color: Color,
  look: { other?: Color; plate?: Color; mark?: Emblem } = {},
): Picture {
  const { other = lighten(color, 0.22), plate = '#f4f0fb', mark } = look;
  return (sketch) =>
    shadow(64, 110, 46) +
    ellipse(64, 99, 54, 13, sketch.linear([lighten(plate, 0.4), darken(plate, 0.16)])) +
    ellipse(64, 96.6, 46, 9, darken(plate, 0.1)) +
    mound(sketch, grain, color, other, 93, 39) +
    (mark ? place(mark(sketch), 100, 96, 1.25) : '');
}

/** Loose things in a bowl of wood or clay. */
export function inBowl(grain: Grain, color: Color, look: { other?: Color; bowl?: Color; mark?: Emblem } = {}): Picture {
  const { other = lighten(color, 0.22), bowl = '#b97a48', mark } = look;
  return (sketch) =>
    shadow(64, 111, 32) +
    ellipse(64, 70, 50, 13, darken(bowl, 0.3)) +
    mound(sketch, grain, color, other, 72, 41) +
    bowlFront(sketch, bowl) +
    (mark ? place(mark(sketch), 94, 94, 1.6) : '');
}

/** Where large pieces lie in a bowl, from the back to the front. */
const LARGE = [
  [50, 30],
  [77, 31],
  [36, 48],
  [64, 46],
  [92, 48],
  [26, 66],
  [51, 67],
  [77, 67],
  [102, 66],
] as const;

/** A bowl of things so large that one could count them. */
export function countable(
  grain: Grain,
  color: Color,
  { other = color, bowl, mark }: { other?: Color; bowl: Color; mark?: Emblem },
): Picture {
  return (sketch) => {
    const shapes = [color, other].map((tone) => sketch.shape(GRAINS[grain](tone, sketch)));
    return (
      shadow(64, 111, 32) +
      ellipse(64, 70, 50, 13, darken(bowl, 0.3)) +
      path('M18 71Q30 28 64 24Q98 28 110 71Z', darken(color, 0.3)) +
      LARGE.map(([x, y], i) => place(use(shapes[i % 2]!, 0, 0), x, y, 2.3, (i * 47) % 60)).join('') +
      bowlFront(sketch, bowl) +
      (mark ? place(mark(sketch), 94, 94, 1.6) : '')
    );
  };
}

/** A spoon of porcelain, full to its edge. */
export function inSpoon(grain: Grain, color: Color, spoon: Color): Picture {
  return (sketch) => {
    const piece = sketch.shape(GRAINS[grain](color, sketch));
    const heaped = [
      [40, 50],
      [62, 48],
      [28, 66],
      [50, 66],
      [72, 64],
    ] as const;
    return (
      shadow(56, 111, 42) +
      line('M84 76L114 22', darken(spoon, 0.16), 15) +
      line('M83 74L112 23', lighten(spoon, 0.35), 5) +
      ellipse(52, 72, 46, 15, darken(spoon, 0.34)) +
      heaped.map(([x, y]) => place(use(piece, 0, 0), x, y, 3)).join('') +
      path(
        'M6 70Q52 96 98 70Q98 98 76 107Q52 114 28 107Q6 98 6 70Z',
        sketch.linear([lighten(spoon, 0.4), spoon, darken(spoon, 0.22)], 'right'),
      )
    );
  };
}

/** Fine powder in a bowl, with a mark of what it was ground from. */
export function powder(color: Color, { bowl = '#d9a36c', from }: { bowl?: Color; from?: Emblem } = {}): Picture {
  return (sketch) =>
    shadow(64, 111, 32) +
    ellipse(64, 70, 50, 13, darken(bowl, 0.3)) +
    path(
      'M16 72C34 66 42 30 62 29C82 28 94 66 112 72Q88 84 64 84T16 72Z',
      sketch.linear([lighten(color, 0.38), color, darken(color, 0.14)], 'diagonal'),
    ) +
    line('M46 52Q54 38 62 35', '#ffffff', 3, "opacity='.45'") +
    circle(76, 52, 1.6, darken(color, 0.25)) +
    circle(56, 62, 1.6, darken(color, 0.25)) +
    circle(86, 64, 1.4, lighten(color, 0.5)) +
    circle(40, 68, 1.4, lighten(color, 0.5)) +
    bowlFront(sketch, bowl) +
    (from ? place(from(sketch), 93, 93, 1.75) : '');
}

function bowlFront(sketch: Sketch, bowl: Color): string {
  return (
    path(
      'M14 70A50 13 0 0 0 114 70C112 92 96 103 84 108Q64 113 44 108C32 103 16 92 14 70Z',
      sketch.linear([lighten(bowl, 0.3), bowl, darken(bowl, 0.26)], 'right'),
    ) +
    line('M15 71A49 12.6 0 0 0 113 71', lighten(bowl, 0.45), 2.4) +
    line('M25 84Q28 93 36 99', '#ffffff', 4, "opacity='.45'")
  );
}

/** Grain and beans in an open sack. */
export function inSack(
  grain: Grain,
  color: Color,
  { other = lighten(color, 0.22), cloth = '#dcb98a', mark }: { other?: Color; cloth?: Color; mark?: Emblem } = {},
): Picture {
  return (sketch) =>
    shadow(64, 112, 40) +
    ellipse(64, 48, 33, 10, darken(cloth, 0.4)) +
    mound(sketch, grain, color, other, 49, 28) +
    path(
      'M30 48A34 10 0 0 0 98 48Q100 58 104 76C110 100 100 111 88 111H40C28 111 18 100 24 76Q28 58 30 48Z',
      sketch.linear([lighten(cloth, 0.25), cloth, darken(cloth, 0.24)], 'right'),
    ) +
    path(
      'M27 44Q64 66 101 44Q106 52 99 58Q64 76 29 58Q22 52 27 44Z',
      sketch.linear([lighten(cloth, 0.45), darken(cloth, 0.06)]),
    ) +
    line('M36 76Q33 90 38 100M92 78Q95 90 90 100', darken(cloth, 0.22), 2, "opacity='.5'") +
    (mark ? place(mark(sketch), 64, 90, 1.15) : '');
}

/** Loose things without a plate. */
export const heap =
  (grain: Grain, color: Color, other = lighten(color, 0.22)): Picture =>
  (sketch) =>
    mound(sketch, grain, color, other, 93, 39);

/** Where a few pieces lie: x, y and turn. */
const LAYOUTS = {
  pile: [
    [64, 44, 10],
    [36, 87, -16],
    [92, 87, 24],
  ],
  spill: [
    [44, 40, -24],
    [86, 66, 62],
    [42, 92, 10],
  ],
} as const;

/** A few pieces, large enough to be known by their shape. */
export function pieces(grain: Grain, color: Color, layout: keyof typeof LAYOUTS, size: number): Picture {
  return (sketch) => {
    const piece = sketch.shape(GRAINS[grain](color, sketch));
    return (
      shadow(64, 111, 48) + LAYOUTS[layout].map(([x, y, turn]) => place(use(piece, 0, 0), x, y, size, turn)).join('')
    );
  };
}
