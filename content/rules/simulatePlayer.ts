import { type GameTables, startingElementIds } from './checks/GameTables.ts';

/** Drinks that a player owns just before the offer of goals changes; the last milestone is to own all. */
const MILESTONES = [48, 288, 719];
/** What one evening at the bar is good for. */
const MERGES_PER_DAY = 40;
const LESSON_RESULTS = ['hot_water', 'black_tea', 'milk_tea'];
const LAST_DAY = 3650;

export interface Milestone {
  dishes: number;
  day: number;
  merges: number;
  purchases: number;
  /** Coins since the start. */
  earned: number;
  spent: number;
  /** The most days in a row, so far, without the coins for anything useful and with nothing else to make. */
  longestWait: number;
}

/**
 * Plays the game by its tables: finds every recipe at the first attempt, claims tasks, volumes and daily tasks, sees no
 * advert, and buys the cheapest useful element whenever nothing new can be made. Whatever guests, the cat and the street
 * bring comes on top.
 */
export function simulatePlayer(tables: GameTables): { milestones: Milestone[]; longestWait: number } {
  const dishes = new Set(tables.elements.filter((element) => element.category === 'dish').map((element) => element.id));
  const prices = new Map(
    tables.elements.filter((element) => element.purchasable).map((element) => [element.id, element.purchase_price]),
  );
  const recipes = tables.recipes.map((recipe) => ({
    result: recipe.result,
    inputs: [recipe.input_1, recipe.input_2, recipe.input_3, recipe.input_4].filter(Boolean),
  }));
  const owned = new Set(startingElementIds(tables));
  const claims = claimsOf(tables);
  const milestones: Milestone[] = [];
  const ledger = { merges: 0, purchases: 0, earned: 0, spent: 0, longestWait: 0 };
  const daily = tables.tasks.filter((task) => task.task_scope === 'daily');

  const claim = () => {
    for (const [id, { needs, coins }] of claims) {
      if (needs.length === 0 || !needs.every((need) => owned.has(need))) continue;
      ledger.earned += coins;
      claims.delete(id);
    }
  };
  const buy = (id: string) => {
    owned.add(id);
    ledger.purchases += 1;
    ledger.spent += prices.get(id)!;
  };
  const make = (result: string, day: number) => {
    owned.add(result);
    ledger.merges += 1;
    const count = [...owned].filter((id) => dishes.has(id)).length;
    if (dishes.has(result) && [...MILESTONES, dishes.size].includes(count))
      milestones.push({ dishes: count, day, ...ledger });
  };

  const paidBySteps = new Set(tables.tutorial_steps.map((step) => step.reward_ref));
  for (const reward of tables.reward_tables)
    if (paidBySteps.has(reward.reward_id)) ledger.earned += reward.soft_currency;
  buy('milk');
  for (const result of LESSON_RESULTS) make(result, 1);

  let wait = 0;
  for (let day = 1; day <= LAST_DAY && milestones.at(-1)?.dishes !== dishes.size; day += 1) {
    let made = 0;
    let isBroke = false;
    while (made < MERGES_PER_DAY && !isBroke) {
      claim();
      const next = recipes.find(({ result, inputs }) => !owned.has(result) && inputs.every((id) => owned.has(id)));
      const wish = next ? undefined : cheapestUseful(recipes, owned, prices);
      if (next) {
        make(next.result, day);
        made += 1;
      } else if (wish && prices.get(wish)! <= ledger.earned - ledger.spent) {
        buy(wish);
        wait = 0;
      } else {
        isBroke = true;
      }
    }
    if (isBroke) wait += 1;
    ledger.longestWait = Math.max(ledger.longestWait, wait);
    for (const task of daily) {
      // Any merge counts as an attempt, and the drinks of all days count as drinks.
      if (task.type !== 'discover_element_count' || made > 0) ledger.earned += task.reward_soft_currency;
    }
  }
  return { milestones, longestWait: ledger.longestWait };
}

/** What pays once, by its id, and the elements that it takes. */
function claimsOf(tables: GameTables): Map<string, { needs: string[]; coins: number }> {
  const coins = new Map(tables.reward_tables.map((reward) => [reward.reward_id, reward.soft_currency]));
  const claims = new Map<string, { needs: string[]; coins: number }>();
  for (const task of tables.tasks.filter(({ task_scope }) => task_scope !== 'daily')) {
    const needs = (task.target_ids || task.target_id).split('|');
    claims.set(task.id, { needs, coins: task.reward_soft_currency });
  }
  const themesOf = new Map(tables.collection_themes.map((theme) => [theme.theme_id, theme.theme_type]));
  const books = [
    ...tables.collection_groups.map(({ group_id, reward_id }) => ({
      reward_id,
      entries: tables.collection_entries.filter((entry) => entry.group_id === group_id),
    })),
    ...tables.collection_category_rewards.map(({ category_type, reward_id }) => ({
      reward_id,
      entries: tables.collection_entries.filter((entry) => themesOf.get(entry.theme_id) === category_type),
    })),
  ];
  for (const { reward_id, entries } of books) {
    claims.set(reward_id, { needs: entries.map((entry) => entry.dish_id), coins: coins.get(reward_id) ?? 0 });
  }
  return claims;
}

/** The cheapest element for sale that completes a recipe or, where one is not enough, takes the player nearest to one. */
function cheapestUseful(
  recipes: readonly { result: string; inputs: readonly string[] }[],
  owned: ReadonlySet<string>,
  prices: ReadonlyMap<string, number>,
): string | undefined {
  let best: { id: string; missing: number; price: number } | undefined;
  for (const { result, inputs } of recipes) {
    if (owned.has(result)) continue;
    const missing = inputs.filter((id) => !owned.has(id));
    for (const id of missing) {
      const price = prices.get(id);
      if (price === undefined) continue;
      const isBetter =
        !best || missing.length < best.missing || (missing.length === best.missing && price < best.price);
      if (isBetter) best = { id, missing: missing.length, price };
    }
  }
  return best?.id;
}
