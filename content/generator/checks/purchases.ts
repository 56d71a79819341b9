import type { BuiltWorld } from '../buildWorld.ts';
import { NAMED_IDS } from '../givenIds.ts';
import type { Problem } from '../Problem.ts';
import { purchaseRun } from '../purchaseRun.ts';

const HIGHEST_PRICE = 600;
/** Coins of a player who has just finished the first lesson and its tasks. */
const OPENING_COINS = 340;
const OPENING_RESULTS = ['ice_water', 'warm_water', 'coffee_powder', 'boil', 'shake'];

/** Prices, the purse of a new player, and that everything pays to be bought or made. */
export function checkPurchases({ world, rows }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const fail = (message: string, origin = '') => problems.push({ rule: 'purchases', origin, message });
  const uses = new Map<string, number>();
  for (const { inputs } of world.elements) for (const input of inputs) uses.set(input, (uses.get(input) ?? 0) + 1);

  for (const { id, name, price, category, inputs, origin } of world.elements) {
    const used = uses.get(id) ?? 0;
    if (rows.get(id)?.kind === 'bought') {
      if (price < (id === 'milk' ? 40 : 50) || price > HIGHEST_PRICE) fail(`${name} costs ${price}`, origin);
      if (used < 2) fail(`${name} is bought for ${used} recipes, 2 are the least`, origin);
    } else if (category !== 'dish' && inputs.length > 0 && used < 2) {
      fail(`${name} is made for ${used} recipes, 2 are the least`, origin);
    }
  }
  for (const id of ['milk_tea', 'latte']) {
    if ((uses.get(id) ?? 0) < 10) fail(`${id} goes into ${uses.get(id) ?? 0} recipes, 10 are the least`);
  }

  const { steps, owned } = purchaseRun(world);
  for (const { element, gain } of steps) {
    if (gain === 0) fail(`${element.name} makes nothing new possible when it is bought in turn`, element.origin);
  }
  for (const { id, name, origin } of world.elements) if (!owned.has(id)) fail(`${name} cannot be reached`, origin);

  const missing = NAMED_IDS.filter((id) => !world.byId.has(id));
  if (missing.length > 0) fail(`the game names elements that do not exist: ${missing.join(', ')}`);
  const firstShelf = world.elements.filter((element) => element.price > 0 && element.tier === 1);
  const cost = firstShelf.reduce((sum, element) => sum + (element.id === 'milk' ? 0 : element.price), 0);
  if (cost > OPENING_COINS) fail(`the first shelf costs ${cost}, a new player has ${OPENING_COINS}`);
  if (world.byId.get('milk')?.price !== 40) fail('milk costs 40, the tutorial leaves no more');

  const lesson = new Set(
    world.elements.filter(({ price, inputs }) => price === 0 && inputs.length === 0).map((e) => e.id),
  );
  const canMake = (id: string) => world.byId.get(id)?.inputs.every((input) => lesson.has(input)) ?? false;
  const firstDrink = world.dishes.find((dish) => canMake(dish.id));
  if (firstDrink) fail(`${firstDrink.name} comes before the first lesson's milk tea`, firstDrink.origin);
  for (const id of ['hot_water', 'black_tea', 'milk', 'milk_tea']) lesson.add(id);
  for (const id of OPENING_RESULTS) if (!canMake(id)) fail(`${id} has to be free after the first lesson`);
  return problems;
}
