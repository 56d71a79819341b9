import type { DrinkLook } from '../drink/DrinkLook.ts';
import type { Garnish, GarnishName } from '../drink/garnish.ts';
import type { Color } from '../svg/color.ts';

type Signature = Partial<DrinkLook>;

const g = (kind: GarnishName, color: Color): Garnish => ({ kind, color });
const LEMON = g('citrusWheel', '#ffd23e');
const LIME = g('citrusWheel', '#8fce3f');
const ORANGE = g('citrusWheel', '#ff962a');
const MINT = g('leaves', '#4fb55c');
const CHERRY = g('cherry', '#c2183a');
const OLIVES = g('olives', '#8fae3c');
const PINEAPPLE = g('pineappleWedge', '#ffc93a');
const CELERY = g('greenStick', '#8fc45a');
const FOAM = { kind: 'froth', color: '#fff6e4' } as const;

/** Short and without ice, in a glass on a stem. */
const up = (vessel: 'martini' | 'coupe' | 'margarita', liquid: Color, ...garnishes: Garnish[]): Signature => ({
  vessel,
  liquid: [liquid],
  head: undefined,
  garnishes,
  beside: undefined,
  straw: undefined,
});
/** Over one large piece of ice. */
const onRock = (liquid: Color, ...garnishes: Garnish[]): Signature => ({
  vessel: 'rocks',
  liquid: [liquid],
  ice: 'block',
  head: undefined,
  garnishes,
  beside: undefined,
  straw: undefined,
});
const long = (liquid: readonly Color[], garnishes: readonly Garnish[], straw?: Color): Signature => ({
  vessel: 'highball',
  liquid,
  ice: 'cubes',
  head: undefined,
  garnishes,
  beside: undefined,
  straw,
});

/** Drinks that everybody knows by sight; the rest of their look follows from the recipe. */
export const SIGNATURES: Readonly<Record<string, Signature>> = {
  milk_tea: {
    vessel: 'toGo',
    steam: false,
    ware: undefined,
    latteArt: undefined,
    straw: '#ff6f9f',
    sleeve: { color: '#fd6897', motif: 'heart' },
  },
  black_coffee: {
    vessel: 'mug',
    beside: g('beans', '#6b3a20'),
    ware: { glaze: '#ffe3c7', pattern: 'dip', accent: '#e5603f' },
  },
  hot_cocoa: {
    vessel: 'mug',
    spoon: false,
    head: { kind: 'cream', color: '#fff7ea', dust: '#8c5230' },
    ware: { glaze: '#ff8fb0', pattern: 'dots', accent: '#ffffff' },
  },
  latte: {
    vessel: 'cup',
    latteArt: 'heart',
    beside: undefined,
    ware: { glaze: '#ffffff', pattern: 'band', accent: '#ff9d7a' },
  },

  zero_lemon_martini: up('martini', '#ffe98a', LEMON),
  zero_blue_island: { vessel: 'hurricane', liquid: ['#8fdcf5', '#3f9ae8'], garnishes: [PINEAPPLE] },
  mojito: { ...long(['#dff4e4', '#a9dfb4'], [MINT, LIME], '#4db36a'), sunk: [{ kind: 'leaf', color: '#4fb55c' }] },
  cuba_libre: long(['#7a3a24', '#3f1c16'], [LIME], '#e5503f'),
  gin_tonic: long(['#f0fbfb', '#cdeef2'], [LIME]),
  screwdriver: long(['#ffbe4a', '#ff9f24'], [ORANGE], '#ff6f9f'),
  tequila_sunrise: long(['#ffc93a', '#ff9a2e', '#e8344a'], [ORANGE, CHERRY], '#ffb12e'),
  old_fashioned: onRock('#c9731f', ORANGE),
  whiskey_sour: { ...onRock('#f0b44a', LEMON), ice: 'cubes', head: FOAM },
  dry_martini: up('martini', '#eef5e6', OLIVES),
  dirty_martini: up('martini', '#d6dca0', OLIVES),
  margarita: { ...up('margarita', '#d3e87c', LIME), crust: '#ffffff' },
  smoked_margarita: { ...up('margarita', '#dcc872', LIME, g('smoke', '#a99bbc')), crust: '#b58a6a' },
  spicy_margarita: { ...up('margarita', '#f08a3c', g('pepper', '#e0341e')), crust: '#e5503f' },
  moscow_mule: {
    vessel: 'copperMug',
    ware: { glaze: '#e08a52', pattern: 'plain', accent: '#ffffff' },
    ice: 'cubes',
    garnishes: [LIME, MINT],
    beside: undefined,
  },
  stubborn_mule: {
    vessel: 'copperMug',
    ware: { glaze: '#c9683a', pattern: 'rings', accent: '#ffd0a0' },
    ice: 'cubes',
    garnishes: [LIME, g('pepper', '#e0341e')],
    beside: undefined,
  },
  lemon_drop: { ...up('martini', '#ffe870', LEMON), crust: '#ffffff' },
  tom_collins: long(['#fdf8d8', '#f2e8a0'], [LEMON, CHERRY]),
  daiquiri: up('coupe', '#eef2c0', LIME),
  white_lady: { ...up('coupe', '#fbf6dc', g('peel', '#ffd23e')), head: FOAM },
  silver_julep: {
    vessel: 'tallCup',
    ware: { glaze: '#cfd6e6', pattern: 'rings', accent: '#ffffff' },
    ice: 'cubes',
    garnishes: [MINT],
    beside: undefined,
    steam: false,
  },
  basque_gin_tonic: {
    vessel: 'balloon',
    liquid: ['#eefafa', '#cfeef0'],
    ice: 'cubes',
    bubbles: true,
    garnishes: [OLIVES],
    beside: LIME,
  },
  toddy: { vessel: 'teaGlass', liquid: ['#f0b04a', '#d98a2e'], garnishes: [LEMON, g('barkStick', '#b5683a')] },
  lychee_martini: up('martini', '#fbe4e6', g('ball', '#f5c4c4')),
  manhattan: up('coupe', '#a83a24', CHERRY),
  negroni: onRock('#d8341e', g('peel', '#ff962a')),
  camp_negroni: onRock('#b5341e', g('peel', '#ff962a'), g('smoke', '#a99bbc')),
  boulevardier: up('coupe', '#b83a1c', g('peel', '#ff962a')),
  yankee_soda: long(['#f06a4a', '#d8342a'], [ORANGE]),
  lagoon_spritz: {
    vessel: 'balloon',
    liquid: ['#ff9a3c', '#ff6a24'],
    ice: 'cubes',
    bubbles: true,
    garnishes: [ORANGE, OLIVES],
    beside: undefined,
  },
  black_russian: onRock('#4a2416'),
  white_russian: { ...onRock('#4a2416'), liquid: ['#fff4e0', '#d9b08a', '#5a3020'], ice: 'cubes' },
  coffee_martini: { ...up('martini', '#3f1f14', g('beans', '#5a2f1a')), head: { kind: 'froth', color: '#e0b888' } },
  storm_front: long(['#5a2a18', '#c98b4a', '#e8b45c'], [LIME]),
  mai_tai: {
    vessel: 'rocks',
    liquid: ['#8a3a1a', '#f0a03c'],
    ice: 'crushed',
    garnishes: [LIME, MINT],
    beside: undefined,
  },
  jungle_bird: {
    vessel: 'idolMug',
    ware: { glaze: '#3f9a72', pattern: 'face', accent: '#ffe08a' },
    ice: 'cubes',
    garnishes: [PINEAPPLE],
    beside: undefined,
  },
  zombie: {
    vessel: 'idolMug',
    ware: { glaze: '#b5683a', pattern: 'face', accent: '#ffd68a' },
    ice: 'cubes',
    garnishes: [g('umbrella', '#ff6f9f'), CHERRY],
    beside: undefined,
  },
  scorpion_bowl: {
    vessel: 'bowl',
    liquid: ['#ffb44a'],
    ware: { glaze: '#3f8a9a', pattern: 'wave', accent: '#ffe08a' },
    ice: 'cubes',
    steam: false,
    spoon: false,
    garnishes: [g('flame', '#ffa42e'), ORANGE],
    beside: undefined,
  },
  pina_colada: {
    vessel: 'hurricane',
    liquid: ['#fffbe8', '#ffeeb0'],
    ice: undefined,
    head: FOAM,
    garnishes: [PINEAPPLE, CHERRY],
    beside: undefined,
    straw: '#ff6f9f',
  },
  cosmopolitan: up('martini', '#f0567a', g('peel', '#8fce3f')),
  stained_window: up('coupe', '#f0567a', g('shards', '#8fb0f5')),
  clover_club: { ...up('coupe', '#f58aa0', g('bramble', '#e8416a')), head: { kind: 'froth', color: '#ffeaf0' } },
  pink_lady: { ...up('coupe', '#f4688a', CHERRY), head: { kind: 'froth', color: '#ffe4ec' } },
  aviation: up('coupe', '#c4b5ee', CHERRY),
  last_word: up('coupe', '#cbe07a', CHERRY),
  corpse_reviver: up('coupe', '#f2f2c4', g('peel', '#ff962a')),
  sidecar: { ...up('coupe', '#ee9a3c', g('peel', '#ff962a')), crust: '#ffffff' },
  gibson: up('martini', '#f4f8f0', g('olives', '#f0f4e0')),
  bloody_mary: {
    ...long(['#e8402e', '#c42a24'], [CELERY, LEMON]),
    bubbles: false,
    crust: '#c9d8a0',
  },
  bloody_maria: { ...long(['#e8342e', '#b0241e'], [g('pepper', '#e0341e'), CELERY]), vessel: 'jar', bubbles: false },
  loaded_mary: { ...long(['#d83a2a', '#b5281e'], [CELERY, OLIVES, LEMON]), vessel: 'hurricane', bubbles: false },
  caipirinha: { ...onRock('#dcefa0', LIME), ice: 'crushed', sunk: [{ kind: 'cube', color: '#8fce3f' }] },
  pisco_sour: { ...up('coupe', '#f2e8b0'), head: { kind: 'froth', color: '#fffaf0', dust: '#a85a34' } },
  godfather: onRock('#b5621e', g('peel', '#ff962a')),
  rusty_nail: onRock('#d98a24', LEMON),
  green_fairy: {
    vessel: 'dessertWine',
    liquid: ['#dff5a8', '#a5dc5a'],
    garnishes: [g('cubes', '#ffffff')],
    beside: undefined,
  },
  grasshopper: { ...up('coupe', '#a9e0b0', MINT), head: undefined },
  alexander: { ...up('coupe', '#d9b08a'), head: { kind: 'froth', color: '#f5e4cc', dust: '#8c5230' } },
  blue_blazer: {
    vessel: 'snifter',
    liquid: ['#6aa0f0', '#e89a3c'],
    garnishes: [g('flame', '#7fb0ff')],
    beside: undefined,
    steam: false,
  },
  fire_ring_coffee: {
    vessel: 'teaGlass',
    liquid: ['#4a2416', '#2f1710'],
    garnishes: [g('flame', '#ffa42e')],
    beside: ORANGE,
  },
  blue_hour: {
    vessel: 'flute',
    liquid: ['#a9b8f5', '#7a6ad8'],
    garnishes: [g('flower', '#9a6ae0')],
    beside: undefined,
  },
  teacup_secret: {
    vessel: 'cup',
    ware: { glaze: '#ffffff', pattern: 'blossom', accent: '#ee5a7a' },
    garnishes: [],
    steam: false,
    beside: LEMON,
  },

  stout: { vessel: 'pint', liquid: ['#3a1a12', '#1f0e0c'], head: { kind: 'beer', color: '#f2dcb4' } },
  wheat_beer: { vessel: 'weizen', liquid: ['#ffd870', '#f5b43c'], head: { kind: 'beer', color: '#fffaf0' } },

  red_wine: { vessel: 'wine', liquid: ['#8c1a3a'] },
  rose_wine: { vessel: 'whiteWine', liquid: ['#ffb0b4', '#f5808e'] },
  sparkling_wine: { vessel: 'flute', liquid: ['#fbeeb4', '#f2d878'], garnishes: [] },
  sangria: {
    vessel: 'balloon',
    liquid: ['#c42a4a', '#8c1a3a'],
    ice: 'cubes',
    garnishes: [ORANGE],
    sunk: [
      { kind: 'cube', color: '#ffb04a' },
      { kind: 'cube', color: '#f2566b' },
    ],
    beside: undefined,
  },
  mulled_wine: { vessel: 'teaGlass', garnishes: [ORANGE, g('star', '#8a4a26')] },
  mimosa: { vessel: 'flute', liquid: ['#ffd25a', '#ffab2e'], garnishes: [ORANGE], beside: undefined },

  cold_sake: {
    vessel: 'sakeCup',
    ice: undefined,
    ware: { glaze: '#ffffff', pattern: 'rings', accent: '#5f8ec9' },
    bottle: { shape: 'flagon', liquid: '#6f9fd8', label: '#ffffff', cap: '#6f9fd8' },
  },
  warm_sake: {
    vessel: 'sakeCup',
    ware: { glaze: '#e6e0d2', pattern: 'dip', accent: '#8a5a44' },
    bottle: { shape: 'flagon', liquid: '#8a6a54', label: '#e6e0d2', cap: '#8a6a54' },
  },
  soju: {
    vessel: 'shot',
    ice: undefined,
    bottle: { shape: 'slim', liquid: '#3fae6a', label: '#ffffff', cap: '#3f7ab8' },
  },
  makgeolli: {
    vessel: 'bowl',
    ware: { glaze: '#e3b44a', pattern: 'rings', accent: '#b5822a' },
    ice: undefined,
    bottle: undefined,
  },
  huadiao_wine: {
    vessel: 'saucerBowl',
    ware: { glaze: '#6b3a2a', pattern: 'plain', accent: '#e9b35d' },
    ice: undefined,
    bottle: { shape: 'urn', liquid: '#b5713c', label: '#d8324e', cap: '#d8324e' },
  },
  strong_baijiu: {
    vessel: 'saucerBowl',
    ware: { glaze: '#c9855a', pattern: 'plain', accent: '#8a4a30' },
    ice: undefined,
    bottle: { shape: 'flagon', liquid: '#f7f4ee', label: '#d8324e', cap: '#d8324e' },
  },

  green_plum_wine: { vessel: 'jar', sunk: [{ kind: 'pearl', color: '#a5c84c' }] },
  umeshu: { vessel: 'rocks', ice: 'ball', garnishes: [], sunk: [{ kind: 'pearl', color: '#b5b84a' }] },
  whisky_highball: { ...long(['#f5cf7a', '#e0a03c'], [LEMON]), bubbles: true },
};
