import { compareText } from '../../common/compareText';
import type { MainSceneElementEntry } from './MainSceneViewData';

export type ExplorationKeys = Pick<
  MainSceneElementEntry,
  | 'id'
  | 'explorationScore'
  | 'availabilityRank'
  | 'nonRecommendExplorationScore'
  | 'nonRecommendAvailabilityRank'
  | 'isDiscovered'
  | 'isPurchasable'
  | 'unlockableRecipeCount'
  | 'discountedPurchasePrice'
  | 'newSort'
  | 'defaultSort'
>;

const TASK_BONUS = 80;
const NEW_BONUS = 20;
const UNUSED_BONUS = 12;
const EXHAUSTED_FACTOR = 0.25;

/** What is left of a score above 0 for an element that is marked as exhausted: never nothing. */
export function weakenExhausted(score: number): number {
  return Math.max(1, Math.floor(score * EXHAUSTED_FACTOR));
}

/** Score of an element that a player may want to try next: how much it is recommended, plus what speaks for it. */
export function resolveElementExplorationScore(
  recommendationScore: number,
  element: { isTaskRelated: boolean; isNew: boolean; isUnused: boolean; isExhausted: boolean },
): number {
  const bonus =
    (element.isTaskRelated ? TASK_BONUS : 0) + (element.isNew ? NEW_BONUS : 0) + (element.isUnused ? UNUSED_BONUS : 0);
  const isWeakened = element.isExhausted && bonus > 0;
  return Math.max(0, Math.floor(recommendationScore)) + (isWeakened ? weakenExhausted(bonus) : bonus);
}

/**
 * The built-in order of the drawer: score, availability, then the newest, then the designers' order. Among equals, the
 * locked elements for sale share the places they hold by the new recipes that a coin buys. In recommend mode the scores
 * for the filled slots count, else those for empty ones.
 */
export function sortForExploration<T extends ExplorationKeys>(entries: readonly T[], isRecommendMode: boolean): T[] {
  const scoreOf = (entry: T) => (isRecommendMode ? entry.explorationScore : entry.nonRecommendExplorationScore);
  const rankOf = (entry: T) => (isRecommendMode ? entry.availabilityRank : entry.nonRecommendAvailabilityRank);
  const compareTiers = (a: T, b: T) => scoreOf(b) - scoreOf(a) || rankOf(a) - rankOf(b);
  const sorted = [...entries].sort(
    (a, b) => compareTiers(a, b) || a.newSort - b.newSort || a.defaultSort - b.defaultSort || compareText(a.id, b.id),
  );
  for (let start = 0, end = 0; start < sorted.length; start = end) {
    while (end < sorted.length && compareTiers(sorted[start]!, sorted[end]!) === 0) end += 1;
    sortForSale(sorted, start, end);
  }
  return sorted;
}

function sortForSale(entries: ExplorationKeys[], start: number, end: number): void {
  const places: number[] = [];
  for (let place = start; place < end; place++) {
    const { isDiscovered, isPurchasable } = entries[place]!;
    if (!isDiscovered && isPurchasable) places.push(place);
  }
  const forSale = places.map((place) => entries[place]!).sort((a, b) => gainPerCoin(b) - gainPerCoin(a));
  for (const [index, place] of places.entries()) entries[place] = forSale[index]!;
}

/** New recipes per million coins; whole, so that rounding of the quotient decides nothing. */
function gainPerCoin({ unlockableRecipeCount, discountedPurchasePrice }: ExplorationKeys): number {
  return Math.round((1e6 * unlockableRecipeCount) / Math.max(1, discountedPurchasePrice));
}
