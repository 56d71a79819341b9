/*
 * Builds config rows from a few arguments, filling the other columns with plain defaults, and
 * assembles from them a small world with a complete tutorial. The tables hang together by id:
 * recipes name elements, tutorial steps name elements, rewards and the step that follows, and a
 * feature unlock names the step that opens it. Renaming an id in one table therefore means
 * renaming it in the others. Element rows also share a running counter, so the order in which they
 * are built shows in the result.
 */
import type {
  ConfigTables,
  DishContextTagsRow,
  ElementCategory,
  ElementRow,
  RecipeRow,
  TableName,
  TutorialStepRow,
} from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';

/** Tables of a small world: only the columns that its rules read need to be there. */
export type FixtureTables = { [K in TableName]?: readonly Partial<ConfigTables[K]>[] };

/**
 * Counts on for as long as the module is loaded and is never reset. The table below takes 1
 * (water) to 11 (iced_tea) while the module loads, and rows built later go on from 12. Rely on the
 * relative order of rows, not on an exact sort_order.
 */
let elementCount = 0;

/**
 * Builds a full element row in which the purchase columns follow from the price. With `{
 * purchase_price: 40 }` the row gets unlock_condition_type "purchase", unlock_condition_value
 * "40", purchasable 1 and the currency "soft_currency"; without a price it cannot be bought and
 * has no unlock condition.
 */
export function elementRow(
  id: string,
  name: string,
  category: ElementCategory,
  columns: Partial<ElementRow> = {},
): ElementRow {
  // Read before the row is built because several columns depend on it. Overriding one of those
  // columns alone does not adjust the others.
  const price = columns.purchase_price ?? 0;
  elementCount += 1;
  // The given columns are spread last, so they win over both the defaults and the values derived
  // from the price. A column passed as undefined wins too and wipes out its default.
  return {
    id,
    name,
    category,
    tier: 1,
    rarity: 'common',
    icon: `icon_${id}`,
    icon_atlas: '',
    sort_order: elementCount,
    quality_color: '#BFBFBF',
    ui_group: category,
    discoverable: 1,
    unlock_text: `解锁了${name}`,
    unlock_condition_type: price > 0 ? 'purchase' : 'none',
    unlock_condition_value: price > 0 ? String(price) : '',
    sfx_id: 'sfx_unlock_basic',
    vfx_id: 'vfx_unlock_basic',
    localization_key: `element.${id}.name`,
    description_key: `element.${id}.desc`,
    dev_note: '',
    purchasable: price > 0 ? 1 : 0,
    purchase_currency_id: price > 0 ? 'soft_currency' : '',
    purchase_price: price,
    purchase_unlock_condition: price > 0 ? 'not_unlocked' : '',
    purchase_design_note: '',
    description_text: `${name}的说明`,
    business_tag: '',
    ...columns,
  };
}

/** `recipeRow('hot_water', 'fire', 'water')` */
export function recipeRow(result: string, ...inputs: readonly string[]): RecipeRow {
  // Columns without an input become empty strings. Pass at most four inputs: a fifth would get no
  // column, yet would still count in recipe_key, hint and input_count.
  const [input_1 = '', input_2 = '', input_3 = '', input_4 = ''] = inputs;
  // The id and the localization key come from the result alone, so two recipes for one result
  // would clash. The key is made by the repo's own function, which keeps fixture and lookup in the
  // same form. The hint group is picked by input count minus two: two inputs give index 0,
  // "basic_pair", and the three of iced_tea give "advanced_triplet"; a single input finds nothing
  // and gets an empty string.
  return {
    id: `recipe_${result}`,
    input_1,
    input_2,
    input_3,
    input_4,
    result,
    hint: `${inputs.join('加')}就是${result}。`,
    recipe_key: RecipeConfigRepo.normalizeInputKey(inputs),
    input_count: inputs.length,
    discovery_score: 5,
    is_hidden: 0,
    energy_cost: 0,
    fail_hint_group: ['basic_pair', 'advanced_triplet', 'master_quad'][inputs.length - 2] ?? '',
    success_text: `调制成功：${result}`,
    result_popup_style: 'normal',
    unlock_condition_type: 'none',
    unlock_condition_value: '',
    sfx_id: 'sfx_recipe_normal',
    vfx_id: 'vfx_recipe_normal',
    analytics_tag: '',
    designer_comment: '',
    localization_key: `recipe.recipe_${result}.success`,
  };
}

/** The tags that are not given are empty. */
export function dishTags(dish_id: string, tags: Partial<DishContextTagsRow>): Partial<DishContextTagsRow> {
  const none = {
    cuisine_domain: '',
    flavor_tag: '',
    primary_ingredient_tag: '',
    cooking_tag: '',
    dining_scene_tag: '',
  };
  // The given tags come last, so they can also replace `enabled`, for example with 0.
  return { dish_id, enabled: 1, ...none, ...tags };
}

/**
 * `order` decides when a step comes, while `number` only names it: step "014" has order 7 and
 * stands between "007" and "008". A checkpoint of 1 marks a place the player can resume after, and
 * it also closes a guided merge: "002" and "003" have 0 and "004" has 1, so these three form the
 * merge of hot_water.
 */
function tutorialStep(
  order: number,
  number: string,
  action: string,
  target: string,
  guide: string,
  checkpoint: number,
  next: string,
  reward = '',
): TutorialStepRow {
  // An empty `next` becomes "tutorial_complete", the value by which TutorialService recognises the
  // end. Of the steps below only "016" has it.
  return {
    step_id: `tutorial_step_${number}`,
    order,
    step_name: number,
    trigger_condition: '',
    target_component: target,
    required_action: action,
    guide_type: guide,
    dialog_text: `第${order}步`,
    reward_ref: reward,
    next_step_id: next === '' ? 'tutorial_complete' : `tutorial_step_${next}`,
    skip_allowed: 0,
    save_checkpoint: checkpoint,
  };
}

/**
 * A fail group uses the hint texts of its own name unless it borrows another's: "duplicate_input"
 * shares those of "basic_pair".
 */
const hintGroup = (id: string, group = id) => ({ fail_group_id: id, hint_group: group, default_text: `${id}的说明` });
/**
 * Both ids are made from `min`, so no two rules may start at the same count. The ranges used
 * below, 1, 2, 3 to 4 and 5 to 99, neither overlap nor leave a gap.
 */
const attemptRule = (min: number, max: number, level: number, effect: string) => ({
  rule_id: `fail_${min}`,
  fail_count_min: min,
  fail_count_max: max,
  response_type: `response_${min}`,
  hint_level: level,
  ui_effect: effect,
});

/** Water, tea and milk: enough for the first drink and the whole tutorial. */
export const firstDrinkTables: FixtureTables = {
  game_config: [
    ...['water', 'fire', 'ice', 'black_tea_leaf'].map((value) => ({
      section: 'root',
      key: 'starting_element_ids',
      value,
    })),
    ...['water', 'teapot'].map((value) => ({ section: 'root', key: 'public_element_ids', value })),
    { section: 'culinary_encounter', key: 'enabled', value: false },
  ],
  elements: [
    elementRow('water', '水', 'ingredient'),
    elementRow('fire', '火', 'method'),
    elementRow('ice', '冰', 'ingredient'),
    elementRow('black_tea_leaf', '红茶叶', 'ingredient'),
    elementRow('teapot', '茶壶', 'method'),
    elementRow('hot_water', '热水', 'ingredient'),
    elementRow('black_tea', '红茶', 'ingredient'),
    elementRow('milk', '牛奶', 'ingredient', { purchase_price: 40 }),
    elementRow('sugar', '糖', 'seasoning', { purchase_price: 60 }),
    elementRow('milk_tea', '奶茶', 'dish', { rarity: 'rare' }),
    elementRow('iced_tea', '冰红茶', 'dish'),
  ],
  recipes: [
    recipeRow('hot_water', 'water', 'fire'),
    recipeRow('black_tea', 'black_tea_leaf', 'hot_water'),
    recipeRow('milk_tea', 'black_tea', 'milk'),
    recipeRow('iced_tea', 'black_tea', 'ice', 'sugar'),
  ],
  unlock_presentation: [
    { rarity: 'common', quick_bar_keep_count: 3 },
    { rarity: 'rare', quick_bar_keep_count: 8 },
  ],
  currencies: [
    { currency_id: 'soft_currency', currency_name: '金币', initial_amount: 0 },
    { currency_id: 'hint_ticket', currency_name: '配方卡', initial_amount: 3 },
  ],
  reward_tables: [
    {
      reward_id: 'reward_first_cook',
      soft_currency: 40,
      hint_ticket: 0,
      unlock_feature_ids: '',
      display_text: '第一次调制成功',
    },
    {
      reward_id: 'reward_first_dish',
      soft_currency: 120,
      hint_ticket: 0,
      unlock_feature_ids: 'task',
      display_text: '第一杯饮品出品',
    },
  ],
  tutorial_steps: [
    tutorialStep(1, '001', 'tap_continue', 'wok_stage', 'dialog', 1, '002'),
    tutorialStep(2, '002', 'add_to_slot', 'element_water', 'spotlight', 0, '003'),
    tutorialStep(3, '003', 'add_to_slot', 'element_fire', 'spotlight', 0, '004'),
    tutorialStep(4, '004', 'tap', 'cook_button', 'spotlight', 1, '005', 'reward_first_cook'),
    tutorialStep(5, '005', 'tap_confirm', 'unlock_popup', 'dialog', 1, '007'),
    tutorialStep(6, '007', 'add_to_slot', 'element_black_tea_leaf', 'spotlight', 0, '014'),
    tutorialStep(7, '014', 'select_recommend_tab', 'quick_bar_recommend', 'soft_hand', 0, '008'),
    tutorialStep(8, '008', 'add_to_slot', 'element_hot_water', 'spotlight', 0, '009'),
    tutorialStep(9, '009', 'tap', 'cook_button', 'spotlight', 1, '010'),
    tutorialStep(10, '010', 'tap_confirm', 'unlock_popup', 'dialog', 1, '011'),
    tutorialStep(11, '011', 'element_purchase', 'element_milk', 'task_hint', 1, '012'),
    tutorialStep(12, '012', 'discover_any_dish', '', 'dialog', 1, '013', 'reward_first_dish'),
    tutorialStep(13, '013', 'long_press_element', 'element_fire', 'spotlight', 1, '015'),
    tutorialStep(14, '015', 'tap_continue', 'task_tracking', 'dialog', 1, '016'),
    tutorialStep(15, '016', 'tap_continue', 'task_button', 'dialog', 1, ''),
  ],
  tutorial_unlocks: [
    { feature_id: 'merge', unlock_condition: 'default' },
    { feature_id: 'task', unlock_condition: 'tutorial_step_013_done' },
  ],
  fail_hint_groups: [
    hintGroup('basic_pair'),
    hintGroup('advanced_triplet'),
    hintGroup('master_quad'),
    hintGroup('duplicate_input', 'basic_pair'),
  ],
  hint_texts: [
    { hint_group: 'basic_pair', hint_level: 1, weight: 10, text: '轻的提示' },
    { hint_group: 'basic_pair', hint_level: 1, weight: 100, text: '先试试加热' },
    { hint_group: 'hidden_recipe', hint_level: 1, weight: 100, text: '找找灵感' },
  ],
  failed_attempt_rules: [
    attemptRule(1, 1, 0, 'soft_shake'),
    attemptRule(2, 2, 1, 'hint_chip_glow'),
    attemptRule(3, 4, 2, 'hint_button_red_dot'),
    attemptRule(5, 99, 3, 'hint_button_pulse'),
  ],
  hint_rules: [
    {
      hint_rule_id: 'free_weak_after_fail',
      hint_level: 1,
      trigger_condition: 'same_combo_fail_count>=2',
      cost_currency: 'none',
      cost_amount: 0,
    },
    {
      hint_rule_id: 'locked_element_info_reveal',
      hint_level: 2,
      trigger_condition: 'player_click_locked_element',
      cost_currency: 'hint_ticket',
      cost_amount: 1,
    },
  ],
};
