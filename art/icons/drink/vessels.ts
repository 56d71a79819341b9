import type { Knot } from './profile.ts';

/** What is drawn beside the round body. */
type Handle = 'ear' | 'small' | 'mug';

export interface Vessel {
  material: 'glass' | 'solid';
  profile: readonly Knot[];
  wall: number;
  /** Thickness of the ground. */
  ground: number;
  /** How full it is poured, 0 to 1. */
  fill: number;
  centre?: number;
  handle?: Handle;
  /** A stem from this height down to a foot of this half width. */
  foot?: { from: number; half: number };
  saucer?: boolean;
  /** Its lid leans against it. */
  cover?: boolean;
  /** Closed with a flat lid through which the straw goes. */
  lid?: boolean;
  thread?: boolean;
  /** Ribs pressed into the glass. */
  ribs?: boolean;
}

const glass = (profile: readonly Knot[], more: Partial<Vessel> = {}): Vessel => ({
  material: 'glass',
  profile,
  wall: 2.6,
  ground: 6,
  fill: 0.84,
  ...more,
});

const solid = (profile: readonly Knot[], more: Partial<Vessel> = {}): Vessel => ({
  material: 'solid',
  profile,
  wall: 3.4,
  ground: 5,
  fill: 1,
  ...more,
});

/** Every shape out of which the bar serves; heights count from the top of a 128 box, feet stand at 112. */
export const VESSELS = {
  highball: glass([
    [20, 26],
    [111, 20.5, 'straight'],
  ]),
  slim: glass([
    [13, 21],
    [111, 18, 'straight'],
  ]),
  ribbed: glass(
    [
      [22, 29],
      [88, 24, 'straight'],
      [111, 19],
    ],
    { ribs: true },
  ),
  rocks: glass(
    [
      [42, 37],
      [110, 31.5, 'straight'],
    ],
    { wall: 3.2, ground: 10, fill: 0.78 },
  ),
  martini: glass(
    [
      [30, 43],
      [68, 2.6, 'straight'],
    ],
    { wall: 2, ground: 2, fill: 0.85, foot: { from: 67, half: 22 } },
  ),
  coupe: glass(
    [
      [34, 38],
      [50, 33],
      [68, 4],
    ],
    { wall: 2, ground: 2, fill: 0.86, foot: { from: 67, half: 22 } },
  ),
  margarita: glass(
    [
      [28, 40],
      [43, 34],
      [54, 19],
      [71, 4],
    ],
    { wall: 2, ground: 2, fill: 0.88, foot: { from: 70, half: 22 } },
  ),
  wine: glass(
    [
      [17, 23],
      [46, 31],
      [77, 5],
    ],
    { wall: 2, ground: 3, fill: 0.6, foot: { from: 75, half: 22 } },
  ),
  whiteWine: glass(
    [
      [17, 19],
      [44, 25],
      [74, 4.5],
    ],
    { wall: 2, ground: 3, fill: 0.66, foot: { from: 72, half: 20 } },
  ),
  flute: glass(
    [
      [10, 15],
      [40, 18.5],
      [80, 4.5],
    ],
    { wall: 1.8, ground: 3, fill: 0.86, foot: { from: 78, half: 18 } },
  ),
  hurricane: glass(
    [
      [15, 27],
      [43, 20],
      [69, 25],
      [96, 7],
    ],
    { wall: 2.2, ground: 4, foot: { from: 95, half: 20 } },
  ),
  goblet: glass(
    [
      [20, 30],
      [56, 27],
      [86, 7],
    ],
    { wall: 2.6, ground: 4, foot: { from: 85, half: 21 } },
  ),
  snifter: glass(
    [
      [28, 20],
      [66, 37],
      [95, 7],
    ],
    { wall: 2, ground: 3, fill: 0.52, foot: { from: 94, half: 22 } },
  ),
  beerMug: glass(
    [
      [28, 30],
      [110, 30, 'straight'],
    ],
    { wall: 4, ground: 9, fill: 0.86, centre: 55, handle: 'mug', ribs: true },
  ),
  /** Tall and narrow, for clear lagers. */
  pilsner: glass(
    [
      [10, 25],
      [60, 20, 'straight'],
      [111, 14, 'straight'],
    ],
    { wall: 2.4, fill: 0.88 },
  ),
  /** A bowl of glass over a ribbed grip. */
  hopGlass: glass(
    [
      [16, 25],
      [52, 28],
      [80, 17],
      [111, 19],
    ],
    { wall: 2.4, fill: 0.9 },
  ),
  chalice: glass(
    [
      [26, 36],
      [52, 35],
      [84, 6],
    ],
    { wall: 2.6, ground: 4, fill: 0.84, foot: { from: 83, half: 24 } },
  ),
  /** For sweet wines, of which one drinks little. */
  dessertWine: glass(
    [
      [36, 17],
      [60, 21],
      [86, 4.5],
    ],
    { wall: 2, ground: 3, fill: 0.72, foot: { from: 84, half: 18 } },
  ),
  weizen: glass(
    [
      [13, 27],
      [48, 25.5],
      [92, 17],
      [111, 21],
    ],
    { fill: 0.86 },
  ),
  pint: glass(
    [
      [18, 29],
      [36, 29.5],
      [111, 21.5, 'straight'],
    ],
    { fill: 0.87 },
  ),
  tulip: glass(
    [
      [20, 26],
      [58, 31],
      [87, 6],
    ],
    { wall: 2, ground: 3, fill: 0.82, foot: { from: 86, half: 21 } },
  ),
  shot: glass(
    [
      [48, 26],
      [110, 18, 'straight'],
    ],
    { wall: 3, ground: 12, fill: 0.86 },
  ),
  jar: glass(
    [
      [24, 23],
      [35, 23, 'straight'],
      [47, 30],
      [102, 30, 'straight'],
      [111, 26],
    ],
    { wall: 2.8, fill: 0.86, thread: true },
  ),
  teaGlass: glass(
    [
      [38, 32],
      [84, 31, 'straight'],
      [110, 21],
    ],
    { wall: 3, centre: 57, handle: 'ear' },
  ),
  toGo: glass(
    [
      [32, 31],
      [112, 22, 'straight'],
    ],
    { wall: 1.8, ground: 3, fill: 0.9, lid: true },
  ),
  toGoTall: glass(
    [
      [24, 27],
      [112, 19.5, 'straight'],
    ],
    { wall: 1.8, ground: 3, fill: 0.92, lid: true },
  ),
  toGoWide: glass(
    [
      [44, 37],
      [112, 28, 'straight'],
    ],
    { wall: 1.8, ground: 3, fill: 0.9, lid: true },
  ),
  balloon: glass(
    [
      [22, 27],
      [52, 36],
      [82, 5],
    ],
    { wall: 2, ground: 3, fill: 0.5, foot: { from: 80, half: 23 } },
  ),
  bordeaux: glass(
    [
      [10, 20],
      [48, 28],
      [82, 5],
    ],
    { wall: 2, ground: 3, fill: 0.58, foot: { from: 80, half: 21 } },
  ),
  carafe: glass(
    [
      [14, 15],
      [34, 11],
      [78, 32],
      [110, 27],
    ],
    { wall: 2, ground: 4, fill: 0.66 },
  ),

  mug: solid(
    [
      [40, 34],
      [90, 33, 'straight'],
      [110, 25],
    ],
    { centre: 56, handle: 'mug' },
  ),
  cup: solid(
    [
      [48, 41],
      [72, 36],
      [100, 15],
    ],
    { centre: 60, handle: 'ear', saucer: true },
  ),
  demitasse: solid(
    [
      [54, 31],
      [82, 28],
      [101, 15],
    ],
    { centre: 60, handle: 'small', saucer: true },
  ),
  handleless: solid([
    [52, 37],
    [84, 33],
    [108, 17],
  ]),
  tallCup: solid([
    [34, 31],
    [96, 29, 'straight'],
    [110, 22],
  ]),
  bowl: solid(
    [
      [50, 50],
      [78, 42],
      [108, 20],
    ],
    { wall: 3 },
  ),
  gaiwan: solid(
    [
      [50, 41],
      [74, 36],
      [101, 16],
    ],
    { saucer: true, cover: true, centre: 58 },
  ),
  saucerBowl: solid(
    [
      [64, 47],
      [86, 36],
      [104, 16],
      [110, 19],
    ],
    { wall: 2.6 },
  ),
  sakeCup: solid([
    [60, 34],
    [84, 31],
    [109, 17],
  ]),
  bamboo: solid(
    [
      [22, 25],
      [111, 25, 'straight'],
    ],
    { wall: 4 },
  ),
  /** Of copper, for spicy long drinks. */
  copperMug: solid(
    [
      [40, 33],
      [104, 30, 'straight'],
      [110, 26],
    ],
    { wall: 2.4, centre: 56, handle: 'mug' },
  ),
  /** Carved like an idol of the southern sea. */
  idolMug: solid(
    [
      [24, 27],
      [64, 31],
      [111, 24],
    ],
    { wall: 4 },
  ),
  gourd: solid(
    [
      [38, 24],
      [56, 28],
      [82, 39],
      [110, 20],
    ],
    { wall: 5 },
  ),
  coconut: solid(
    [
      [44, 30],
      [52, 38, 'straight'],
      [64, 43, 'straight'],
      [78, 44, 'straight'],
      [92, 39, 'straight'],
      [103, 30, 'straight'],
      [110, 20, 'straight'],
    ],
    { wall: 6 },
  ),
} satisfies Record<string, Vessel>;

export type VesselName = keyof typeof VESSELS;
