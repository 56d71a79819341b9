import { type Color, darken, lighten } from '../svg/color.ts';
import { round, type Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, glint, line, path, place, use } from '../svg/shapes.ts';
import { barrel, butter, dumplings, grainEar, hopCone, peanuts, teapot, woodChips, woodCup } from './counter.ts';

/** On the edge of the glass, lying on the drink, leaning out of it, or next to it on the counter. */
export type Spot = 'rim' | 'top' | 'stick' | 'beside';

/** Draws around 0, 0: rim pieces by their middle, the others upwards from where they touch the drink. */
type Drawing = (sketch: Sketch, color: Color) => string;

const spokes = (length: number, from: number, count: number): string =>
  Array.from({ length: count }, (_, i) => {
    const angle = ((i + 0.5) / count) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    return `M${round(x * from)} ${round(y * from)}L${round(x * length)} ${round(y * length)}`;
  }).join('');

const ring = (count: number, radius: number, draw: (x: number, y: number) => string, turn = 0): string =>
  Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI + turn;
    return draw(Math.cos(angle) * radius, Math.sin(angle) * radius);
  }).join('');

const citrusWheel: Drawing = (sketch, color) =>
  circle(0, 0, 14, sketch.linear([lighten(color, 0.2), darken(color, 0.08)], 'diagonal')) +
  circle(0, 0, 12, lighten(color, 0.78)) +
  circle(0, 0, 10.4, lighten(color, 0.22)) +
  line(spokes(10.4, 1, 8), lighten(color, 0.78), 1.5) +
  glint(-5, -6, 4, 2);

const roundSlice: Drawing = (sketch, color) =>
  circle(0, 0, 13, sketch.linear([color, darken(color, 0.2)], 'diagonal')) +
  circle(0, 0, 11, lighten(color, 0.72)) +
  ring(5, 4.5, (x, y) => ellipse(x, y, 1, 1.8, darken(color, 0.45)));

/** An apple or pear cut through its core. */
const coreSlice =
  (outline: string): Drawing =>
  (_, color) =>
    line('M0 -11Q1 -16 4 -18', '#8a6238', 2.2) +
    path(outline, color) +
    `<g transform='scale(.82)'>${path(outline, '#fff8e4')}</g>` +
    line('M0 -6Q-5 0 0 6Q5 0 0 -6', '#e8d9a8', 1.4) +
    ellipse(-1.8, 0.5, 1.1, 2, '#6b3a20') +
    ellipse(1.8, 0.5, 1.1, 2, '#6b3a20');

const appleSlice = coreSlice('M0 -10C-6 -15 -15 -10 -13 0C-12 9 -5 13 0 11C5 13 12 9 13 0C15 -10 6 -15 0 -10Z');
const pearSlice = coreSlice('M0 -14C6 -14 5 -7 8 -3C14 3 11 13 0 13S-14 3 -8 -3C-5 -7 -6 -14 0 -14Z');

/** A stone fruit cut in half. */
const stoneSlice: Drawing = (sketch, color) =>
  circle(0, 0, 13, sketch.linear([lighten(color, 0.15), darken(color, 0.1)], 'diagonal')) +
  circle(0, 0, 11, lighten(color, 0.55)) +
  ellipse(0, 0, 4.4, 5.6, '#a9643a') +
  ellipse(-1.3, -1.8, 1.2, 1.8, '#d9a070');

/** A twist of peel. */
const peel: Drawing = (_, color) =>
  line('M-10 8Q-13 -6 -2 -6Q8 -5 4 3Q-1 8 -3 1Q-2 -12 10 -13', darken(color, 0.12), 5.6) +
  line('M-10 8Q-13 -6 -2 -6Q8 -5 4 3Q-1 8 -3 1Q-2 -12 10 -13', lighten(color, 0.3), 2.2);

const flame: Drawing = (sketch, color) =>
  path(
    'M0 -26Q11 -14 10 -5Q8 2 0 2T-10 -5Q-10 -11 -5 -14Q-5 -10 -2 -10Q-4 -18 0 -26Z',
    sketch.linear([color, '#f2502e']),
  ) + path('M1 -13Q6 -6 4 -2Q2 1 -2 0Q-6 -4 -3 -7Q0 -9 1 -13Z', '#ffe27a');

const smoke: Drawing = (_, color) =>
  line('M-9 -4c-9 -8 7 -11 0 -21M3 -7c-8 -8 8 -11 1 -22M14 -4c-7 -7 6 -9 1 -17', '#ffffff', 6) +
  line('M-9 -4c-9 -8 7 -11 0 -21M3 -7c-8 -8 8 -11 1 -22M14 -4c-7 -7 6 -9 1 -17', color, 3.6);

const kiwiSlice: Drawing = (_, color) =>
  circle(0, 0, 13, '#8a6238') +
  circle(0, 0, 11.6, color) +
  circle(0, 0, 4, lighten(color, 0.75)) +
  ring(9, 6.4, (x, y) => circle(x, y, 0.9, '#33301f'));

const dragonSlice: Drawing = (_, color) =>
  circle(0, 0, 13, '#e8417f') +
  circle(0, 0, 11, color) +
  ring(8, 7, (x, y) => circle(x, y, 0.9, '#33263a')) +
  ring(4, 3, (x, y) => circle(x, y, 0.9, '#33263a'), 0.5);

const melonWedge: Drawing = (_, color) =>
  path('M-14 -9A16 16 0 0 0 15 -6L13 -8A13 13 0 0 1 -11 -11Z', '#4caf6a') +
  place(
    path('M-13 0A13 13 0 0 0 13 0Z', color) +
      path('M-15 0A15 15 0 0 0 15 0H12.4A12.4 12.4 0 0 1 -12.4 0Z', '#57b56b') +
      path('M-5 4v2M0 5v2M5 4v2', 'none', "stroke='#4a2a34' stroke-width='1.7' stroke-linecap='round'"),
    0,
    -6,
    1.05,
    18,
  );

const pineappleWedge: Drawing = (sketch, color) =>
  path(
    'M-3 -13C-9 -22 -12 -25 -13 -30C-8 -28 -3 -24 0 -20C0 -26 2 -30 5 -33C8 -28 7 -22 5 -18C9 -21 13 -22 17 -22C14 -17 9 -13 5 -12Z',
    sketch.linear(['#7cc35a', '#3b9250']),
  ) +
  path('M-12 8L0 -14L14 6Q2 14 -12 8Z', sketch.linear([lighten(color, 0.45), color])) +
  line('M-12 8Q2 14 14 6', darken(color, 0.3), 3);

const cherry: Drawing = (sketch, color) =>
  line('M0 -6Q3 -20 13 -25', '#5e8c2c', 2.2) +
  circle(0, 0, 8.4, sketch.ball([lighten(color, 0.45), color, darken(color, 0.3)])) +
  glint(-3, -3.5, 2.4, 1.5);

const strawberry: Drawing = (sketch, color) =>
  path(
    'M0 13C-9 8 -13 -2 -10 -8C-6 -12 6 -12 10 -8C13 -2 9 8 0 13Z',
    sketch.linear([lighten(color, 0.25), darken(color, 0.08)], 'diagonal'),
  ) +
  path('M-5 -4v1M0 -1v1M5 -4v1M-3 5v1M4 4v1', 'none', "stroke='#ffe08a' stroke-width='1.8' stroke-linecap='round'") +
  path('M-9 -9L-4 -14L0 -11L4 -14L9 -9L3 -7L0 -4L-3 -7Z', '#4bb04a');

const berries: Drawing = (sketch, color) => {
  const berry = sketch.shape(
    circle(0, 0, 5.6, sketch.ball([lighten(color, 0.45), color, darken(color, 0.35)])) + glint(-2, -2.2, 1.5, 1),
  );
  return (
    use(berry, -5, -3) + use(berry, 5.5, -4) + use(berry, 0, -11) + path('M2 -15Q6 -22 13 -21Q11 -14 2 -15Z', '#56b14e')
  );
};

const bramble: Drawing = (sketch, color) => {
  const bead = sketch.shape(circle(0, 0, 2.9, sketch.ball([lighten(color, 0.4), color, darken(color, 0.25)])));
  return (
    ellipse(0, -6, 7, 8, darken(color, 0.2)) +
    [
      [-4, -11],
      [1, -12],
      [5, -9],
      [-5, -6],
      [0, -7],
      [5, -4],
      [-3, -1],
      [2, 0],
    ]
      .map(([x, y]) => use(bead, x!, y!))
      .join('') +
    path('M-6 -13L-2 -15L0 -19L2 -15L6 -13L0 -12Z', '#4bb04a')
  );
};

const ball: Drawing = (sketch, color) =>
  circle(0, -5, 9, sketch.ball([lighten(color, 0.5), color, darken(color, 0.25)])) + glint(-3.5, -9, 2.6, 1.6);

const leaves: Drawing = (sketch, color) => {
  const leaf = sketch.shape(
    path(
      'M0 0C-9 -5 -9 -16 0 -23C9 -16 9 -5 0 0Z',
      sketch.linear([lighten(color, 0.35), darken(color, 0.12)], 'diagonal'),
    ) + line('M0 -2V-18', darken(color, 0.3), 1.1, "opacity='.5'"),
  );
  return use(leaf, 0, 0, -54) + use(leaf, 0, 0, 50) + use(leaf, 0, -1, -3);
};

const bladeLeaf: Drawing = (sketch, color) => {
  const fill = sketch.linear([lighten(color, 0.25), darken(color, 0.18)], 'right');
  return path('M-5 24Q-9 -12 -14 -30Q-1 -14 2 24Z', fill) + path('M0 24Q0 -10 9 -34Q13 -10 7 24Z', fill);
};

const needles: Drawing = (_, color) =>
  line('M0 26Q-1 0 3 -28', '#7a6a45', 2) +
  line(
    'M0 12L-7 5M0 12L7 5M0 4L-7 -3M0 4L7 -3M0 -4L-7 -11M1 -4L8 -11M1 -12L-5 -19M1 -12L9 -19M2 -20L-2 -27M2 -20L9 -26',
    color,
    2.8,
  );

const flower: Drawing = (sketch, color) => {
  const petal = sketch.shape(ellipse(0, -6, 4.8, 6.4, sketch.linear([lighten(color, 0.25), darken(color, 0.05)])));
  return place(
    [0, 72, 144, 216, 288].map((turn) => use(petal, 0, 0, turn)).join('') + circle(0, 0, 3.4, '#ffd34d'),
    0,
    -5,
  );
};

const daisy: Drawing = (sketch, color) => {
  const petal = sketch.shape(ellipse(0, -7, 2.6, 5.4, color));
  return place(
    [0, 40, 80, 120, 160, 200, 240, 280, 320].map((turn) => use(petal, 0, 0, turn)).join('') +
      circle(0, 0, 4.2, '#ffc02e'),
    0,
    -5,
  );
};

const blossoms: Drawing = (sketch, color) => {
  const petals = sketch.shape(ring(4, 2.1, (x, y) => circle(x, y, 2, color)) + circle(0, 0, 1, '#c9741e'));
  return (
    use(petals, -9, -1) + use(petals, -1, -4, 30) + use(petals, 8, -1) + use(petals, 2, 2, 10) + use(petals, -5, 4)
  );
};

const rose: Drawing = (sketch, color) =>
  path('M2 2Q12 6 17 -1Q9 -8 2 2Z', '#5cae57') +
  circle(0, -5, 9.5, sketch.ball([lighten(color, 0.35), color, darken(color, 0.2)])) +
  line('M-5 -7Q0 -14 5 -7Q3 0 -3 -3Q-3 -8 1 -7', darken(color, 0.28), 1.5);

const barkStick: Drawing = (sketch, color) =>
  box(-4, -30, 8, 56, 3, sketch.linear([lighten(color, 0.2), darken(color, 0.25)], 'right')) +
  line('M-1 -28V24', darken(color, 0.45), 1.2);

const greenStick: Drawing = (sketch, color) =>
  path(
    'M-4 26L-6 -20Q-12 -27 -10 -33Q-3 -31 0 -25Q3 -35 10 -34Q11 -27 6 -20L5 26Z',
    sketch.linear([lighten(color, 0.25), darken(color, 0.15)], 'right'),
  ) + line('M0 -18V24', lighten(color, 0.55), 1.3);

const star: Drawing = (sketch, color) => {
  const arm = sketch.shape(path('M0 0L-2.8 -6L0 -12L2.8 -6Z', color) + ellipse(0, -6.4, 1, 2, '#f0c88a'));
  return place([0, 45, 90, 135, 180, 225, 270, 315].map((turn) => use(arm, 0, 0, turn)).join(''), 0, -4);
};

const olives: Drawing = (sketch, color) => {
  const olive = sketch.shape(
    ellipse(0, 0, 6.4, 5.4, sketch.ball([lighten(color, 0.4), color, darken(color, 0.25)])) +
      circle(4, 0, 1.9, '#e5503f'),
  );
  return line('M-20 14L16 -14', '#c98b4e', 1.8) + use(olive, -3, 1, -38) + use(olive, 7, -7, -38);
};

const beans: Drawing = (sketch, color) => {
  const bean = sketch.shape(
    ellipse(0, 0, 5, 3.6, sketch.ball([lighten(color, 0.35), color])) +
      line('M-4 .6Q0 -1.6 4 .4', darken(color, 0.5), 1),
  );
  return use(bean, -7, 0, 20) + use(bean, 6, -1, -30) + use(bean, 0, -6, 80);
};

const almonds: Drawing = (sketch, color) => {
  const nut = sketch.shape(
    path('M0 -9Q7 -1 5 5Q0 10 -5 5Q-7 -1 0 -9Z', sketch.linear([lighten(color, 0.35), darken(color, 0.12)], 'right')) +
      line('M0 -4V6M-2.6 0V5M2.6 0V5', darken(color, 0.25), 0.9),
  );
  return use(nut, -6, 0, -50) + use(nut, 6, -1, 40) + use(nut, 0, -6, -8);
};

const redFruits: Drawing = (sketch, color) => {
  const fruit = sketch.shape(ellipse(0, 0, 4.2, 2.7, sketch.ball([lighten(color, 0.4), color, darken(color, 0.2)])));
  return use(fruit, -8, 1, 15) + use(fruit, 1, -3, -20) + use(fruit, 9, 1, 30);
};

const cookie: Drawing = (sketch, color) =>
  circle(0, -5, 11, sketch.ball([lighten(color, 0.3), color, darken(color, 0.15)])) +
  ring(5, 6, (x, y) => circle(x, y - 5, 1.6, darken(color, 0.55)));

const shards: Drawing = (_, color) =>
  line('M-12 -1l7 -4M-4 2l8 -1M3 -5l8 3M-6 -7l5 3M7 2l5 -2', color, 3) +
  line('M-11 -2l6 -3M4 -5l6 2', lighten(color, 0.35), 1);

const cubes: Drawing = (sketch, color) => {
  const cube = sketch.shape(box(-5, -5, 10, 10, 3, sketch.linear([lighten(color, 0.55), color], 'diagonal')));
  return use(cube, -7, -2, -12) + use(cube, 6, -3, 18) + use(cube, 0, -9, 5);
};

const pepper: Drawing = (sketch, color) =>
  path(
    'M-5 -13Q8 -14 9 0Q9 12 -3 17Q2 6 -1 0Q-5 -4 -5 -13Z',
    sketch.linear([lighten(color, 0.25), darken(color, 0.12)], 'right'),
  ) + line('M0 -13Q0 -19 5 -21', '#4e9a3f', 3);

const umbrella: Drawing = (sketch, color) =>
  line('M0 0V30', '#c98b4e', 2.2) +
  path(
    'M-20 4Q0 -18 20 4Q14 0 10 4Q5 0 0 4Q-5 0 -10 4Q-14 0 -20 4Z',
    sketch.linear([lighten(color, 0.25), darken(color, 0.08)], 'right'),
  ) +
  path('M0 -8Q-7 -3 -10 4Q-5 0 0 4Q5 0 10 4Q7 -3 0 -8Z', lighten(color, 0.7));

const rootSlices: Drawing = (sketch, color) => {
  const slice = sketch.shape(
    ellipse(0, 0, 8, 5.4, darken(color, 0.18)) + ellipse(-0.4, -0.6, 6.8, 4.2, lighten(color, 0.3)),
  );
  return use(slice, -5, 0, 12) + use(slice, 6, -4, -20);
};

const spiceBranch: Drawing = (sketch, color) => {
  const pod = sketch.shape(ellipse(0, 0, 4, 5.5, sketch.linear([lighten(color, 0.3), darken(color, 0.12)], 'right')));
  return use(pod, -6, -2, -30) + use(pod, 4, -5, 20) + use(pod, 0, 3, 80);
};

const spot = (where: Spot, draw: Drawing) => ({ where, draw });

/** What can decorate a drink; each is drawn in the colour of the ingredient it stands for. */
export const GARNISHES = {
  citrusWheel: spot('rim', citrusWheel),
  roundSlice: spot('rim', roundSlice),
  appleSlice: spot('rim', appleSlice),
  pearSlice: spot('rim', pearSlice),
  stoneSlice: spot('rim', stoneSlice),
  peel: spot('rim', peel),
  kiwiSlice: spot('rim', kiwiSlice),
  dragonSlice: spot('rim', dragonSlice),
  melonWedge: spot('rim', melonWedge),
  pineappleWedge: spot('rim', pineappleWedge),
  strawberry: spot('rim', strawberry),
  pepper: spot('rim', pepper),
  cherry: spot('top', cherry),
  berries: spot('top', berries),
  bramble: spot('top', bramble),
  ball: spot('top', ball),
  leaves: spot('top', leaves),
  flower: spot('top', flower),
  daisy: spot('top', daisy),
  blossoms: spot('top', blossoms),
  rose: spot('top', rose),
  star: spot('top', star),
  beans: spot('top', beans),
  almonds: spot('top', almonds),
  redFruits: spot('top', redFruits),
  cookie: spot('top', cookie),
  shards: spot('top', shards),
  cubes: spot('top', cubes),
  rootSlices: spot('top', rootSlices),
  spiceBranch: spot('top', spiceBranch),
  olives: spot('top', olives),
  flame: spot('top', flame),
  smoke: spot('top', smoke),
  bladeLeaf: spot('stick', bladeLeaf),
  needles: spot('stick', needles),
  barkStick: spot('stick', barkStick),
  greenStick: spot('stick', greenStick),
  umbrella: spot('stick', umbrella),
  barrel: spot('beside', barrel),
  butter: spot('beside', butter),
  dumplings: spot('beside', dumplings),
  grainEar: spot('beside', grainEar),
  hopCone: spot('beside', hopCone),
  peanuts: spot('beside', peanuts),
  teapot: spot('beside', teapot),
  woodChips: spot('beside', woodChips),
  woodCup: spot('beside', woodCup),
} satisfies Record<string, { where: Spot; draw: Drawing }>;

export type GarnishName = keyof typeof GARNISHES;

export interface Garnish {
  kind: GarnishName;
  color: Color;
}

/** Drawn around its middle, to lie on the counter or on a label. */
export function aroundMiddle(sketch: Sketch, { kind, color }: Garnish): string {
  const { where, draw } = GARNISHES[kind];
  return place(draw(sketch, color), 0, { rim: 0, top: 7, stick: 2, beside: 0 }[where], where === 'stick' ? 0.5 : 1);
}
