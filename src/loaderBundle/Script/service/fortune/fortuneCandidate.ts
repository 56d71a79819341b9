import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import { toText, toTrimmedText } from '../../model/records';
import type { AtmospherePeriod } from '../ambience/AtmosphereTimePeriod';
import { discoveredIds, loadedPlayer } from '../shared/barPlayer';
import {
  elementName,
  findDishContext,
  findElement,
  inputsOf,
  isDrink,
  loadedTables,
  recipesMaking,
} from '../shared/barTables';
import { pickBySeed } from '../shared/hashString';

/** What everybody has, for a draw without an account. */
const STARTER_IDS = ['water', 'fire', 'ice', 'black_tea_leaf', 'coffee_bean'];
/** With fewer drinks for the period, a reroll would hardly change anything. */
const SMALLEST_PERIOD_POOL = 2;

/** The dining scenes that suit a period. */
const SCENES: Record<AtmospherePeriod, RegExp> = {
  morning: /morning|daily/i,
  day: /afternoon|summer/i,
  dusk: /warm|dessert/i,
  night: /night|celebration/i,
};

export interface FortuneCandidate {
  element: ElementRow;
  name: string;
  /** The first that makes it. */
  recipe: RecipeRow | undefined;
  inputIds: string[];
  inputNames: string[];
  periodMatch: boolean;
}

/** The drink of the day among those discovered; a claimed one stays whatever the period. */
export function pickFortuneCandidateForDay(
  dayKey: string,
  period: AtmospherePeriod,
  rerollCount: number,
  claimedId = '',
): FortuneCandidate | null {
  const known = new Set(loadedPlayer() ? discoveredIds() : STARTER_IDS);
  const element =
    (known.has(claimedId) ? findElement(claimedId) : undefined) ??
    pickBySeed(choosePool(known, period, rerollCount), `${dayKey}:${period}:fortune:${rerollCount}`);
  if (!element) return null;
  const [recipe] = recipesMaking(element.id);
  const inputIds = inputsOf(recipe);
  return {
    element,
    name: elementName(element.id),
    recipe,
    inputIds,
    inputNames: inputIds.map(elementName),
    periodMatch: suits(element, period),
  };
}

/** The first draw prefers the period, a reroll the drinks of the player's own shops. */
function choosePool(known: ReadonlySet<string>, period: AtmospherePeriod, rerollCount: number): readonly ElementRow[] {
  const elements =
    loadedTables()
      ?.elementConfigRepo.getAll()
      .filter(({ id }) => known.has(id)) ?? [];
  // Hot water and plain tea are on no menu, so no party serves them: they help out where nothing else is known.
  const dishes = elements.filter(({ category }) => category === 'dish');
  const drinks = dishes.length > 0 ? dishes : elements.filter(isDrink);
  const shopDrinks = soldInOpenShops(drinks);
  const forPeriod = (pool: readonly ElementRow[]) => {
    const suiting = pool.filter((drink) => suits(drink, period));
    return suiting.length >= SMALLEST_PERIOD_POOL ? suiting : [];
  };
  const preferred =
    rerollCount === 0 ? [forPeriod(shopDrinks), forPeriod(drinks), shopDrinks] : [shopDrinks, forPeriod(drinks)];
  return [...preferred, drinks].find((pool) => pool.length > 0) ?? elements;
}

function suits({ id }: ElementRow, period: AtmospherePeriod): boolean {
  return SCENES[period].test(toText(findDishContext(id)?.dining_scene_tag));
}

function soldInOpenShops(drinks: readonly ElementRow[]): ElementRow[] {
  const street = loadedTables()?.foodStreetConfigRepo;
  const shops = loadedPlayer()?.foodStreetData.getData().shops;
  if (!street || !shops) return [];
  const openShopIds = street.getShopIds().filter((shopId) => (shops[shopId]?.level ?? 0) > 0);
  const tags = new Set(
    openShopIds.map((shopId) => toTrimmedText(street.getShopById(shopId)?.business_tag)).filter(Boolean),
  );
  return tags.size === 0 ? [] : drinks.filter(({ id }) => tags.has(street.getDishBusinessTag(id)));
}
