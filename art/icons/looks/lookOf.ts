import type { DrinkLook, Head } from '../drink/DrinkLook.ts';
import type { Garnish } from '../drink/garnish.ts';
import { VESSELS, type Vessel, type VesselName } from '../drink/vessels.ts';
import { brightness, type Color, mix } from '../svg/color.ts';
import { type Essences, type IconElement, isCold } from './essence.ts';
import { MOTIFS, SLEEVES, STRAWS, wareOf } from './palettes.ts';
import { pick, share } from './pick.ts';
import { vesselsFor } from './servingRules.ts';

/** Short drinks and wines are drunk without ice and straw. */
const NEAT: ReadonlySet<VesselName> = new Set([
  'martini',
  'coupe',
  'margarita',
  'wine',
  'balloon',
  'bordeaux',
  'whiteWine',
  'flute',
  'snifter',
  'shot',
  'carafe',
  'weizen',
  'pint',
  'tulip',
  'beerMug',
]);
/** Nothing hangs on these; what the drink was made with lies next to them. */
const BARE: ReadonlySet<VesselName> = new Set([
  'balloon',
  'bordeaux',

  'wine',
  'balloon',
  'bordeaux',
  'whiteWine',
  'flute',
  'snifter',
  'shot',
  'sakeCup',
  'saucerBowl',
  'carafe',
]);
/** Small things that keep plain drinks company when nothing in the recipe tells them apart. */
const COMPANY: Readonly<Record<'coffee' | 'bar' | 'other', readonly Garnish[]>> = {
  coffee: [
    { kind: 'cubes', color: '#fffaf4' },
    { kind: 'cookie', color: '#dba060' },
    { kind: 'beans', color: '#6b3a20' },
    { kind: 'cubes', color: '#8a4f30' },
  ],
  bar: [
    { kind: 'cubes', color: '#ffd24a' },
    { kind: 'olives', color: '#8fae3c' },
    { kind: 'beans', color: '#d9a36c' },
    { kind: 'redFruits', color: '#d8324e' },
    { kind: 'rose', color: '#ee5a7a' },
  ],
  other: [
    { kind: 'blossoms', color: '#ffb3cb' },
    { kind: 'cookie', color: '#dba060' },
    { kind: 'daisy', color: '#ffffff' },
    { kind: 'cubes', color: '#fffaf4' },
    { kind: 'beans', color: '#d9a36c' },
  ],
};
const BAR = new Set(['spirits', 'chinese_liquor', 'sake_soju', 'beer', 'wine']);

function companyOf({ tags }: IconElement): readonly Garnish[] {
  const domain = tags?.domain ?? '';
  return COMPANY[domain === 'coffee' ? 'coffee' : BAR.has(domain) ? 'bar' : 'other'];
}
const BEER = new Set(['craft_beer']);
const SALTY = /盐|咸|辣/;

/**
 * Decides how a drink is drawn: vessel by its house and name, colours by its recipe, ice, steam and bubbles by how it is
 * made. What the recipe leaves open is decided by the id; `variant` gives other answers when a neighbour looks the same.
 */
export function lookOf(drink: IconElement, essences: Essences, variant = 0): DrinkLook {
  const chance = (what: string) => `${drink.id} ${what} ${variant || ''}`;
  const essence = essences.of(drink.id);
  const cold = isCold(drink);
  const liquid = essence.colors;
  const face = liquid[0]!;
  const vessel = pick(vesselsFor(drink, cold, face), chance('vessel'));
  const shape: Vessel = VESSELS[vessel];
  const isGlass = shape.material === 'glass';
  const making = drink.tags?.making ?? '';
  const neat = NEAT.has(vessel);
  const head = headOf(drink, essence.head, vessel, cold, liquid, chance('head'));
  const iced = cold && !neat && making !== 'ferment';
  const crushed = iced && isGlass && !head && (making === 'blend' || /沙冰|冰沙|碎冰/.test(drink.name));
  const besides = BARE.has(vessel) || !isGlass || (variant > 3 && !shape.lid);
  const look: DrinkLook = {
    vessel,
    liquid,
    ice: crushed
      ? 'crushed'
      : iced && !(head && head.kind !== 'froth') && (isGlass || share(chance('ice')) < 0.5) && making !== 'blend'
        ? 'cubes'
        : undefined,
    steam: !cold && !shape.lid,
    bubbles: isGlass && (essence.sparkling || BEER.has(drink.family) || vessel === 'flute'),
    head,
    sunk: essence.sunk.slice(0, 2),
    garnishes: besides ? essence.garnishes.slice(1, 2) : essence.garnishes.slice(0, 2),
    beside: besides ? (variant > 1 ? pick(companyOf(drink), chance('company')) : essence.garnishes[0]) : undefined,
  };
  if (shape.lid)
    look.sleeve = {
      color: share(chance('printed')) < 0.25 ? undefined : pick(SLEEVES, chance('sleeve')),
      motif: pick(MOTIFS, chance('motif')),
    };
  if (isGlass && cold && !neat && (shape.lid || (hasStraw(drink, vessel) && share(chance('straw')) < 0.72)))
    look.straw = pick(STRAWS, chance('straw colour'));
  if (vessel === 'gourd') look.straw = '#d9dde6';
  if (isGlass && neat && !shape.lid && drink.family === 'cocktail_bar' && SALTY.test(drink.name + vessel))
    look.crust = '#e8e2f2';
  if (vessel === 'margarita') look.crust = '#e8e2f2';
  if (vessel === 'bowl') look.spoon = true;
  if (!isGlass) {
    const { glazes, accents, patterns } = wareOf(drink.family);
    const glaze = pick(NATURAL[vessel] ?? glazes, chance('glaze'));
    look.ware = {
      glaze,
      accent: readable(pick(accents, chance('accent')), glaze),
      pattern: NATURAL[vessel] ? 'rings' : pick(patterns, chance('pattern')),
    };
    if (!cold && !head && liquid.length === 1 && /拿铁|欧蕾|鲜奶咖啡|白咖啡|馥/.test(drink.name))
      look.latteArt = pick(['heart', 'leaf', 'swirl'] as const, chance('art'));
  }
  return { ...look, ...SIGNATURES[drink.id] };
}

/** Only long drinks with alcohol come with a straw. */
function hasStraw({ family, tags }: IconElement, vessel: VesselName): boolean {
  return !BAR.has(tags?.domain ?? '') || (family !== 'craft_beer' && LONG.has(vessel));
}
const LONG: ReadonlySet<VesselName> = new Set(['highball', 'slim', 'hurricane', 'ribbed']);

/** Drinks that everybody knows by sight. */
const SIGNATURES: Readonly<Record<string, Partial<DrinkLook>>> = {
  milk_tea: {
    vessel: 'toGo',
    steam: false,
    ware: undefined,
    latteArt: undefined,
    straw: '#ff6f9f',
    sleeve: { color: '#fd6897', motif: 'heart' },
  },
  red_wine: { vessel: 'wine' },
  sparkling_wine: { vessel: 'flute', garnishes: [] },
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
};

/** Vessels that keep the colour of what they are made of. */
const NATURAL: Partial<Record<VesselName, readonly Color[]>> = {
  bamboo: ['#a8c66a', '#d0b877', '#7fae72'],
  gourd: ['#b5713c', '#8a4a34', '#dba45c'],
  coconut: ['#8a5a3c', '#7cb25a'],
};

/** A pattern must stand out from its ground. */
function readable(accent: Color, glaze: Color): Color {
  if (Math.abs(brightness(accent) - brightness(glaze)) > 0.14) return accent;
  return mix(accent, brightness(glaze) > 0.6 ? '#4d2d64' : '#ffffff', 0.45);
}

function headOf(
  drink: IconElement,
  own: Head | undefined,
  vessel: VesselName,
  cold: boolean,
  liquid: readonly Color[],
  chance: string,
): Head | undefined {
  const foam = mix(liquid[0]!, '#fffaf0', 0.82);
  if (drink.family === 'craft_beer')
    return { kind: vessel === 'tulip' || vessel === 'goblet' ? 'froth' : 'beer', color: foam };
  const dust = /可可|摩卡|巧克力/.test(drink.name)
    ? '#8c5230'
    : /抹茶/.test(drink.name)
      ? '#6c9431'
      : /肉桂|香料|馥/.test(drink.name)
        ? '#b5683a'
        : undefined;
  if (own) return { ...own, dust: own.dust ?? dust };
  if (/奶昔|星冰|维也纳|康宝蓝/.test(drink.name)) return { kind: 'cream', color: '#fff7ea', dust };
  if (/雪顶|漂浮/.test(drink.name)) return { kind: 'scoop', color: '#fff1cf' };
  if (/热可可|卡布奇诺/.test(drink.name)) return { kind: 'froth', color: '#fff4e4', dust: dust ?? '#8c5230' };
  if (cold && drink.tags?.making === 'shake' && drink.family === 'cocktail_bar' && share(chance) < 0.4)
    return { kind: 'froth', color: foam };
  return undefined;
}
