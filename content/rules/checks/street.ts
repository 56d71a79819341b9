import { groupBy } from '../../generator/groupBy.ts';
import { type Fail, type GameTables, joins, listOf, sum } from './GameTables.ts';

const DRINKS_AT_A_PARTY = 4;
const PAIRS_PER_SHOP = 4;
/** The badge in the shop shows no more of a pair's name. */
const LONGEST_PAIR_NAME = 4;
/** Shops open in the first half of the game, and their pairs should not keep them waiting for the second. */
const LAST_PAIR_TIER = 8;
/** How many pairs pay how much, in basis points. */
const PAIRS_BY_BONUS: Readonly<Record<number, number>> = { 1500: 12, 2000: 36, 2500: 15, 3000: 1 };
/** The café serves the sweet shop's cocoa beside its mocha. */
const BORROWED_DRINK = 'hot_cocoa';
const ALL_SHOP_LEVELS = 71;

/** Shops, pairs and parties of the street. */
export function checkStreet(tables: GameTables, fail: Fail): void {
  checkIdleCap(tables, fail);
  checkShops(tables, fail);
  checkPairs(tables, fail);
  checkParties(tables, fail);
}

function checkIdleCap({ game_config }: GameTables, fail: Fail): void {
  const setting = (key: string) => game_config.find((row) => row.section === 'food_street' && row.key === key)?.value;
  const [from, step, to] = ['idle_default_cap_hours', 'idle_cap_step_hours', 'idle_max_cap_hours'].map((key) =>
    Number(setting(key)),
  ) as [number, number, number];
  if ((to - from) % step !== 0)
    fail('game_config', 'food_street/idle_max_cap_hours', 'no whole number of steps leads there');
  const anchor = String(setting('banquet_theme_rotation_anchor_date'));
  if (!/^\d{4}-\d{2}-\d{2}$/.test(anchor) || Number.isNaN(Date.parse(anchor))) {
    fail('game_config', 'food_street/banquet_theme_rotation_anchor_date', 'is no day');
  }
}

function checkShops(tables: GameTables, fail: Fail): void {
  const { food_street_shops: shops, food_street_shop_levels: levels, collection_themes: themes } = tables;
  for (const shop of shops) {
    const theme = themes.find((row) => row.theme_id === shop.theme_id);
    const complain = (message: string) => fail('food_street_shops', shop.shop_id, message);
    if (theme?.source_tag_value !== shop.business_tag) complain('sells other drinks than its theme');
    if ((theme?.group_count ?? 0) < shop.max_shop_level) complain('has more levels than its theme has volumes');
  }
  const allLevels = sum(shops.map((shop) => shop.max_shop_level));
  if (allLevels !== ALL_SHOP_LEVELS)
    fail('food_street_shops', '', `${allLevels} levels in all instead of ${ALL_SHOP_LEVELS}`);
  levels.forEach((level, index) => {
    const before = levels[index - 1];
    if (!before) return;
    const falls = (
      ['required_completed_groups', 'project_level_cap', 'signature_slots', 'support_slots'] as const
    ).some((column) => level[column] < before[column]);
    if (falls || level.major_upgrade_cost <= before.major_upgrade_cost) {
      fail('food_street_shop_levels', level.shop_level, 'gives less or costs less than the level before');
    }
  });
}

function checkPairs(tables: GameTables, fail: Fail): void {
  const { food_street_synergies: pairs, food_street_shops: shops, collection_entries: entries } = tables;
  const placeOf = new Map(entries.map((entry) => [entry.dish_id, entry]));
  for (const pair of pairs) {
    const theme = shops.find((shop) => shop.shop_id === pair.shop_id)?.theme_id;
    const dishes = [pair.dish_a_id, pair.dish_b_id];
    const complain = (message: string) => fail('food_street_synergies', pair.synergy_id, message);
    if ([...pair.synergy_name].length > LONGEST_PAIR_NAME) {
      complain(`the badge shows ${LONGEST_PAIR_NAME} characters of ${pair.synergy_name}`);
    }
    if (dishes[0] === dishes[1]) complain('is one drink, not two');
    const own = dishes.filter((dish) => placeOf.get(dish)?.theme_id === theme);
    if (own.length === 0) complain("neither drink is the shop's own");
    else if (own.length < 2 && !dishes.includes(BORROWED_DRINK)) complain('one drink belongs to another shop');
    if (own.some((dish) => placeOf.get(dish)!.element_tier > LAST_PAIR_TIER)) complain('is too late for a new shop');
  }
  for (const shop of shops) {
    if (pairs.filter((pair) => pair.shop_id === shop.shop_id).length !== PAIRS_PER_SHOP) {
      fail('food_street_synergies', shop.shop_id, `has ${PAIRS_PER_SHOP} pairs`);
    }
  }
  for (const [bonus, count] of Object.entries(PAIRS_BY_BONUS)) {
    const found = pairs.filter((pair) => pair.bonus_bp === Number(bonus)).length;
    if (found !== count) fail('food_street_synergies', '', `${found} pairs pay ${bonus}, ${count} are right`);
  }
}

function checkParties(tables: GameTables, fail: Fail): void {
  const {
    food_street_banquet_dimensions: wishes,
    food_street_banquet_categories: tabs,
    dish_context_tags: dishes,
  } = tables;
  for (const { template_id: party } of tables.food_street_banquet_templates) {
    const own = wishes.filter((wish) => wish.template_id === party);
    const weight = sum(own.map((wish) => wish.weight_bp));
    const counts = own.filter((wish) => wish.score_type === 'distinct_count').length;
    const complain = (message: string) => fail('food_street_banquet_templates', party, message);
    if (own.length < 3 || own.length > 4) complain(`${own.length} wishes, there is no party without 3 or 4`);
    if (weight !== 10000) complain(`the weights add up to ${weight}`);
    if (counts > 1) complain('counts different tags twice');
    const labels = tabs.filter((tab) => tab.template_id === party).map((tab) => tab.category_short_name);
    if (new Set(labels).size < labels.length) complain('two tabs have the same short name');
    if (!canPlease(own, dishes)) complain('no four drinks meet every wish');
  }
  for (const wish of wishes) {
    const { dimension_id: id, score_type: type, accepted_values: accepted, display_hint: hint } = wish;
    const isMatch = type === 'match_count';
    const complain = (message: string) => fail('food_street_banquet_dimensions', id, message);
    if (isMatch !== (accepted !== '')) complain('accepted tags belong to match_count alone');
    if (hint.includes('不同') === isMatch) complain('the hint shows the wrong unit');
    if (tabs.some((tab) => tab.source_dimension_id === id) !== isMatch) complain('drinks with a wanted tag have a tab');
    const fitting = dishes.filter((dish) => fits(dish, wish)).length;
    if (isMatch && fitting < wish.target_count) complain(`${fitting} drinks fit, ${wish.target_count} are wanted`);
  }
  const ratings = tables.food_street_banquet_ratings.map((rating) => [rating.min_score, rating.max_score] as const);
  if (!joins(ratings, 0, 100)) fail('food_street_banquet_ratings', '', 'the scores do not join from 0 to 100');
}

type Wish = GameTables['food_street_banquet_dimensions'][number];
type Dish = GameTables['dish_context_tags'][number];

function tagOf(dish: Dish, wish: Wish): string {
  return String(dish[wish.source_field as keyof Dish] ?? '');
}

/** Whether a drink has one of the tags that a party asks for. */
export function fits(dish: Dish, wish: Wish): boolean {
  return listOf(wish.accepted_values).includes(tagOf(dish, wish));
}

/** Looks for four drinks that meet every wish; drinks that count alike stand for each other. */
export function canPlease(wishes: readonly Wish[], dishes: readonly Dish[]): boolean {
  const signature = (dish: Dish) =>
    wishes.map((wish) => (wish.score_type === 'match_count' ? Number(fits(dish, wish)) : tagOf(dish, wish))).join();
  const kinds = [...groupBy(dishes, signature).values()];
  const reached = (chosen: readonly Dish[], wish: Wish) =>
    wish.score_type === 'match_count'
      ? chosen.filter((dish) => fits(dish, wish)).length
      : new Set(chosen.map((dish) => tagOf(dish, wish))).size;
  const search = (chosen: readonly Dish[], from: number): boolean => {
    const left = DRINKS_AT_A_PARTY - chosen.length;
    if (wishes.some((wish) => reached(chosen, wish) + left < wish.target_count)) return false;
    if (left === 0) return true;
    return kinds.slice(from).some((kind, index) => {
      // No drink is served twice.
      const next = kind.find((dish) => !chosen.includes(dish));
      return next !== undefined && search([...chosen, next], from + index);
    });
  };
  return search([], 0);
}
