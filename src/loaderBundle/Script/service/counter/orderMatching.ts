import type { RecipeRow } from '../../config/ConfigTypes';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { toTrimmedText } from '../../model/records';
import { countDiscoveries, isDiscovered } from '../shared/barPlayer';
import {
  allRecipes,
  elementName,
  findDishContext,
  findElement,
  holdsAlcohol,
  inputsOf,
  recipesMaking,
} from '../shared/barTables';
import type { CounterOrder } from './counterState';
import { isMinor, ORDER_TAG_FIELDS } from './orderWords';

/** A recipe whose inputs the player has; its result may still be undiscovered. */
export interface CraftableRecipe {
  resultId: string;
  inputs: string[];
}

export interface OrderHint {
  dishId: string;
  dishName: string;
  inputs: string[];
  inputNames: string[];
}

export interface CounterOrderHints {
  discoveredHints: OrderHint[];
  /** New drinks that would do, and that the player could make now. */
  undiscoveredCraftableCount: number;
}

/** In the order of the table, one by one, so that a search can stop early. Without any discovery every recipe counts. */
export function* collectCraftableRecipes(recipes = allRecipes()): Generator<CraftableRecipe> {
  const knowsNothing = countDiscoveries() === 0;
  for (const recipe of recipes) {
    const inputs = inputsOf(recipe);
    if (!recipe.result || inputs.length < SMALLEST_RECIPE) continue;
    if (knowsNothing || inputs.every(isDiscovered)) yield { resultId: recipe.result, inputs };
  }
}

/** Who asks, and for what. */
type CounterWish = Pick<CounterOrder, 'guestPersona' | 'criteria' | 'fallbackDishIds'>;

/** Whatever a minor asks for, a drink with alcohol is not it. */
export function evaluateDishAgainstOrder(id: string, order: CounterWish | null): boolean {
  const dishId = id.trim();
  if (!order || !isAskedFor(dishId, order)) return false;
  const element = findElement(dishId);
  return !element || !isMinor(order.guestPersona) || !holdsAlcohol(element);
}

function isAskedFor(dishId: string, { criteria, fallbackDishIds }: CounterWish): boolean {
  if (criteria.length === 0) return fallbackDishIds?.includes(dishId) ?? false;
  const tags = findDishContext(dishId);
  return criteria.every(({ field, value }) =>
    ORDER_TAG_FIELDS.some((column) => column === field && toTrimmedText(tags?.[column]) === value),
  );
}

/** Tried first: the journal's red dot asks about the same order after every change. */
let lastMatchId = '';

export function hasCraftableMatchForOrder(order: CounterOrder): boolean {
  const matchId = findMatch(order, recipesMaking(lastMatchId)) ?? findMatch(order, allRecipes());
  lastMatchId = matchId ?? '';
  return matchId !== null;
}

function findMatch(order: CounterOrder, recipes: RecipeRow[]): string | null {
  for (const { resultId } of collectCraftableRecipes(recipes)) {
    if (evaluateDishAgainstOrder(resultId, order)) return resultId;
  }
  return null;
}

export function findMatchingOrderHints(order: CounterOrder | null, limit = 3): CounterOrderHints {
  const hints = new Map<string, OrderHint>();
  const undiscovered = new Set<string>();
  for (const { resultId: dishId, inputs } of order ? collectCraftableRecipes() : []) {
    if (!evaluateDishAgainstOrder(dishId, order)) continue;
    if (!isDiscovered(dishId)) undiscovered.add(dishId);
    else if (hints.size < limit && !hints.has(dishId)) {
      hints.set(dishId, { dishId, dishName: elementName(dishId), inputs, inputNames: inputs.map(elementName) });
    }
  }
  return { discoveredHints: [...hints.values()], undiscoveredCraftableCount: undiscovered.size };
}
