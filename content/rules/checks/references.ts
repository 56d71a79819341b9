import type { TableName } from '../table.ts';
import { type Cells, type Fail, type GameTables, listOf } from './GameTables.ts';
import { keyOf } from './shape.ts';

/** Cells that name records of other tables: one, or a list; empty cells name none. */
const REFERENCES: readonly [from: string, to: string][] = [
  ['tasks.target_id', 'elements.id'],
  ['tasks.target_ids', 'elements.id'],
  ['tasks.target_category', 'ui_category_tabs.category_id'],
  ['tasks.presentation_style', 'task_presentation_styles.presentation_style_id'],
  ['task_visibility_rules.preferred_task_ids', 'tasks.id'],
  ['task_visibility_rules.candidate_presentation_style', 'task_presentation_styles.presentation_style_id'],
  ['collection_category_rewards.reward_id', 'reward_tables.reward_id'],
  ['collection_category_rewards.category_type', 'collection_themes.theme_type'],
  ['collection_groups.reward_id', 'reward_tables.reward_id'],
  ['tutorial_steps.reward_ref', 'reward_tables.reward_id'],
  ['ad_reward_rules.reward_id', 'reward_tables.reward_id'],
  ['ad_reward_rules.reward_currency_id', 'currencies.currency_id'],
  ['currency_purchase_rules.cost_currency_id', 'currencies.currency_id'],
  ['currency_purchase_rules.target_currency_id', 'currencies.currency_id'],
  ['locked_element_hint_rules.cost_currency', 'currencies.currency_id'],
  ['culinary_event_options.encounter_id', 'culinary_encounters.encounter_id'],
  ['culinary_event_options.effect_type_pool', 'culinary_effects.effect_type'],
  ['culinary_event_options.candidate_category', 'ui_category_tabs.category_id'],
  ['culinary_wheel_rewards.effect_id', 'culinary_effects.effect_id'],
  ['culinary_wheel_rewards.second_spin_effect_id', 'culinary_effects.effect_id'],
  ['culinary_element_context_tags.preferred_event_ids', 'culinary_encounters.encounter_id'],
  ['culinary_element_context_tags.eligible_event_groups', 'culinary_encounters.encounter_group'],
  ['dish_context_tags.preferred_event_ids', 'culinary_encounters.encounter_id'],
  ['recipes.result_popup_style', 'recipe_result_presentation.style_id'],
  ['recipes.fail_hint_group', 'fail_hint_groups.fail_group_id'],
  ['fail_hint_groups.hint_group', 'hint_texts.hint_group'],
  ['ui_category_tabs.default_chip_id', 'ui_filter_chips.chip_id'],
  ['ui_filter_chips.category_id', 'ui_category_tabs.category_id'],
  ['elements.category', 'ui_category_tabs.category_id'],
  ['food_street_shops.theme_id', 'collection_themes.theme_id'],
  ['food_street_shop_level_assets.shop_id', 'food_street_shops.shop_id'],
  ['food_street_synergies.shop_id', 'food_street_shops.shop_id'],
  ['food_street_synergies.dish_a_id', 'dish_context_tags.dish_id'],
  ['food_street_synergies.dish_b_id', 'dish_context_tags.dish_id'],
  ['food_street_banquet_dimensions.template_id', 'food_street_banquet_templates.template_id'],
  ['food_street_banquet_categories.template_id', 'food_street_banquet_templates.template_id'],
  ['food_street_banquet_categories.source_dimension_id', 'food_street_banquet_dimensions.dimension_id'],
];

/** Settings that name elements. */
const ELEMENT_SETTINGS = ['starting_element_ids', 'public_element_ids'];

/** Whatever a cell names exists. */
export function checkReferences(tables: GameTables, fail: Fail): void {
  for (const [from, to] of REFERENCES) {
    const [table, column] = from.split('.') as [TableName, string];
    const known = new Set(cells(tables, to).map(({ cell }) => cell));
    for (const { key, cell } of cells(tables, from)) {
      for (const id of listOf(cell))
        if (!known.has(id)) fail(table, key, `${column} names ${id}, which does not exist`);
    }
  }
  const elements = new Set(tables.elements.map((element) => element.id));
  for (const { section, key, value } of tables.game_config) {
    if (ELEMENT_SETTINGS.includes(key) && !elements.has(String(value))) {
      fail('game_config', `${section}/${key}`, `there is no element ${value}`);
    }
  }
}

function cells(tables: GameTables, place: string): { key: string; cell: string }[] {
  const [table, column] = place.split('.') as [TableName, string];
  const rows: readonly Cells[] = tables[table];
  return rows.map((row) => ({ key: keyOf(table, row), cell: String(row[column]) }));
}
