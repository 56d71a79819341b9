import type { TableName } from '../table.ts';
import type { Cells, Fail, GameTables } from './GameTables.ts';

/** The columns that name a record. */
const KEYS: Readonly<Record<TableName, readonly string[]>> = {
  game_config: ['section', 'key'],
  elements: ['id'],
  recipes: ['id'],
  dish_context_tags: ['dish_id'],
  collection_themes: ['theme_id'],
  collection_groups: ['group_id'],
  collection_entries: ['group_id', 'dish_id'],
  collection_category_rewards: ['category_id'],
  culinary_element_context_tags: ['element_id'],
  culinary_encounters: ['encounter_id'],
  culinary_event_options: ['option_id'],
  culinary_effects: ['effect_id'],
  culinary_wheel_rewards: ['wheel_reward_id'],
  recipe_result_presentation: ['style_id'],
  tasks: ['id'],
  task_presentation_styles: ['presentation_style_id'],
  task_tracking_rules: ['rule_id'],
  task_visibility_rules: ['rule_id'],
  task_recommendation_rules: ['rule_id'],
  ui_category_tabs: ['category_id'],
  ui_filter_chips: ['chip_id'],
  ui_quick_bar_rules: ['slot_id'],
  sorting_modes: ['sort_id'],
  element_icon_packages: ['element_id'],
  element_ui_meta: ['element_id'],
  recommendation_rules: ['rule_id'],
  search_aliases: ['alias_id'],
  unlock_presentation: ['rarity'],
  tutorial_steps: ['step_id'],
  tutorial_unlocks: ['unlock_id'],
  hint_rules: ['hint_rule_id'],
  locked_element_hint_rules: ['rule_id'],
  hint_texts: ['hint_text_id'],
  fail_hint_groups: ['fail_group_id'],
  failed_attempt_rules: ['rule_id'],
  currencies: ['currency_id'],
  ad_reward_rules: ['ad_reward_id'],
  currency_purchase_rules: ['purchase_id'],
  reward_tables: ['reward_id'],
  food_street_shops: ['shop_id'],
  food_street_shop_levels: ['shop_level'],
  food_street_shop_level_assets: ['asset_id'],
  food_street_projects: ['project_id'],
  food_street_project_levels: ['project_level'],
  food_street_dish_values: ['rarity'],
  food_street_synergies: ['synergy_id'],
  food_street_banquet_templates: ['template_id'],
  food_street_banquet_dimensions: ['dimension_id'],
  food_street_banquet_categories: ['category_id'],
  food_street_banquet_ratings: ['rating_id'],
};

/** Settings that hold a list, one record for each item. */
const LIST_SETTINGS = ['root/starting_element_ids', 'root/public_element_ids', 'failure_feedback/generic_fail_texts'];

/** Columns with an empty text where no number applies, or with settings of any kind. */
const MIXED_COLUMNS = [
  'game_config.value',
  'tasks.target_count',
  'ad_reward_rules.shared_daily_limit',
  'culinary_effects.value_min_aeu',
  'culinary_effects.value_max_aeu',
  'culinary_effects.expected_aeu',
];

const NEGATIVE_COLUMNS = ['recommendation_rules.weight', 'task_recommendation_rules.input_count'];

const FLAGS = [
  'enabled',
  'enable',
  'discoverable',
  'purchasable',
  'is_hidden',
  'is_tutorial_style',
  'skip_allowed',
  'save_checkpoint',
  'default_visible',
  'show_red_dot',
  'drag_enabled',
  'repeatable',
  'show_in_top_bar',
  'show_in_quick_candidate',
  'count_daily_task',
  'wheel_fallback_only',
  'include_locked_candidates',
  'include_locked_purchasable',
  'include_intermediate_results',
  'include_locked_unpurchasable',
];

/** Orders that begin anew with each of the things in the named column. */
const ORDERS: readonly [column: string, within?: string][] = [
  ['sort_order'],
  ['order'],
  ['rotation_order'],
  ['slot_index'],
  ['option_order', 'encounter_id'],
  ['sort_order', 'template_id'],
  ['slot_order', 'group_id'],
];
const TEMPLATE_TABLES = ['food_street_banquet_dimensions', 'food_street_banquet_categories'];

export function keyOf(table: TableName, row: Cells): string {
  return KEYS[table].map((column) => String(row[column])).join('/');
}

/** What holds for the records of every table: columns, keys, kinds of cells, lists and order. */
export function checkShape(tables: GameTables, fail: Fail): void {
  for (const name of Object.keys(tables) as TableName[]) {
    const rows: readonly Cells[] = tables[name];
    if (!rows[0]) {
      fail(name, '', 'no records');
      continue;
    }
    checkKeys(name, rows, fail);
    checkCells(name, rows, fail);
    checkOrder(name, rows, fail);
  }
}

function checkKeys(name: TableName, rows: readonly Cells[], fail: Fail): void {
  const word = name === 'food_street_banquet_ratings' ? /^[甲乙丙丁戊]$/ : /^[a-z0-9]+(_[a-z0-9]+)*$/;
  const seen = new Set<string>();
  for (const row of rows) {
    const key = keyOf(name, row);
    if (KEYS[name].some((column) => !word.test(String(row[column])))) fail(name, key, 'a key is lower snake_case');
    if (seen.has(key) && !LIST_SETTINGS.includes(key)) fail(name, key, 'the key stands twice');
    seen.add(key);
  }
}

function checkCells(name: TableName, rows: readonly Cells[], fail: Fail): void {
  const first = rows[0]!;
  const columns = Object.keys(first).sort().join();
  for (const row of rows) {
    const complain = (message: string) => fail(name, keyOf(name, row), message);
    if (Object.keys(row).sort().join() !== columns) complain('has other columns than the first record');
    for (const [column, cell] of Object.entries(row)) {
      const place = `${name}.${column}`;
      if (typeof cell !== typeof first[column] && !MIXED_COLUMNS.includes(place)) {
        complain(`${column} is ${typeof cell}, in the first record ${typeof first[column]}`);
      }
      if (typeof cell === 'number') {
        if (!Number.isFinite(cell)) complain(`${column} is no number`);
        if (cell < 0 && !NEGATIVE_COLUMNS.includes(place)) complain(`${column} is negative`);
      }
      if (FLAGS.includes(column) && cell !== 0 && cell !== 1) complain(`${column} is neither 1 nor 0`);
      if (typeof cell === 'string') checkText(column, cell, complain);
    }
  }
}

function checkText(column: string, cell: string, complain: (message: string) => void): void {
  if (cell !== cell.trim()) complain(`${column} has blanks at an end`);
  if (!cell.includes('|')) return;
  const parts = cell.split('|');
  if (parts.some((part) => part === '' || part !== part.trim())) complain(`${column} has an empty part or blanks`);
  if (new Set(parts).size < parts.length) complain(`${column} names something twice`);
}

function checkOrder(name: TableName, rows: readonly Cells[], fail: Fail): void {
  for (const [column, within] of ORDERS) {
    if (!(column in rows[0]!) || (within && !(within in rows[0]!))) continue;
    if (column === 'sort_order' && TEMPLATE_TABLES.includes(name) !== (within === 'template_id')) continue;
    const last = new Map<unknown, number>();
    for (const row of rows) {
      const group = within && row[within];
      const value = Number(row[column]);
      if (value < (last.get(group) ?? 0)) fail(name, keyOf(name, row), `${column} goes back`);
      last.set(group, value);
    }
  }
}
