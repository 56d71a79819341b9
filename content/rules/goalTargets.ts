import type { WorldElement } from '../generator/World.ts';
import { foodStreetBanquetDimensions } from './foodStreetParties.ts';
import { meetsWish } from './partyWishes.ts';

/** Goals of one kind divide a list of drinks into `all` equal parts, of which one takes part `index`. */
export interface Share {
  index: number;
  all: number;
}

/** Drinks spread over the goal's share of the `fresh` ones; a share that is too small reaches back into the `older` ones. */
export function themeTargets(
  older: readonly WorldElement[],
  fresh: readonly WorldElement[],
  { index, all }: Share,
  count: number,
): WorldElement[] {
  const drinks = [...older, ...fresh];
  const border = (parts: number) => older.length + Math.round((parts * fresh.length) / all);
  const end = Math.max(border(index + 1), Math.min(count, drinks.length));
  const part = drinks.slice(Math.max(0, Math.min(border(index), end - count)), end);
  if (part.length <= count || count === 1) return part.slice(0, count);
  return Array.from({ length: count }, (_, place) => part[Math.round((place * (part.length - 1)) / (count - 1))]!);
}

/**
 * Drinks of at least two themes out of the goal's share. They fit the party's first wish, but for one where a single
 * theme alone fits it. Drinks that no party asked for yet go first; `used` remembers them.
 */
export function partyTargets(
  partyId: string,
  drinks: readonly WorldElement[],
  { index, all }: Share,
  count: number,
  used: Set<WorldElement>,
): WorldElement[] {
  const [first, ...others] = foodStreetBanquetDimensions.filter((wish) => wish.template_id === partyId);
  const border = (parts: number) => Math.round((parts * drinks.length) / all);
  const share = new Set(drinks.slice(border(index), border(index + 1)));
  const chosen: WorldElement[] = [];
  while (chosen.length < count) {
    const themes = new Set(chosen.map((dish) => dish.theme));
    const needsOtherTheme = themes.size === 1 && chosen.length === count - 1;
    // The gravest first.
    const drawbacks = (dish: WorldElement) => [
      needsOtherTheme && themes.has(dish.theme),
      !meetsWish(dish, first!),
      !share.has(dish),
      used.has(dish),
      themes.has(dish.theme),
      !others.some((wish) => meetsWish(dish, wish)),
    ];
    let best: { dish: WorldElement; cost: number } | undefined;
    for (const dish of drinks) {
      if (chosen.includes(dish)) continue;
      const cost = drawbacks(dish).reduce((sum, drawback) => sum * 2 + Number(drawback), 0);
      if (!best || cost < best.cost) best = { dish, cost };
    }
    if (!best) break;
    chosen.push(best.dish);
    used.add(best.dish);
  }
  return chosen.sort((a, b) => a.sortOrder - b.sortOrder);
}
