import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import { RECIPE_SHAPES, shapeOf } from '../recipeShapes.ts';
import { type Category, RECIPE_WATERS, type World, type WorldElement } from '../World.ts';

const HIGHEST_TIER = 12;
const BANDS = [
  [1, 4],
  [5, 8],
  [9, 12],
] as const;
/** From here on every tier has recipes of every size. */
const FIRST_FULL_TIER = 3;
const THINGS: readonly Category[] = ['ingredient', 'seasoning', 'method', 'flavor'];
/** Gifts of the three grades look for something to buy at these prices. */
const GIFT_PRICES = [
  [293, 390],
  [390, 488],
  [488, 585],
] as const;

/** Hints tell players what most recipes of a size look like; with a smaller share they would mislead. */
const USUAL_SHARE = 0.4;

/** What visitors, the wheel, gifts and clues choose from: something of each kind on every stretch of the way. */
export function checkSupply({ world }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const fail = (message: string, origin = '') => problems.push({ rule: 'supply', origin, message });
  const need = (what: string, least: number, fits: (element: WorldElement) => boolean) => {
    const found = world.elements.filter(fits).length;
    if (found < least) fail(`${what}: ${found}, ${least} are needed`);
  };
  const isMade = ({ inputs }: WorldElement) => inputs.length > 0;

  for (const { name, tier, origin } of world.elements) {
    if (tier < 1 || tier > HIGHEST_TIER) fail(`${name} has tier ${tier}, the last is ${HIGHEST_TIER}`, origin);
  }
  for (let tier = 1; tier <= HIGHEST_TIER; tier += 1) {
    need(`tier ${tier}, things to make`, 1, (element) => isMade(element) && element.tier === tier);
    for (const size of tier < FIRST_FULL_TIER ? [] : [2, 3, 4]) {
      need(`tier ${tier}, recipes of ${size}`, 1, ({ inputs, tier: own }) => own === tier && inputs.length === size);
    }
  }
  for (const [from, to] of BANDS) {
    for (const category of THINGS) {
      const inBand = (element: WorldElement) =>
        element.category === category && element.tier >= from && element.tier <= to;
      need(`tiers ${from}-${to}, ${category} to make`, 4, (element) => inBand(element) && isMade(element));
      need(`tiers ${from}-${to}, ${category} to buy`, 4, (element) => inBand(element) && element.price > 0);
    }
  }
  for (const [from, to] of GIFT_PRICES) {
    const isGift = ({ price, tier }: WorldElement) => price >= from && price <= to && tier > 8;
    need(`late elements for ${from} to ${to} coins`, 20, isGift);
  }
  const isTechnique = ({ category, inputs }: WorldElement) =>
    category === 'method' &&
    inputs.some((input) => RECIPE_WATERS.includes(input)) &&
    inputs.some((input) => world.byId.get(input)?.category === 'method');
  need('methods of a tool and water, fire or ice', 20, isTechnique);
  checkPricesRise(world.elements, fail);
  checkUsualRecipes(world, fail);
  return problems;
}

/** Nothing but its price keeps a late element from a new player. */
function checkPricesRise(elements: readonly WorldElement[], fail: (message: string) => void): void {
  let before = 0;
  for (const [from, to] of BANDS) {
    const prices = elements.filter(({ price, tier }) => price > 0 && tier >= from && tier <= to).map((e) => e.price);
    const average = Math.round(prices.reduce((sum, price) => sum + price, 0) / Math.max(1, prices.length));
    if (average <= before) fail(`tiers ${from}-${to} cost ${average} on average, the tiers before them ${before}`);
    before = average;
  }
}

function checkUsualRecipes(world: World, fail: (message: string) => void): void {
  for (const size of [2, 3, 4]) {
    const own = world.dishes.filter(({ inputs }) => inputs.length === size);
    const share = own.filter((dish) => shapeOf(dish, world)).length / Math.max(1, own.length);
    if (share >= USUAL_SHARE) continue;
    const usual = RECIPE_SHAPES.filter((shape) => shape.size === size).map(({ name }) => name);
    fail(
      `${Math.floor(share * 100)} % of the recipes of ${size} look as the hints say, ${100 * USUAL_SHARE} % are needed: ${usual.join(' or ')}`,
    );
  }
}
