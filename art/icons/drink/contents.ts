/*
 * Builds SVG markup for what a vessel holds: liquid shading, sunk pieces, bubbles, ice, heads and
 * steam. Repeated pieces are drawn once around the origin, handed to sketch.shape and then placed
 * with use. In a glass they are fitted to a Room, whose y values grow downwards. Positions come
 * from fixed tables and index arithmetic, so the same look gives the same arrangement. Nothing
 * here clips: the caller must clip what lies in the liquid and choose the paint order.
 */
import { brightness, type Color, darken, lighten, mix } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, glint, line, path, place, use } from '../svg/shapes.ts';
import type { Head, Sunk } from './DrinkLook.ts';

/** The space that a drink takes inside its glass. */
export interface Room {
  centre: number;
  top: number;
  bottom: number;
  /** Half widths of the surface and of the ground. */
  surface: number;
  /**
   * Measured low in the glass; scattered pieces multiply their x share by it, which keeps them
   * inside a glass that widens upwards.
   */
  ground: number;
}

/**
 * Pieces sit around the origin because callers turn and move them as a whole. The record is keyed
 * by kind, so a new kind does not compile until it has a drawing here.
 */
const SUNK_SHAPES: Record<Sunk['kind'], (sketch: Sketch, color: Color) => string> = {
  pearl: (sketch, color) =>
    circle(0, 0, 4.6, sketch.ball([lighten(color, 0.4), color, darken(color, 0.4)])) + glint(-1.5, -1.7, 1.3, 0.8),
  cube: (sketch, color) =>
    box(-4.4, -4.4, 8.8, 8.8, 2.6, sketch.linear([lighten(color, 0.5), color], 'diagonal'), "opacity='.92'"),
  bean: (sketch, color) => ellipse(0, 0, 4.8, 3.2, sketch.ball([lighten(color, 0.35), color, darken(color, 0.2)])),
  seed: (_, color) => ellipse(0, 0, 1.7, 1.3, color),
  leaf: (_, color) => path('M-7 1Q0 -5 7 -1Q1 4 -7 1Z', color),
  dumpling: (sketch, color) =>
    circle(0, 0, 9.6, sketch.ball([lighten(color, 0.7), color, mix(color, '#b9854e', 0.34)])) + glint(-3, -4, 2.6, 1.6),
  egg: (_, color) =>
    path('M-15 1Q-11 -7 -4 -3Q2 -8 7 -3Q14 -5 15 1Q9 6 3 2Q-3 8 -8 3Q-13 6 -15 1Z', '#fffdf4') +
    path('M-6 1Q0 -3 7 0Q2 3 -6 1Z', color),
  frill: (_, color) => path('M-7 2Q-9 -3 -4 -3Q-3 -7 1 -4Q5 -7 6 -2Q10 1 5 3Q2 6 -1 3Q-5 6 -7 2Z', color),
};

/** Rows from the ground up; pearls lie close, seeds are spread through the whole glass. */
export function sunkInGlass(sketch: Sketch, { kind, color }: Sunk, room: Room, layer: number): string {
  const shape = sketch.shape(SUNK_SHAPES[kind](sketch, color));
  const { centre, bottom, top, ground } = room;
  const height = bottom - top;
  if (kind === 'seed') {
    // Here y counts down from the surface: with a height of 60, the share 0.12 lies 14.8 below the
    // top and 0.98 lies 56 below, which leaves 4 above the floor.
    return SCATTER.map(([x, y]) => use(shape, centre + x * ground * 0.9, top + 9 + (height - 12) * y, x * 90)).join('');
  }
  // These count y up from the floor instead, so a larger share lies higher.
  if (kind === 'leaf' || kind === 'frill') {
    return SCATTER.slice(0, 5)
      .map(([x, y]) => use(shape, centre + x * ground * 0.75, bottom - 4 - height * 0.4 * y, x * 80))
      .join('');
  }
  // The share is flipped by 1 - y: 0.95 puts a cube almost on the floor, 0.35 lifts it by about a
  // third of the height.
  if (kind === 'cube') {
    return SCATTER.slice(0, 6)
      .map(([x, y], i) => use(shape, centre + x * ground * 0.95, bottom - 5 - height * 0.55 * (1 - y), i * 34 - 60))
      .join('');
  }
  // The remaining kinds lie in rows. A pearl is 9.2 wide and a bean 9.6, so with these pitches
  // neighbours just overlap.
  const pitch = kind === 'bean' ? 8.4 : 9;
  const rows = [0, 1].map((row) => {
    // A layer takes two rows, so the next sunk thing starts 14.8 higher and does not land on this
    // one.
    const y = bottom - 2.5 - (row + layer * 2) * 7.4;
    const half = ground - 4.5 + (row + layer * 2) * 0.4;
    // Odd rows hold one piece less, which staggers them by half a pitch. With ground 20, row 0 has
    // floor(31 / 9) + 1 = 4 pearls at ±4.5 and ±13.5, and row 1 has 3 at -9, 0 and 9. The minimum
    // of 1 keeps a very narrow glass from getting an empty row.
    const count = Math.max(1, Math.floor((2 * half) / pitch) + 1 - (row % 2));
    return Array.from({ length: count }, (_, i) =>
      use(shape, centre + (i - (count - 1) / 2) * pitch, y, kind === 'pearl' ? 0 : ((i * 47 + row * 31) % 60) - 30),
    ).join('');
  });
  return rows.join('');
}

/** Sunk things as they swim on the surface of a bowl or cup. */
export function sunkOnSurface(
  sketch: Sketch,
  { kind, color }: Sunk,
  x: number,
  y: number,
  half: number,
  layer: number,
): string {
  const shape = sketch.shape(SUNK_SHAPES[kind](sketch, color));
  // Large pieces take plain units for dy, stay upright and ignore the layer. Their table runs from
  // back to front, so nearer ones cover those behind.
  if (kind === 'dumpling' || kind === 'egg')
    return SWIMMING.map(([dx, dy]) => use(shape, x + dx * half, y + dy)).join('');
  // Shares of the half width. The second set falls between the places of the first, so two sunk
  // things stay apart.
  const places =
    layer === 0
      ? [
          [-0.5, 0.1],
          [-0.14, -0.3],
          [0.2, 0.35],
          [0.55, -0.1],
          [-0.25, 0.55],
        ]
      : [
          [0.05, 0],
          [0.4, 0.4],
          [-0.6, -0.2],
        ];
  // The factor 0.17 flattens the spread to the surface seen at a slant: with half 30, a dy of 0.55
  // moves a piece down by only 2.8.
  return places.map(([dx, dy], i) => use(shape, x + dx! * half, y + dy! * half * 0.17, i * 40 - 60)).join('');
}

/** Large things, which come up to the edge of the bowl. */
const SWIMMING = [
  [0.2, -5],
  [-0.28, -4],
  [0.55, 0],
  [-0.6, 1],
  [0, 3],
] as const;

/**
 * Pairs of x as a share of the half width and y as a share of the height. Leaves take the first
 * five and cubes the first six, so the order matters as well as the values.
 */
const SCATTER = [
  [-0.55, 0.9],
  [0.1, 0.8],
  [0.62, 0.95],
  [-0.2, 0.5],
  [0.5, 0.62],
  [-0.7, 0.35],
  [0.25, 0.28],
  [-0.35, 0.12],
  [0.7, 0.2],
  [-0.05, 0.98],
] as const;

export function bubbles({ centre, top, bottom, ground }: Room): string {
  // The radius cycles through 1.2, 1.9 and 2.6.
  return SCATTER.map(([x, y], i) =>
    circle(centre + x * ground * 0.95, top + 7 + (bottom - top - 10) * y, 1.2 + (i % 3) * 0.7, '#fff'),
  ).join('');
}

/** Cubes that float at the surface, with some below it in the drink. */
export function iceCubes(sketch: Sketch, { centre, top, surface, bottom }: Room): { below: string; above: string } {
  // From a surface half width of 22.5 upwards the cubes stay at 18; narrower glasses get smaller
  // ones.
  const size = Math.min(18, surface * 0.8);
  const cube = sketch.shape(
    box(
      -size / 2,
      -size / 2,
      size,
      size,
      size * 0.26,
      sketch.linear(
        [
          ['#ffffff', 0, 0.95],
          ['#c9ecfb', 1, 0.72],
        ],
        'diagonal',
      ),
      "stroke='#8fcbe6' stroke-opacity='.6'",
    ) + line(`M${-size * 0.28} ${-size * 0.05}V${-size * 0.28}H${size * 0.05}`, '#ffffff', size * 0.11),
  );
  // The second sunken cube needs room: at size 18 it is left out unless the drink is deeper than
  // 39.6.
  const deep = bottom - top > size * 2.2;
  // Two strings, because the caller paints the surface between them: the lower cubes belong under
  // it, the upper ones over it.
  return {
    below: `<g opacity='.5'>${use(cube, centre - surface * 0.3, top + size * 1.25, 22)}${deep ? use(cube, centre + surface * 0.32, top + size * 1.75, -12) : ''}</g>`,
    above: use(cube, centre - surface * 0.44, top + 0.5, -14) + use(cube, centre + surface * 0.4, top - 1.5, 16),
  };
}

/** One large clear piece that melts slowly. */
export function largeIce(sketch: Sketch, { centre, top, surface, bottom }: Room, round: boolean): string {
  // The depth limit keeps the piece off the floor: its lowest point is about 1.62 half sizes down,
  // and 1.62 * 0.46 is three quarters of the depth.
  const half = Math.min(surface * 0.62, (bottom - top) * 0.46);
  // The middle lies less than one half size below the surface, so 0.38 of it stands out of the
  // drink.
  const y = top + half * 0.62;
  if (round) {
    return (
      circle(
        centre,
        y,
        half,
        sketch.ball([
          ['#ffffff', 0, 0.95],
          ['#d8f2fc', 0.6, 0.72],
          ['#a5d8ee', 1, 0.8],
        ]),
      ) + glint(centre - half * 0.4, y - half * 0.45, half * 0.26, half * 0.14)
    );
  }
  const side = sketch.linear(
    [
      ['#ffffff', 0, 0.85],
      ['#c9ecfb', 1, 0.5],
    ],
    'diagonal',
  );
  return place(
    box(
      -half,
      -half,
      half * 2,
      half * 2,
      half * 0.22,
      side,
      "stroke='#ffffff' stroke-opacity='.8' stroke-width='1.6'",
    ) + line(`M${-half * 0.6} ${half * 0.1}V${-half * 0.6}H${half * 0.1}`, '#ffffff', half * 0.14),
    centre,
    y,
    1,
    -9,
  );
}

/** Splinters on a heap of ice: x as a share of its half width, y over the drink, and turn. */
const ICE_CHIPS = [
  [-0.66, -3, 10],
  [-0.3, -12, 50],
  [0.14, -20, -20],
  [0.12, -5, 130],
  [0.6, -12, 80],
  [0.66, 0, 20],
  [-0.24, 1, -40],
] as const;

export function crushedIce(sketch: Sketch, { centre, top, surface }: Room, color: Color): string {
  const half = surface;
  const chip = sketch.shape(
    path('M-5 3L-4 -4L3 -5L6 1L1 5Z', '#ffffff', "opacity='.9'") + path('M-5 3L0 0L6 1L1 5Z', '#bfe2f0'),
  );
  // The outline starts at the left edge, climbs to a peak right of the middle and returns along a
  // sagging curve that follows the front of the surface.
  const heap = `M${centre - half} ${top + 1}Q${centre - half * 0.8} ${top - 17} ${centre - half * 0.45} ${top - 18}Q${centre - half * 0.1} ${top - 33} ${centre + half * 0.3} ${top - 22}Q${centre + half * 0.8} ${top - 20} ${centre + half} ${top + 1}Q${centre} ${top + half * 0.34} ${centre - half} ${top + 1}Z`;
  return (
    path(
      heap.replace(/\d+\.\d+/g, (n) => Number(n).toFixed(1)),
      sketch.linear([lighten(color, 0.66), lighten(color, 0.22)]),
    ) + ICE_CHIPS.map(([x, y, turn]) => use(chip, centre + x * half, top + y, turn)).join('')
  );
}

/** Foam, cream and ice cream; `half` is the half width where it sits. */
export function drawHead(
  sketch: Sketch,
  { kind, color, dust, sauce }: Head,
  x: number,
  y: number,
  half: number,
  tilt: number,
): string {
  const fill = sketch.linear([lighten(color, 0.6), color, mix(color, '#b9854e', 0.3)]);
  // Sideways values are shares of the half width, vertical ones plain units, so a wider glass
  // stretches a head without making it taller. With x 64, y 40 and half 30, at(-0.5, -6) gives
  // "49.0 34.0".
  const at = (dx: number, dy: number) => `${(x + dx * half).toFixed(1)} ${(y + dy).toFixed(1)}`;
  const lip = (half * tilt).toFixed(1);
  // Closes a head from its right side back to the left, bulging downwards like the front of the
  // surface; the path must already be at the same height on the right.
  const arc = (from: number) => `A${half.toFixed(1)} ${lip} 0 0 1 ${at(-1, from)}`;
  let drawn = '';
  switch (kind) {
    case 'froth':
      drawn = path(
        `M${at(-1, 6)}V${(y - 1).toFixed(1)}Q${at(-1, -7)} ${at(-0.5, -6)}Q${at(-0.1, -12)} ${at(0.3, -7)}Q${at(0.9, -10)} ${at(1, -1)}V${(y + 6).toFixed(1)}${arc(6)}Z`,
        fill,
      );
      break;
    case 'beer':
      drawn =
        path(
          `M${at(-1, 10)}V${(y - 4).toFixed(1)}Q${at(-1.12, -12)} ${at(-0.6, -13)}Q${at(-0.3, -22)} ${at(0.1, -15)}Q${at(0.5, -21)} ${at(0.8, -12)}Q${at(1.12, -11)} ${at(1, -3)}V${(y + 10).toFixed(1)}${arc(10)}Z`,
          fill,
        ) +
        path(`M${at(-0.85, 8)}q2 14 5 14t4 -10zM${at(0.3, 9)}q2 11 5 11t4 -12z`, color) +
        circle(x - half * 0.4, y - 2, 2.4, '#fff') +
        circle(x + half * 0.45, y - 5, 1.8, '#fff') +
        circle(x + half * 0.1, y + 4, 1.5, '#fff');
      break;
    case 'cap':
      drawn = path(
        `M${at(-1, 11)}V${(y - 1).toFixed(1)}A${half.toFixed(1)} ${lip} 0 0 1 ${at(1, -1)}V${(y + 9).toFixed(1)}Q${at(0.75, 17)} ${at(0.55, 13)}Q${at(0.3, 9)} ${at(0.1, 14)}Q${at(-0.2, 22)} ${at(-0.45, 14)}Q${at(-0.75, 8)} ${at(-1, 11)}Z`,
        fill,
      );
      break;
    case 'cream': {
      const edge = darken(color, 0.18);
      drawn =
        path(
          `M${at(-0.96, 5)}Q${at(-1.12, -6)} ${at(-0.7, -8)}Q${at(-0.78, -18)} ${at(-0.25, -19)}Q${at(-0.25, -31)} ${at(0.2, -32)}Q${at(0.12, -23)} ${at(0.42, -19)}Q${at(0.85, -17)} ${at(0.72, -8)}Q${at(1.12, -5)} ${at(0.96, 5)}Q${at(0, 5 + half * tilt * 1.4)} ${at(-0.96, 5)}Z`,
          fill,
        ) +
        line(
          `M${at(-0.66, -6)}Q${at(0.05, 0)} ${at(0.7, -9)}M${at(-0.22, -18)}Q${at(0.1, -14)} ${at(0.4, -19)}`,
          edge,
          1.9,
          "opacity='.55'",
        );
      break;
    }
    case 'scoop': {
      // The ball is drawn about 21 to each side, so dividing by 21 turns the wanted half width
      // into a scale: half 30 gives 24 / 21, or 1.14.
      const size = Math.min(28, half * 0.8) / 21;
      const ball = path(
        'M-19 -2C-22 -34 22 -34 19 -2Q25 0 21 6Q16 11 11 6Q6 12 0 7Q-6 12 -11 6Q-16 11 -21 6Q-25 0 -19 -2Z',
        sketch.ball([lighten(color, 0.6), color, mix(color, '#d99a4a', 0.4)]),
        `stroke='${mix(color, '#b9854e', 0.5)}' stroke-width='1.3'`,
      );
      drawn = place(`${ball}${line('M-11 -14Q-7 -21 1 -22', '#ffffff', 3)}`, x, y - 1, size);
    }
  }
  // Raises sauce and dust onto the taller heads; without it they would lie at the foot of the
  // cream or scoop.
  const lift = kind === 'cream' ? 9 : kind === 'scoop' ? 10 : 2;
  if (sauce) {
    const zigzag = [-0.62, -0.36, -0.22, 0.04, 0.18, 0.44, 0.6].map((dx, i) => at(dx, (i % 2 ? -3 : 7) - lift));
    drawn += line(`M${zigzag.join('L')}`, sauce, 2.8, "stroke-linejoin='round'");
  }
  if (!dust) return drawn;
  const specks = [
    [-0.5, 0],
    [-0.15, -4],
    [0.2, 1],
    [0.48, -3],
    [0, 4],
    [-0.34, 4],
    [0.36, 5],
    [0.04, -8],
  ];
  return (
    drawn +
    specks.map(([dx, dy]) => circle(x + dx! * half, y + dy! * (kind === 'cap' ? 0.5 : 1) - lift, 1.35, dust)).join('')
  );
}

/**
 * The y is the lower end of the wisps, which rise 19 from there. Both are stroked twice, the thin
 * tint shifted by 2 over the white.
 */
export function steam(x: number, y: number): string {
  const wisp = (dx: number, dy: number) => `M${x + dx} ${Math.round(y + dy)}c-7 -7 6 -10 0 -19`;
  const both = wisp(-9, 0) + wisp(5, -3);
  return (
    line(both, '#ffffff', 4.6, "opacity='.95'") + line(both, '#cdb8dd', 1.4, "opacity='.5' transform='translate(2)'")
  );
}

/** A liquid's shading: one colour grows darker downwards, several flow into each other. */
export function liquidFill(sketch: Sketch, colors: readonly Color[]): string {
  // The list must hold at least one colour.
  const first = colors[0]!;
  return sketch.linear(colors.length > 1 ? colors : [lighten(first, brightness(first) > 0.8 ? 0.4 : 0.18), first]);
}
