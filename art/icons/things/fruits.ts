import { type Color, darken, lighten } from '../svg/color.ts';
import { round, type Sketch } from '../svg/Sketch.ts';
import { circle, ellipse, glint, line, path, place, shadow, use } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

type Skin = 'smooth' | 'dots' | 'bumps' | 'net' | 'stripes' | 'spikes' | 'scales' | 'fuzz';
type Inside = 'plain' | 'citrus' | 'pit' | 'seeds' | 'core' | 'specks';

export interface FruitLook {
  skin: Color;
  /** Colour of the cut half that lies before it; left out, a second fruit lies there. */
  flesh?: Color;
  inside?: Inside;
  seed?: Color;
  /** Height to width. */
  tall?: number;
  texture?: Skin;
  top?: 'leaf' | 'stem' | 'calyx' | 'crown' | 'none';
  leaf?: Color;
  /** Thorns that stick out all around. */
  spines?: boolean;
  /** Three small ones instead of one with its half. */
  small?: boolean;
}

const turned = (count: number, draw: (turn: number) => string) =>
  Array.from({ length: count }, (_, i) => draw((360 / count) * i)).join('');

const SKINS: Record<Skin, (color: Color) => string> = {
  smooth: () => '',
  dots: (color) =>
    [
      [-14, -8],
      [4, -18],
      [16, 0],
      [-4, 8],
      [-18, 10],
      [12, 18],
      [-6, 24],
      [20, -14],
    ]
      .map(([x, y]) => circle(x!, y!, 1.7, darken(color, 0.3), "opacity='.6'"))
      .join(''),
  bumps: (color) =>
    [
      [-18, -6],
      [-6, -20],
      [8, -8],
      [20, -16],
      [-8, 4],
      [8, 10],
      [22, 6],
      [-20, 14],
      [-4, 20],
      [14, 24],
    ]
      .map(([x, y]) => circle(x!, y!, 4.4, lighten(color, 0.24), "opacity='.75'"))
      .join(''),
  net: (color) =>
    line(
      'M-26 -12Q0 -26 26 -12M-31 4Q0 -10 31 4M-28 18Q0 6 28 18M-12 -28Q-22 0 -10 29M4 -31Q4 0 5 31M18 -26Q28 0 17 27',
      lighten(color, 0.55),
      1.8,
      "opacity='.8'",
    ),
  stripes: (color) =>
    line(
      'M-14 -27Q-26 0 -12 28M-2 -32Q-6 0 -1 32M12 -29Q16 0 12 29M23 -20Q31 0 22 20',
      darken(color, 0.28),
      3.6,
      "opacity='.7'",
    ),
  spikes: (color) =>
    path(
      [
        [-20, -10],
        [-6, -20],
        [10, -12],
        [22, -2],
        [-12, 2],
        [4, 4],
        [-22, 10],
        [-4, 18],
        [14, 16],
      ]
        .map(([x, y]) => `M${x! - 5} ${y! + 4}L${x} ${y! - 5}L${x! + 5} ${y! + 4}Z`)
        .join(''),
      lighten(color, 0.28),
    ),
  scales: (color) =>
    line(
      [
        [-18, -12],
        [0, -18],
        [16, -12],
        [-10, 0],
        [8, 0],
        [24, 2],
        [-20, 10],
        [0, 14],
        [16, 16],
      ]
        .map(([x, y]) => `M${x! - 8} ${y}Q${x} ${y! + 11} ${x! + 8} ${y}`)
        .join(''),
      darken(color, 0.28),
      2,
      "opacity='.7'",
    ),
  fuzz: (color) => path('M0 -31Q-8 0 0 32', 'none', `stroke='${darken(color, 0.22)}' stroke-width='2.6' opacity='.7'`),
};

const INSIDES: Record<Inside, (flesh: Color, seed: Color) => string> = {
  plain: (flesh) => ellipse(0, 0, 9, 7, lighten(flesh, 0.45), "opacity='.7'"),
  citrus: (flesh) =>
    circle(0, 0, 22.5, lighten(flesh, 0.78)) +
    circle(0, 0, 20, flesh) +
    line(turnedSpokes(9, 3, 20), lighten(flesh, 0.75), 2.2) +
    circle(0, 0, 3, lighten(flesh, 0.78)),
  pit: (_, seed) => ellipse(0, 1, 8, 10, seed) + ellipse(-2.4, -2, 2.2, 3.4, lighten(seed, 0.5), "opacity='.6'"),
  seeds: (flesh, seed) =>
    circle(0, 0, 12, lighten(flesh, 0.35)) +
    turned(9, (turn) => `<ellipse cy='-10' rx='1.9' ry='3.1' fill='${seed}' transform='rotate(${turn})'/>`),
  core: (flesh, seed) =>
    ellipse(0, 0, 9, 13, lighten(flesh, 0.4)) + ellipse(-3.2, 0, 2, 3.8, seed) + ellipse(3.2, 0, 2, 3.8, seed),
  specks: (_, seed) =>
    [
      [-12, -4],
      [-5, -12],
      [5, -8],
      [13, -2],
      [-8, 7],
      [2, 2],
      [9, 9],
      [-1, 14],
      [-15, 4],
    ]
      .map(([x, y]) => circle(x!, y!, 1.7, seed))
      .join(''),
};

function turnedSpokes(count: number, from: number, to: number): string {
  return Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    return `M${round(x * from)} ${round(y * from)}L${round(x * to)} ${round(y * to)}`;
  }).join('');
}

function thorns(count: number, from: number, to: number, tall: number): string {
  const at = (turn: number, reach: number) =>
    `${round(Math.sin(turn) * reach)} ${round(-Math.cos(turn) * reach * tall)}`;
  const step = (2 * Math.PI) / count;
  return `M${Array.from({ length: count }, (_, i) => `${at(i * step, from)}L${at((i + 0.5) * step, to)}`).join('L')}Z`;
}

function top(kind: NonNullable<FruitLook['top']>, leaf: Color, y: number): string {
  switch (kind) {
    case 'none':
      return '';
    case 'stem':
      return line(`M0 ${y + 2}Q1 ${y - 8} 7 ${y - 12}`, '#8a6238', 4);
    case 'leaf':
      return (
        line(`M0 ${y + 3}Q0 ${y - 5} 4 ${y - 9}`, '#8a6238', 3.6) +
        path(`M2 ${y - 2}Q10 ${y - 18} 30 ${y - 12}Q22 ${y + 4} 2 ${y - 2}Z`, leaf) +
        line(`M5 ${y - 3}Q14 ${y - 10} 25 ${y - 10}`, lighten(leaf, 0.4), 1.4)
      );
    case 'calyx':
      return path(
        `M0 ${y + 12}L-7 ${y + 6}L-19 ${y + 9}L-12 ${y}L-15 ${y - 6}L-4 ${y - 3}L1 ${y - 11}L5 ${y - 3}L16 ${y - 6}L12 ${y}L19 ${y + 9}L7 ${y + 6}Z`,
        leaf,
      );
    case 'crown':
      return path(`M-9 ${y + 3}L-10 ${y - 9}L-4 ${y - 4}L0 ${y - 11}L4 ${y - 4}L10 ${y - 9}L9 ${y + 3}Z`, leaf);
  }
}

function whole(sketch: Sketch, look: FruitLook): string {
  const { skin, tall = 1, texture = 'smooth', leaf = '#5cae57' } = look;
  const name = sketch.shape(
    (look.spines ? path(thorns(26, 33, 41, tall), darken(skin, 0.12)) : '') +
      ellipse(0, 0, 34, 34 * tall, sketch.ball([lighten(skin, 0.38), skin, darken(skin, 0.26)])) +
      (texture === 'smooth' ? '' : `<g transform='scale(1 ${round(tall)})'>${SKINS[texture](skin)}</g>`) +
      glint(-13, -15 * tall, 7, 4) +
      top(look.top ?? 'leaf', leaf, -33 * tall),
  );
  return name;
}

/** A fruit with its cut half, or three of a small kind. */
export function fruit(look: FruitLook): Picture {
  return (sketch) => {
    const name = whole(sketch, look);
    const one = (x: number, y: number, size: number, turn = 0) => place(`<use href='#${name}'/>`, x, y, size, turn);
    if (look.small) return shadow(64, 110, 46) + one(42, 74, 0.92, -14) + one(90, 72, 0.86, 18) + one(66, 84, 0.76, 2);
    const { flesh, skin, inside = 'plain', seed = '#5a3220', tall = 1 } = look;
    if (!flesh) return shadow(64, 112, 38) + one(64, 68, Math.min(1.26, 1.36 / Math.max(1, tall)));
    const squeeze = Math.min(1.12, Math.max(0.9, tall));
    const half =
      ellipse(0, 0, 26, 26 * squeeze, darken(skin, 0.06)) +
      ellipse(-0.5, -0.6, 23.4, 23.4 * squeeze, sketch.ball([lighten(flesh, 0.35), flesh])) +
      INSIDES[inside](flesh, seed);
    return shadow(66, 111, 48) + one(50, 62, 1.12 / Math.max(1, tall)) + place(half, 90, 83, 1, 8);
  };
}

export interface BunchLook {
  color: Color;
  leaf?: Color;
  /** Long like wine grapes, wide like table grapes, loose like currants. */
  form?: 'long' | 'wide' | 'loose';
  bead?: number;
  mark?: Emblem;
  /** Dried on the vine until the berries wrinkle. */
  dried?: boolean;
}

const FORMS = {
  long: [
    [-18, 0],
    [0, -4],
    [18, 0],
    [-26, 14],
    [-9, 12],
    [9, 12],
    [26, 14],
    [-17, 27],
    [0, 26],
    [17, 27],
    [-9, 41],
    [9, 41],
    [0, 55],
  ],
  wide: [
    [-28, 2],
    [-10, -3],
    [10, -3],
    [28, 2],
    [-36, 18],
    [-18, 15],
    [0, 14],
    [18, 15],
    [36, 18],
    [-24, 32],
    [-6, 31],
    [12, 31],
    [27, 32],
    [-12, 47],
    [6, 47],
  ],
  loose: [
    [-10, -4],
    [12, 0],
    [-18, 14],
    [4, 14],
    [22, 18],
    [-8, 30],
    [14, 34],
    [0, 48],
    [-14, 46],
  ],
} as const;

/** Fruits that hang together. */
export function bunch({ color, leaf = '#6fae4c', form = 'wide', bead = 10.5, mark, dried }: BunchLook): Picture {
  return (sketch) => {
    const berry = sketch.shape(
      circle(0, 0, bead, sketch.ball([lighten(color, 0.42), color, darken(color, 0.34)])) +
        (dried ? line('M-7 -2Q-2 -7 2 -2T7 -3M-6 5Q0 0 6 4', darken(color, 0.42), 2) : glint(-3.4, -4, 2.6, 1.7)),
    );
    return (
      shadow(64, 112, 28) +
      line('M64 44Q62 22 76 12', '#8a6238', 5) +
      path(
        'M66 30Q74 6 96 12Q116 8 114 26Q108 46 88 42Q74 44 66 30Z',
        sketch.linear([lighten(leaf, 0.3), darken(leaf, 0.14)], 'diagonal'),
      ) +
      line('M70 31Q88 28 106 20M86 28Q90 36 98 38', lighten(leaf, 0.45), 1.6) +
      FORMS[form].map(([x, y]) => use(berry, 60 + x, 46 + y)).join('') +
      (mark ? place(mark(sketch), 98, 92, 1.5) : '')
    );
  };
}

/** Small fruits made of beads, like raspberries. */
export function beaded(color: Color, leaf = '#5cae57', tall = 1): Picture {
  return (sketch) => {
    const bead = sketch.shape(circle(0, 0, 7.4, sketch.ball([lighten(color, 0.42), color, darken(color, 0.26)])));
    const places = [
      [-17, -8],
      [-6, -13],
      [7, -13],
      [18, -8],
      [-22, 3],
      [-10, 0],
      [3, -1],
      [15, 0],
      [23, 3],
      [-17, 14],
      [-4, 12],
      [9, 12],
      [18, 14],
      [-9, 25],
      [4, 25],
      [-3, 31],
    ];
    const berry = sketch.shape(
      ellipse(0, 8, 23, 27, darken(color, 0.25)) +
        places.map(([x, y]) => use(bead, x!, y!)).join('') +
        path('M0 -8L-8 -13L-20 -12L-11 -20L-12 -27L-1 -22L6 -30L8 -21L20 -20L12 -13Z', leaf),
    );
    const one = (x: number, y: number, size: number, turn: number) =>
      `<g transform='translate(${x} ${y})rotate(${turn})scale(${size} ${round(size * tall)})'><use href='#${berry}'/></g>`;
    return shadow(62, 111, 42) + one(88, 54, 0.95, 16) + one(48, 64, 1.24, -8);
  };
}

/** Long berries of many small beads, on their stalks under a leaf. */
export const mulberries: Picture = (sketch) => {
  const berry = (color: Color) => {
    const bead = sketch.shape(circle(0, 0, 6, sketch.ball([lighten(color, 0.45), color, darken(color, 0.3)])));
    const rows = [2, 3, 3, 3, 3, 3, 2].flatMap((count, row) =>
      Array.from({ length: count }, (_, i) => use(bead, (i - (count - 1) / 2) * 10 + (row % 2) * 2, 22 + row * 9)),
    );
    return line('M0 0V20', '#7a9a3c', 3.4) + rows.join('');
  };
  return (
    shadow(62, 112, 38) +
    path('M62 24Q72 0 98 8Q112 12 120 30Q100 48 80 40Q68 36 62 24Z', sketch.linear(['#8fc45a', '#4f8a3c'])) +
    line('M66 24Q90 20 112 29', '#c4e39a', 1.8) +
    place(berry('#8a2450'), 62, 24, 1, -20) +
    place(berry('#40204e'), 60, 22, 1.1, 22)
  );
};

/** Glossy oval berries with small leaves; one is cut and shows its four chambers. */
export const cranberries: Picture = (sketch) => {
  const berry = sketch.shape(
    ellipse(0, 0, 21, 24, sketch.ball(['#ff7080', '#cf1f3c', '#8a1430'])) +
      glint(-8, -8, 5, 3) +
      line('M-3 -18l6 3M3 -19l-5 5', '#5a1424', 2),
  );
  const leaf = sketch.shape(path('M0 0Q-9 -12 0 -24Q9 -12 0 0Z', '#3f8a4c'));
  const chamber = sketch.shape(ellipse(0, -8, 4, 5, '#b5485a'));
  return (
    shadow(64, 111, 50) +
    [-50, 0, 55].map((turn) => use(leaf, 84, 38, turn)).join('') +
    use(berry, 56, 50, -14) +
    use(berry, 92, 62, 26) +
    use(berry, 32, 86, -40) +
    circle(76, 90, 21, '#cf1f3c') +
    circle(76, 90, 17.6, '#ffe4e0') +
    [45, 135, 225, 315].map((turn) => use(chamber, 76, 90, turn)).join('')
  );
};

/** Half a citrus fruit with its cut side up. */
export const citrusHalf =
  (skin: Color, flesh: Color): Picture =>
  (sketch) =>
    shadow(64, 111, 34) +
    path('M10 54A54 56 0 0 0 118 54Z', sketch.ball([lighten(skin, 0.3), skin, darken(skin, 0.24)])) +
    `<g transform='translate(64 54)scale(2.2 1.1)'>${circle(0, 0, 24.5, skin)}${INSIDES.citrus(flesh, flesh)}</g>`;

/** A wedge of a citrus fruit, lying on its peel. */
export const citrusWedge =
  (skin: Color, flesh: Color): Picture =>
  () =>
    path('M12 50A52 52 0 0 0 116 50Z', skin) +
    path('M19 50A45 45 0 0 0 109 50Z', lighten(flesh, 0.75)) +
    path('M24 50A40 40 0 0 0 104 50Z', flesh) +
    line('M64 52V89M64 52L36 78M64 52L92 78', lighten(flesh, 0.75), 3);
