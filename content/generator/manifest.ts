import type { Row } from './World.ts';

/** All tables of the game, in the order in which the game loads them. */
const TABLE_ORDER = [
  'game_config',
  'elements',
  'recipes',
  'dish_context_tags',
  'collection_themes',
  'collection_groups',
  'collection_entries',
  'collection_category_rewards',
  'culinary_element_context_tags',
  'culinary_encounters',
  'culinary_event_options',
  'culinary_effects',
  'culinary_wheel_rewards',
  'recipe_result_presentation',
  'tasks',
  'task_presentation_styles',
  'task_tracking_rules',
  'task_visibility_rules',
  'task_recommendation_rules',
  'ui_category_tabs',
  'ui_filter_chips',
  'ui_quick_bar_rules',
  'sorting_modes',
  'element_icon_packages',
  'element_ui_meta',
  'recommendation_rules',
  'search_aliases',
  'unlock_presentation',
  'tutorial_steps',
  'tutorial_unlocks',
  'hint_rules',
  'locked_element_hint_rules',
  'hint_texts',
  'fail_hint_groups',
  'failed_attempt_rules',
  'currencies',
  'ad_reward_rules',
  'currency_purchase_rules',
  'reward_tables',
  'food_street_shops',
  'food_street_shop_levels',
  'food_street_shop_level_assets',
  'food_street_projects',
  'food_street_project_levels',
  'food_street_dish_values',
  'food_street_synergies',
  'food_street_banquet_templates',
  'food_street_banquet_dimensions',
  'food_street_banquet_categories',
  'food_street_banquet_ratings',
] as const;

export interface Manifest {
  version: string;
  generatedAt: string;
  tables: Record<string, { file: string; recordCount: number }>;
}

/** Names the tables to load; start-up stops at one that is named and missing. */
export function manifestOf(tables: Readonly<Record<string, readonly Row[]>>, builtAt: Date): Manifest {
  const unknown = Object.keys(tables).filter((name) => !(TABLE_ORDER as readonly string[]).includes(name));
  const missing = TABLE_ORDER.filter((name) => !tables[name]);
  if (unknown.length > 0) throw new Error(`The game knows no tables ${unknown.join(', ')}`);
  if (missing.length > 0) throw new Error(`No one writes the tables ${missing.join(', ')}`);
  return {
    version: '1.1.0',
    generatedAt: builtAt.toISOString().replace('Z', '000+00:00'),
    tables: Object.fromEntries(
      TABLE_ORDER.map((name) => [name, { file: `${name}.json`, recordCount: tables[name]!.length }]),
    ),
  };
}
