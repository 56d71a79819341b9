import type { ElementRow } from '../../config/ConfigTypes';
import type { RecipeGraph, RecipeNode } from '../../config/RecipeGraph';
import { hashStringSetUnordered } from './viewDataKey';

/**
 * How many new results a player could make at once after buying an element, results made from new results included.
 * Computed for every buyable element together, and only when the discoveries change.
 */
export class PurchaseUnlockGain {
  private readonly buyableIds: readonly string[];
  private cacheKey = '';
  private gains: ReadonlyMap<string, number> = new Map();

  constructor(
    private readonly graph: RecipeGraph,
    elements: readonly ElementRow[],
  ) {
    const buyable = elements.filter((element) => element.purchasable > 0 && element.purchase_price > 0);
    this.buyableIds = buyable.map((element) => element.id);
  }

  /** Only buyable elements that are not discovered are in the map. */
  getGains(discovered: ReadonlySet<string>): ReadonlyMap<string, number> {
    const key = hashStringSetUnordered(discovered);
    if (key !== this.cacheKey) {
      const locked = this.buyableIds.filter((id) => !discovered.has(id));
      this.gains = new Map(locked.map((id) => [id, this.countNewResults(id, discovered)]));
      this.cacheKey = key;
    }
    return this.gains;
  }

  private countNewResults(boughtId: string, discovered: ReadonlySet<string>): number {
    const gained = new Set([boughtId]);
    const owns = (id: string) => discovered.has(id) || gained.has(id);
    const canMake = (recipe: RecipeNode) => !owns(recipe.resultId) && recipe.inputIds.every(owns);
    // the set grows while it is walked, so that new results are tried in their turn
    for (const id of gained) {
      for (const recipe of this.graph.usesOf(id)) if (canMake(recipe)) gained.add(recipe.resultId);
    }
    return gained.size - 1;
  }
}
