import { recipeKey } from '../generator/recipeKey.ts';
import type { WorldElement } from '../generator/World.ts';
import { foodStreetBanquetDimensions } from './foodStreetParties.ts';
import { meetsWish } from './partyWishes.ts';

/** Up to this tier a drink stands in one goal at the most; later there are more places in goals than drinks. */
export const LAST_TIER_OF_ONE_GOAL = 4;
/** How many places further a goal looks before it asks for a drink that another goal has. */
const DETOUR = { theme: 3, party: 40 };
/** A drink beyond a goal's place keeps the player waiting, one before it is made on the way. */
const LATE_WEIGHT = 2;
/** Further than any drink that a party would like. */
const MISFIT = 10_000;

/**
 * Chooses the drinks of goals, one goal after the other. Each goal has its place in a list of drinks that stand in the
 * order in which players come by them, and takes its drinks from around there: so they need the same purchases.
 */
export class GoalTargets {
  private readonly uses = new Map<WorldElement, number>();
  private readonly taken = new Set<string>();

  /** Notes the drinks of a goal, also of one that was written by hand. */
  take(targets: readonly WorldElement[]): readonly WorldElement[] {
    for (const dish of targets) this.uses.set(dish, (this.uses.get(dish) ?? 0) + 1);
    this.taken.add(keyOf(targets));
    return targets;
  }

  forTheme(drinks: readonly WorldElement[], place: number, count: number): readonly WorldElement[] {
    const nearest = drinks
      .map((dish, index) => ({ dish, way: this.wayTo(dish, index - place, DETOUR.theme) }))
      .sort((a, b) => a.way - b.way)
      .map(({ dish }) => dish);
    // A small theme would name the same drinks twice; then the furthest of them gives way.
    const choices = nearest.slice(count - 1).map((last) => [...nearest.slice(0, count - 1), last]);
    return this.take(inTableOrder(choices.find((choice) => !this.taken.has(keyOf(choice))) ?? nearest.slice(0, count)));
  }

  /** Drinks of at least two themes. They fit the party's first wish, but for one where a single theme alone fits it. */
  forParty(partyId: string, drinks: readonly WorldElement[], place: number, count: number): readonly WorldElement[] {
    const [first, ...others] = foodStreetBanquetDimensions.filter(({ template_id }) => template_id === partyId);
    const misfits = drinks.map((dish) =>
      meetsWish(dish, first!) ? 0 : MISFIT + others.filter((wish) => !meetsWish(dish, wish)).length * DETOUR.party,
    );
    const chosen: WorldElement[] = [];
    while (chosen.length < count) {
      // Where the wish is met only far from the goal's place, the other drinks follow the first there.
      const centre = chosen[0] ? drinks.indexOf(chosen[0]) : place;
      const isLastOfOneTheme = chosen.length === count - 1 && chosen.every(({ theme }) => theme === chosen[0]!.theme);
      let best: { dish: WorldElement; way: number } | undefined;
      for (const [index, dish] of drinks.entries()) {
        if (chosen.includes(dish) || (isLastOfOneTheme && dish.theme === chosen[0]!.theme)) continue;
        const way = this.wayTo(dish, index - centre, DETOUR.party) + misfits[index]!;
        if (!best || way < best.way) best = { dish, way };
      }
      if (!best) break;
      chosen.push(best.dish);
    }
    return this.take(inTableOrder(chosen));
  }

  private wayTo(dish: WorldElement, offset: number, detour: number): number {
    const uses = this.uses.get(dish) ?? 0;
    if (uses > 0 && dish.tier <= LAST_TIER_OF_ONE_GOAL) return Number.MAX_SAFE_INTEGER;
    return (offset > 0 ? offset * LATE_WEIGHT : -offset) + uses * detour;
  }
}

function keyOf(drinks: readonly WorldElement[]): string {
  return recipeKey(drinks.map(({ id }) => id));
}

function inTableOrder(drinks: WorldElement[]): WorldElement[] {
  return drinks.sort((a, b) => a.sortOrder - b.sortOrder);
}
