/*
 * Runs the recommendation scorer on a small set of drinks and compares the exact scores per
 * element. The exploration rules suggest inputs that lead to new results, while the task rules
 * follow the recipes back from a tracked drink. Each test changes a few cells of a base rule,
 * builds a fresh world with it and scores one player state. The recipes form a chain, tea and ice
 * to iced_tea and that with milk to float, on which most expectations rest.
 */
import { expect, test } from 'vitest';
import type { TaskRecommendationRuleRow } from '../../config/ConfigTypes';
import { RecipeGraph } from '../../config/RecipeGraph';
import { FixtureWorld } from '../testing/FixtureWorld';
import { elementRow, type FixtureTables, recipeRow } from '../testing/fixtureTables';
import { readElementTraits } from './ElementTraits';
import { RecommendationScorer } from './RecommendationScorer';
import type { ViewDataState } from './viewDataKey';

/**
 * Base exploration rule for exactly one selected element; a test overrides only the cells it is
 * about.
 */
const explorationRule = (changes: object) => ({
  rule_id: 'rule',
  trigger_state: 'slot_changed',
  input_count: 1,
  candidate_category: 'any',
  candidate_tag: 'recipe_completion',
  recipe_state: 'unlockable',
  weight: 100,
  max_count: 10,
  include_locked_candidates: 1,
  max_result_tier_ahead: 2,
  ...changes,
});
/**
 * Base rule for the tracked task. Its trigger and input count set no limit, so it speaks for empty
 * slots as well as for a selection. Locked elements count only when they can be bought.
 */
const taskRule = (candidate_source: string, changes: Partial<TaskRecommendationRuleRow> = {}) => ({
  rule_id: candidate_source,
  enabled: 1,
  priority: 1,
  context_source: 'tracking_task',
  trigger_state: 'any',
  input_count: -1,
  candidate_source,
  candidate_scope: 'goal',
  path_depth: 3,
  include_locked_purchasable: 1,
  include_intermediate_results: 0,
  include_locked_unpurchasable: 0,
  weight: 100,
  max_count: 10,
  max_result_tier_ahead: 0,
  ...changes,
});

/**
 * Only milk is given a price. The tiers 2, 3 and 4 let a test reach or miss a drink by its
 * distance, and both tasks aim at float but differ in scope.
 */
const tables: FixtureTables = {
  elements: [
    elementRow('tea', '茶', 'ingredient'),
    elementRow('ice', '冰', 'ingredient'),
    elementRow('milk', '牛奶', 'ingredient', { purchase_price: 40 }),
    elementRow('shake', '摇和', 'method'),
    elementRow('iced_tea', '冰茶', 'dish', { tier: 2 }),
    elementRow('milk_tea', '奶茶', 'dish', { tier: 2 }),
    elementRow('shaken_tea', '摇茶', 'dish', { tier: 4 }),
    elementRow('float', '漂浮茶', 'dish', { tier: 3 }),
  ],
  recipes: [
    recipeRow('iced_tea', 'tea', 'ice'),
    recipeRow('milk_tea', 'tea', 'milk'),
    recipeRow('shaken_tea', 'tea', 'shake'),
    recipeRow('float', 'iced_tea', 'milk'),
  ],
  element_ui_meta: [
    { element_id: 'ice', drawer_category: 'ingredient', default_sort: 2, recommend_weight: 10 },
    { element_id: 'milk', drawer_category: 'ingredient', default_sort: 3, recommend_weight: 5 },
  ],
  tasks: [
    { id: 'make_float', task_scope: 'goal', type: 'discover_element', target_id: 'float' },
    { id: 'daily', task_scope: 'daily', type: 'discover_element', target_id: 'float' },
  ],
};

/**
 * The rule tables are laid over the shared ones for each call. Turning the map into a plain object
 * lets a test compare all scores at once, so an unexpected element fails it too.
 */
async function score(rules: FixtureTables, state: ViewDataState) {
  const { config } = await FixtureWorld.create({ tables: { ...tables, ...rules } });
  const graph = new RecipeGraph(config.recipeConfigRepo.getAll());
  const { slotScores } = new RecommendationScorer(config, graph, readElementTraits(config)).score(state);
  return Object.fromEntries(slotScores);
}

test('one selected element is completed to new drinks that are near enough', async () => {
  // tier 2 has been reached by iced tea; the shaken one lies two tiers ahead
  const state = {
    discoveredIds: ['tea', 'ice', 'iced_tea'],
    discoveredRecipeIds: ['ice+tea'],
    selectedInputIds: ['tea', ''],
  };
  // With tier 2 reached, one tier ahead allows up to 3. That admits milk_tea but not shaken_tea,
  // which is tier 4.
  const near = explorationRule({ max_result_tier_ahead: 1 });
  const far = explorationRule({ max_result_tier_ahead: 2 });
  expect(await score({ recommendation_rules: [near] }, state)).toEqual({ milk: 100 + 5 + 15 + 20 });
  // Milk leads shake by 5, its recommend_weight; shake has no row in element_ui_meta. Ice is
  // absent because iced_tea is already made.
  expect(await score({ recommendation_rules: [far] }, state)).toEqual({ milk: 140, shake: 135 });
});

// No made recipes are given, so the frontier comes from the discovered iced_tea, which has a
// recipe, and lies at tier 2.
test('rules add up, and a negative one forbids', async () => {
  const state = { discoveredIds: ['iced_tea', 'tea', 'ice'], selectedInputIds: ['milk'] };
  const two = [explorationRule({}), explorationRule({ candidate_category: 'dish', weight: 50 })];
  // Both rules speak for iced_tea, which collects 135 and 85, while tea is no dish and gets only
  // the first.
  expect(await score({ recommendation_rules: two }, state)).toEqual({ tea: 135, iced_tea: 135 + 85 });
  const noDishes = explorationRule({ candidate_tag: 'finished_food', weight: -50, max_count: 0 });
  // The negative rule removes iced_tea altogether; merely subtracting 50 would have left 170.
  expect(await score({ recommendation_rules: [...two, noDishes] }, state)).toEqual({ tea: 135 });
});

// Tea is selected, so milk and shake are the open completions. Shake has no price and needs the
// explicit permission, while a blank cell still lets milk through.
test.each([
  ['an element without a price only when locked ones are allowed', { include_locked_candidates: 0 }, {}],
  ['elements for sale when nothing is said', { include_locked_candidates: '' }, { milk: 140 }],
  ['one category', { candidate_category: 'method|flavor' }, { shake: 135 }],
])('recommends %s', async (_, changes, expected) => {
  const state = { discoveredIds: ['tea', 'ice', 'iced_tea'], selectedInputIds: ['tea'] };
  expect(await score({ recommendation_rules: [explorationRule(changes)] }, state)).toEqual(expected);
});

test('empty slots start from recipes that the player knows something of', async () => {
  const rule = explorationRule({ trigger_state: 'empty_slots', input_count: 0 });
  const state = { discoveredIds: ['tea', 'ice'], newElementIds: ['ice'], exhaustedElementIds: ['tea'] };
  // The exhausted tea keeps a quarter of its points, 135 / 4 cut to 33. Iced_tea is missing
  // because neither input of float is discovered.
  expect(await score({ recommendation_rules: [rule] }, state)).toEqual({
    tea: Math.floor((100 + 20 + 15) / 4),
    ice: 100 + 10 + 20 + 30 + 15,
    milk: 105,
    shake: 100,
  });
  // With no discoveries at all there is nothing to start from, so recipes with unknown inputs are
  // offered as well.
  expect(Object.keys(await score({ recommendation_rules: [rule] }, {}))).toContain('iced_tea');
});

// Float needs iced_tea and milk, and iced_tea needs tea and ice. Milk has to be bought, tea and
// ice can be mixed now, and iced_tea lies between.
test('the road to a tracked drink shows what to do, what to buy and what lies between', async () => {
  const state = { discoveredIds: ['tea', 'ice'], trackingTaskId: 'make_float' };
  const scoreRule = (source: string, changes = {}) =>
    score({ task_recommendation_rules: [taskRule(source, changes)] }, state);
  expect(await scoreRule('task_path_next_action')).toEqual({ milk: 185, tea: 195, ice: 205 });
  // A depth of 1 stops at the direct inputs of float, so tea and ice are out of reach.
  expect(await scoreRule('task_path_next_action', { path_depth: 1 })).toEqual({ milk: 185 });
  expect(await scoreRule('task_path_missing_purchasable')).toEqual({ milk: 185 });
  // Iced_tea is locked and has no price, so this rule needs the extra permission to show it.
  expect(await scoreRule('task_path_intermediate_result', { include_locked_unpurchasable: 1 })).toEqual({
    iced_tea: 170,
  });
  // The tracked task has the scope goal, so a rule for daily tasks finds nothing.
  expect(await scoreRule('task_path_next_action', { candidate_scope: 'daily' })).toEqual({});
});

test('a full list still keeps what is new to the player', async () => {
  const state = { discoveredIds: ['tea', 'ice'], trackingTaskId: 'make_float' };
  const rules = (changes: object) => ({ task_recommendation_rules: [taskRule('task_path_next_action', changes)] });

  // Only the best one fits, and ice beats tea by 205 to 195.
  expect(await score(rules({ max_count: 1 }), state)).toEqual({ ice: 205 });
  // Being new adds 60 to each and keeps both, although the rule allows one.
  expect(await score(rules({ max_count: 1 }), { ...state, newElementIds: ['tea', 'ice'] })).toEqual({
    ice: 265,
    tea: 255,
  });
});

// With tea selected, ice leads to iced_tea on the road to float. Milk leads to milk_tea, which is
// not on that road, so it is left to the generic rule, whose weight of 1 keeps it at 21.
test('selected elements are completed along the road of the task', async () => {
  const state = { discoveredIds: ['tea', 'ice'], trackingTaskId: 'make_float', selectedInputIds: ['tea'] };
  const rules = [
    taskRule('task_path_recipe_completion'),
    taskRule('generic_recipe_completion', { context_source: 'generic_recipe', weight: 1 }),
  ];
  expect(await score({ task_recommendation_rules: rules }, state)).toMatchObject({ ice: 100 + 10 + 30 + 70, milk: 21 });
});

// A rule speaks only when both its trigger and its input count fit. The same cells are tried on an
// exploration rule and a task rule, which have to agree.
test.each([
  [{ trigger_state: 'slot_changed', input_count: 1 }, true],
  [{ trigger_state: 'empty_slots', input_count: 1 }, false],
  [{ trigger_state: 'slot_changed', input_count: 0 }, false],
  [{ trigger_state: 'slot_changed', input_count: 2 }, false],
])('a rule for %j speaks for one selected element: %s', async (changes, speaks) => {
  const state = { discoveredIds: ['tea', 'ice'], trackingTaskId: 'make_float', selectedInputIds: ['tea'] };
  const exploring = await score({ recommendation_rules: [explorationRule(changes)] }, state);
  const onTheRoad = await score(
    { task_recommendation_rules: [taskRule('task_path_recipe_completion', changes)] },
    state,
  );

  // Only the presence of ice is compared, since the two kinds of rule score it differently.
  expect(['ice' in exploring, 'ice' in onTheRoad]).toEqual([speaks, speaks]);
});

test('a drink that the player came by without mixing it is nothing to explore', async () => {
  const rules = { recommendation_rules: [explorationRule({ recipe_state: 'any' })] };
  // No recipe is recorded as made, yet ice must stay out, because its result iced_tea is already
  // discovered.
  const state = { discoveredIds: ['tea', 'ice', 'iced_tea'], selectedInputIds: ['tea'] };

  expect(Object.keys(await score(rules, state)).sort()).toEqual(['milk', 'shake']);
});

// A finished but unclaimed task silences even the next-action rule with its weight of 100. Once it
// is claimed, the same rules give recommendations again.
test('a task that waits to be claimed recommends nothing', async () => {
  const state = { discoveredIds: ['tea'], trackingTaskId: 'make_float', trackingTaskComplete: true };
  const rules = [taskRule('task_path_next_action'), taskRule('claimable_notice_then_fallback', { weight: 0 })];
  expect(await score({ task_recommendation_rules: rules }, state)).toEqual({});
  expect(await score({ task_recommendation_rules: rules }, { ...state, trackingTaskClaimed: true })).not.toEqual({});
});
