import type { DrinkLook, Head } from '../drink/DrinkLook.ts';
import { GARNISHES, type Garnish } from '../drink/garnish.ts';
import { VESSELS, type Vessel, type VesselName } from '../drink/vessels.ts';
import { brightness, type Color, isPale, mix } from '../svg/color.ts';
import { bottleOf, companyOf } from './company.ts';
import { type Essence, type Essences, type IconElement, isCold, isOfBar } from './essence.ts';
import { namesakeOf, promisesIce } from './named.ts';
import { BADGES, MATS, MOTIFS, SLEEVES, STRAWS, wareFor } from './palettes.ts';
import { pick, share } from './pick.ts';
import { vesselsFor } from './servingRules.ts';
import { SIGNATURES } from './signatures.ts';

/** Short drinks, wines and beers are drunk without ice and straw. */
const NEAT: ReadonlySet<VesselName> = new Set([
  'martini',
  'coupe',
  'margarita',
  'wine',
  'balloon',
  'bordeaux',
  'whiteWine',
  'dessertWine',
  'flute',
  'snifter',
  'shot',
  'carafe',
  'weizen',
  'pint',
  'pilsner',
  'hopGlass',
  'chalice',
  'tulip',
  'beerMug',
]);
/** Nothing hangs on these; what the drink was made with lies next to them. */
const BARE: ReadonlySet<VesselName> = new Set([
  'balloon',
  'bordeaux',
  'wine',
  'whiteWine',
  'dessertWine',
  'snifter',
  'shot',
  'sakeCup',
  'saucerBowl',
  'carafe',
]);
/** Long drinks with alcohol come with a straw, others of a bar don't. */
const LONG: ReadonlySet<VesselName> = new Set(['highball', 'slim', 'hurricane', 'ribbed']);
/** Houses whose cups hold a sip or two. */
const SMALL_CUPS = new Set(['chinese_tavern', 'izakaya']);
/** Houses that show out of which bottle they pour. */
const WITH_BOTTLE = new Set(['wine_bar', 'chinese_tavern', 'izakaya']);

/**
 * Decides how a drink is drawn: vessel by its house and name, colours by its recipe, ice, steam and bubbles by how it is
 * made. What the recipe leaves open is decided by the id; `variant` gives other answers when a neighbour looks the same.
 */
export function lookOf(drink: IconElement, essences: Essences, variant = 0): DrinkLook {
  const chance = (what: string) => `${drink.id} ${what} ${variant || ''}`;
  const happens = (what: string, likely: number) => share(chance(what)) < likely;
  const essence = essences.of(drink.id);
  const cold = isCold(drink);
  const liquid = essence.colors;
  const face = liquid[0]!;
  const signature = SIGNATURES[drink.id];
  const vessel = signature?.vessel ?? pick(vesselsFor(drink, cold, face), chance('vessel'));
  const shape: Vessel = VESSELS[vessel];
  const isGlass = shape.material === 'glass';
  const isBeer = drink.family === 'craft_beer';
  const neat = NEAT.has(vessel) && !(drink.family === 'izakaya' && vessel === 'beerMug');
  const head = headOf(drink, essence.head, vessel, cold, liquid, chance('head'));
  const look: DrinkLook = {
    vessel,
    liquid,
    ice: cold && !neat ? iceIn(drink, isGlass, head, chance('ice')) : undefined,
    steam: !cold && !shape.lid,
    bubbles: isGlass && (essence.sparkling || isBeer || vessel === 'flute'),
    head,
    sunk: essence.sunk.slice(0, 2),
    ...decorations(essence, isBeer || BARE.has(vessel), isGlass),
  };
  if (!look.beside && variant > 1 && (variant > 8 || isOfBar(drink)) && !shape.lid)
    look.beside = pick(companyOf(drink), chance('company'));
  if (shape.lid)
    look.sleeve = {
      color: !liquid.every(isPale) && happens('printed', 0.25) ? undefined : pick(SLEEVES, chance('sleeve')),
      motif: pick(MOTIFS, chance('motif')),
    };
  if (
    isGlass &&
    cold &&
    !neat &&
    (shape.lid || (hasStraw(drink, vessel) && (liquid.every(isPale) || happens('straw', 0.72))))
  )
    look.straw = pick(STRAWS, chance('straw colour'));
  if (vessel === 'gourd') look.straw = '#d9dde6';
  if (drink.family === 'cocktail_bar' && isGlass) look.crust = essence.crust;
  if (vessel === 'bowl') look.spoon = !isOfBar(drink);
  if (WITH_BOTTLE.has(drink.family) && neatOrSmall(vessel, neat) && happens('bottle', variant > 1 ? 0.75 : 0.4))
    look.bottle = bottleOf(drink, face, chance);
  const hasMats = drink.family === 'cocktail_bar' || isBeer || (variant > 1 && !isOfBar(drink) && !shape.lid);
  const isFaint = liquid.every(isPale) && !shape.lid && !look.bottle;
  if (isGlass && (isFaint || (hasMats && happens('coaster', variant > 0 ? 0.8 : 0.25))))
    look.coaster = pick(MATS, chance('coaster colour'));
  if (isBeer && !shape.foot && happens('badge', variant > 0 ? 0.7 : 0.3))
    look.badge = { color: pick(SLEEVES, chance('badge colour')), motif: pick(BADGES, chance('motif')) };
  if (!isGlass) {
    look.ware = wareFor(drink.family, vessel, head?.color ?? face, chance);
    if (!cold && !head && liquid.length === 1 && /拿铁|欧蕾|鲜奶咖啡|白咖啡|馥/.test(drink.name))
      look.latteArt = pick(['heart', 'leaf', 'swirl'] as const, chance('art'));
  }
  return { ...look, ...(look.bottle || signature ? {} : namesakeOf(drink, look, essences.world)), ...signature };
}

const neatOrSmall = (vessel: VesselName, neat: boolean): boolean =>
  neat || vessel === 'sakeCup' || vessel === 'saucerBowl';

/** Puts what a drink is made with onto it, or next to it where nothing can hang. */
function decorations({ garnishes }: Essence, bare: boolean, isGlass: boolean): Pick<DrinkLook, 'garnishes' | 'beside'> {
  const spot = ({ kind }: Garnish) => GARNISHES[kind].where;
  const standing = garnishes.find((garnish) => spot(garnish) === 'beside');
  const burning = ({ kind }: Garnish) => kind === 'flame' || kind === 'smoke';
  const onDrink = garnishes.filter((garnish) => spot(garnish) !== 'beside');
  if (bare) {
    return {
      garnishes: onDrink.filter((garnish) => burning(garnish) || (isGlass && spot(garnish) === 'rim')).slice(0, 1),
      beside: standing ?? onDrink.find((garnish) => spot(garnish) !== 'rim' && !burning(garnish)),
    };
  }
  if (isGlass || standing) return { garnishes: onDrink.slice(0, 2), beside: standing };
  return { garnishes: onDrink.slice(1, 2), beside: onDrink[0] };
}

function iceIn(drink: IconElement, isGlass: boolean, head: Head | undefined, chance: string): DrinkLook['ice'] {
  const making = drink.tags?.making;
  const named = promisesIce(drink);
  if (!named && !isOfBar(drink)) return undefined;
  if (making === 'ferment' || (SMALL_CUPS.has(drink.family) && !isGlass && !named)) return undefined;
  if (drink.family === 'chinese_tavern' && !named) return undefined;
  if (drink.inputs.includes('ice_carving')) return 'ball';
  if (
    isGlass &&
    !head &&
    ((making === 'blend' && !drink.inputs.includes('ice_water')) ||
      drink.inputs.includes('crush_ice') ||
      /沙冰|冰沙|碎冰/.test(drink.name))
  )
    return 'crushed';
  if (!named && (making === 'blend' || (head && head.kind !== 'froth'))) return undefined;
  if (drink.family === 'cocktail_bar' && /古典/.test(drink.name)) return 'block';
  return isGlass || named || share(chance) < 0.5 ? 'cubes' : undefined;
}

const hasStraw = (drink: IconElement, vessel: VesselName): boolean => !isOfBar(drink) || LONG.has(vessel);

const SAUCES: readonly (readonly [RegExp, Color])[] = [
  [/焦糖|太妃|枫糖/, '#c9702a'],
  [/黑糖|黑蜜/, '#5f3018'],
  [/蜂蜜/, '#f5a81e'],
  [/玛奇朵/, '#8c5230'],
];

function headOf(
  drink: IconElement,
  own: Head | undefined,
  vessel: VesselName,
  cold: boolean,
  liquid: readonly Color[],
  chance: string,
): Head | undefined {
  const foam = brightness(liquid[0]!) < 0.25 ? '#f2dcb4' : mix(liquid[0]!, '#fffaf0', 0.82);
  if (drink.family === 'craft_beer') {
    const low = vessel === 'tulip' || vessel === 'goblet' || vessel === 'flute' || /苹果酒/.test(drink.name);
    return { kind: low ? 'froth' : 'beer', color: foam };
  }
  const dust = /可可|摩卡|巧克力/.test(drink.name)
    ? '#8c5230'
    : /抹茶/.test(drink.name)
      ? '#6c9431'
      : /肉桂|香料|馥/.test(drink.name)
        ? '#b5683a'
        : undefined;
  const sauce = SAUCES.find(([words]) => words.test(drink.name))?.[1];
  if (own) return { ...own, dust: own.dust ?? dust, sauce };
  if (/玛奇朵/.test(drink.name)) return { kind: 'froth', color: '#fff4e4', sauce };
  if (/奶昔|星冰|维也纳|康宝蓝/.test(drink.name)) return { kind: 'cream', color: '#fff7ea', dust };
  if (/雪顶|漂浮/.test(drink.name)) return { kind: 'scoop', color: '#fff1cf' };
  if (/热可可|卡布奇诺/.test(drink.name)) return { kind: 'froth', color: '#fff4e4', dust: dust ?? '#8c5230' };
  if (
    cold &&
    drink.family === 'cocktail_bar' &&
    (/酸酒/.test(drink.name) || (drink.tags?.making === 'shake' && share(chance) < 0.25))
  )
    return { kind: 'froth', color: foam };
  return undefined;
}
