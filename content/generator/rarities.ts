import { groupBy } from './groupBy.ts';
import type { SourceRow } from './parseRows.ts';
import { RARITIES, type Rarity } from './World.ts';

/** Dishes of each rarity, common first, in each group of tiers. */
export const DISH_RARITY_QUOTAS: readonly { tiers: readonly [number, number]; counts: readonly number[] }[] = [
  { tiers: [1, 2], counts: [40, 8, 0, 0, 0] },
  { tiers: [3, 4], counts: [130, 80, 26, 4, 0] },
  { tiers: [5, 8], counts: [160, 140, 90, 34, 8] },
  { tiers: [9, 9], counts: [90, 110, 95, 48, 17] },
  { tiers: [10, 10], counts: [70, 105, 105, 58, 22] },
  { tiers: [11, 12], counts: [40, 80, 100, 63, 28] },
];

/** Bought things are as rare as they are dear, made ones as their tier is high. */
export function nonDishRarity(row: Pick<SourceRow, 'kind' | 'price'>, tier: number): Rarity {
  if (row.kind === 'start') return 'common';
  const [value, limits] = row.kind === 'bought' ? [row.price, [150, 300, 420, 540]] : [tier, [4, 8, 10, 12]];
  const index = limits.findIndex((limit) => value <= limit);
  return RARITIES[index === -1 ? 4 : index] as Rarity;
}

export interface DishRank {
  id: string;
  theme: string;
  tier: number;
  /** Price of the dearest thing that goes into it. */
  dearest: number;
  /** Prices of all that goes into it. */
  cost: number;
  /** Named by the row itself: the famous drinks, and with them the pairs of the street's shops. */
  fixed?: Rarity;
}

/**
 * Deals the quotas out so that every theme gets its share of each rarity in each group of tiers; the dishes of the
 * more precious ingredients are the rarer ones, however simply they are made. `dishes` stand in table order.
 */
export function dishRarities(dishes: readonly DishRank[]): Map<string, Rarity> {
  const result = new Map<string, Rarity>();
  for (const { tiers, counts } of DISH_RARITY_QUOTAS) {
    const group = dishes.filter((dish) => dish.tier >= tiers[0] && dish.tier <= tiers[1]);
    const left = scaleQuota(counts, group.length);
    for (const { id, fixed } of group) {
      if (!fixed) continue;
      result.set(id, fixed);
      left[RARITIES.indexOf(fixed)]! -= 1;
    }
    const free = rankWithinThemes(group.filter((dish) => !dish.fixed));
    let rarity = 0;
    for (const id of free) {
      while (rarity < RARITIES.length - 1 && left[rarity]! <= 0) rarity += 1;
      left[rarity]! -= 1;
      result.set(id, RARITIES[rarity]!);
    }
  }
  return result;
}

/** Ids from the plainest to the most special, the themes interleaved evenly. */
function rankWithinThemes(dishes: readonly DishRank[]): string[] {
  const byTheme = groupBy(dishes, (dish) => dish.theme);
  return [...byTheme.values()]
    .flatMap((list) =>
      [...list]
        .sort((a, b) => a.dearest - b.dearest || a.cost - b.cost)
        .map((dish, index) => ({ id: dish.id, place: (index + 0.5) / list.length })),
    )
    .sort((a, b) => a.place - b.place)
    .map((entry) => entry.id);
}

/** The same shares for a group that is not complete yet. */
function scaleQuota(counts: readonly number[], size: number): number[] {
  const total = counts.reduce((sum, count) => sum + count, 0);
  let before = 0;
  let dealt = 0;
  return counts.map((count) => {
    before += count;
    const upTo = Math.round((before / total) * size);
    const share = upTo - dealt;
    dealt = upTo;
    return share;
  });
}
