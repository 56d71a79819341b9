/**
 * The records of the data tables. Flags are 1 or 0, columns ending in "_bp" are basis points (10000 is x1),
 * lists are texts joined by "|", an empty text means none. Columns that only designers read are marked.
 */

type Flag = number;
type List = string;
/** A whole number, or an empty text where none applies. */
type OptionalNumber = number | '';

export interface GameConfigRow {
  section: string;
  key: string;
  value: string | number | boolean;
}

export type ElementCategory = 'ingredient' | 'seasoning' | 'method' | 'flavor' | 'dish';
export type Rarity = 'common' | 'uncommon' | 'rare' | 'epic' | 'legendary';

export interface ElementRow {
  id: string;
  name: string;
  category: ElementCategory;
  tier: number;
  rarity: Rarity;
  icon: string;
  icon_atlas: string;
  sort_order: number;
  quality_color: string;
  ui_group: string;
  discoverable: Flag;
  unlock_text: string;
  unlock_condition_type: string;
  unlock_condition_value: string;
  sfx_id: string;
  vfx_id: string;
  localization_key: string;
  description_key: string;
  dev_note: string;
  purchasable: Flag;
  purchase_currency_id: string;
  purchase_price: number;
  purchase_unlock_condition: string;
  purchase_design_note: string;
  description_text: string;
  business_tag: string;
}

export interface RecipeRow {
  id: string;
  input_1: string;
  input_2: string;
  input_3: string;
  input_4: string;
  result: string;
  hint: string;
  recipe_key: string;
  input_count: number;
  discovery_score: number;
  is_hidden: Flag;
  energy_cost: number;
  fail_hint_group: string;
  success_text: string;
  result_popup_style: string;
  unlock_condition_type: string;
  unlock_condition_value: string;
  sfx_id: string;
  vfx_id: string;
  analytics_tag: string;
  designer_comment: string;
  localization_key: string;
}

interface ContextTags {
  rarity: Rarity;
  tier: number;
  cuisine_domain: string;
  cuisine_tag: string;
  primary_ingredient_tag: string;
  cooking_tag: string;
  flavor_tag: string;
  dining_scene_tag: string;
  eligible_event_groups: List;
  preferred_event_ids: List;
  discovery_source: string;
  source_rule: string;
  design_note: string;
  enabled: Flag;
}

export interface DishContextTagsRow extends ContextTags {
  dish_id: string;
  dish_name: string;
}

export interface CulinaryElementContextTagsRow extends ContextTags {
  element_id: string;
  element_name: string;
  category: ElementCategory;
  progression_order: number;
}

export interface CollectionThemeRow {
  theme_id: string;
  enabled: Flag;
  theme_type: string;
  theme_type_name: string;
  theme_name: string;
  source_tag_field: string;
  source_tag_value: string;
  cover_dish_id: string;
  sort_order: number;
  group_count: number;
  design_note: string;
}

export interface CollectionGroupRow {
  group_id: string;
  enabled: Flag;
  theme_id: string;
  group_name: string;
  volume_index: number;
  member_count: number;
  min_tier: number;
  max_tier: number;
  reward_id: string;
  completion_badge_text: string;
  sort_order: number;
  design_note: string;
}

export interface CollectionEntryRow {
  group_id: string;
  theme_id: string;
  dish_id: string;
  dish_name: string;
  base_popularity: number;
  slot_order: number;
  element_tier: number;
  reveal_policy: string;
  design_note: string;
}

export interface CollectionCategoryRewardRow {
  category_id: string;
  enabled: Flag;
  category_type: string;
  category_name: string;
  subcategory_count: number;
  reward_id: string;
  completion_badge_text: string;
  sort_order: number;
  design_note: string;
}

export interface CulinaryEncounterRow {
  encounter_id: string;
  encounter_name: string;
  encounter_group: string;
  presentation_type: 'card' | 'wheel';
  story_text: string;
  base_weight: number;
  repeat_cooldown_instances: number;
  art_key: string;
  enabled: Flag;
  character_name: string;
  match_primary_ingredient_tags: List;
  match_cooking_tags: List;
  match_flavor_tags: List;
  match_scene_tags: List;
  match_cuisine_tags: List;
  min_rarity: string;
  sort_order: number;
  design_note: string;
}

export interface CulinaryEventOptionRow {
  option_id: string;
  encounter_id: string;
  option_order: number;
  option_access: string;
  effect_type: string;
  effect_type_pool: List;
  candidate_category: string;
  candidate_tier_rule: string;
  instance_sample_count: number;
  selection_rule: string;
  grade_rule: string;
  payout_mode: string;
  enabled: Flag;
  option_title: string;
  narrative_text: string;
  player_result_template: string;
  priority_rule: string;
  option_track: string;
  snapshot_required_fields: string;
  instance_limit: OptionalNumber;
  mutual_exclusion_group: string;
  wheel_fallback_only: Flag;
  design_note: string;
}

export interface CulinaryEffectRow {
  effect_id: string;
  effect_name: string;
  effect_type: string;
  grade: 'I' | 'II' | 'III';
  effect_scope: string;
  payout_mode: string;
  amount: number;
  quantity: number;
  duration_count: number;
  rate_bp: number;
  fallback_amount: number;
  target_tier_min: number;
  target_tier_max: number;
  target_value_min: number;
  target_value_max: number;
  target_rule: string;
  stack_rule: string;
  player_text: string;
  unlock_source: string;
  enabled: Flag;
  grade_name: string;
  consume_trigger: string;
  value_min_aeu: OptionalNumber;
  value_max_aeu: OptionalNumber;
  expected_aeu: OptionalNumber;
  snapshot_required_fields: string;
  icon_key: string;
  design_note: string;
}

export interface CulinaryWheelRewardRow {
  wheel_reward_id: string;
  slot_index: number;
  effect_id: string;
  second_spin_effect_id: string;
  weight: number;
  player_text: string;
  second_spin_exclude_rule: string;
  second_spin_grade_rule: string;
  enabled: Flag;
  reward_name: string;
  second_spin_reward_name: string;
  second_spin_player_text: string;
  duplicate_group: string;
  design_note: string;
}

export interface RecipeResultPresentationRow {
  style_id: string;
  style_name: string;
  usage_desc: string;
  title_template: string;
  subtitle_template: string;
  display_priority: number;
  animation_level: number;
  duration_ms: number;
  sfx_id: string;
  vfx_id: string;
  color_token: string;
  designer_note: string;
}

export type TaskScope = 'tutorial' | 'daily' | 'goal';

export interface TaskRow {
  id: string;
  task_scope: TaskScope;
  title: string;
  description: string;
  type: string;
  target_id: string;
  target_category: string;
  target_count: OptionalNumber;
  target_ids: List;
  reward_soft_currency: number;
  reward_hint_ticket: number;
  presentation_style: string;
  tutorial_phase: string;
  goal_group: string;
}

export interface TaskPresentationStyleRow {
  presentation_style_id: string;
  display_name: string;
  task_table_scope: TaskScope;
  is_tutorial_style: Flag;
  theme_positioning: string;
  recommended_usage: string;
  copy_tone: string;
}

export interface TaskTrackingRuleRow {
  rule_id: string;
  priority: number;
  enabled: Flag;
  candidate_scope: List;
  candidate_presentation_style: List;
  candidate_task_type: List;
  candidate_goal_group: List;
  progress_state: string;
  min_progress_percent: number;
  max_progress_percent: number;
  sort_rule: List;
  empty_text: string;
  rule_name: string;
  score_bonus: number;
  title_template: string;
  body_template: string;
  progress_template: string;
  design_note: string;
}

export interface TaskVisibilityRuleRow {
  rule_id: string;
  enabled: Flag;
  priority: number;
  candidate_scope: List;
  candidate_presentation_style: List;
  visible_limit: number;
  unlock_condition: string;
  progress_state: List;
  progress_metric: string;
  min_metric_value: OptionalNumber;
  max_metric_value: OptionalNumber;
  preferred_task_ids: List;
  preferred_task_id_prefix: List;
  sort_rule: List;
  replacement_policy: string;
  rule_name: string;
  refill_trigger: string;
  empty_policy: string;
  design_note: string;
}

export interface TaskRecommendationRuleRow {
  rule_id: string;
  enabled: Flag;
  priority: number;
  context_source: string;
  trigger_state: string;
  input_count: number;
  candidate_source: string;
  candidate_scope: List;
  path_depth: number;
  include_locked_purchasable: Flag;
  include_intermediate_results: Flag;
  include_locked_unpurchasable: Flag;
  weight: number;
  max_count: number;
  max_result_tier_ahead: number;
  visual_style: string;
  hint_text: string;
  design_note: string;
}

export interface UiCategoryTabRow {
  category_id: string;
  category_name: string;
  sort_order: number;
  icon_name: string;
  match_rule: string;
  default_chip_id: string;
  unlock_condition_type: string;
  unlock_condition_value: string;
  color_token: string;
  recommend_weight: number;
}

export interface UiFilterChipRow {
  chip_id: string;
  category_id: string;
  chip_name: string;
  filter_rule: string;
  sort_order: number;
  visible_rule: string;
}

export interface UiQuickBarRuleRow {
  slot_id: string;
  slot_name: string;
  sort_order: number;
  source_type: string;
  max_count: number;
  priority_rule: string;
  refresh_trigger: List;
  visual_badge: string;
  drag_enabled: Flag;
  config_ref: string;
}

export interface SortingModeRow {
  sort_id: string;
  sort_name: string;
  sort_order: number;
  sort_rule: string;
  visible_rule: string;
  default_for_state: string;
  filter_rule: string;
  combine_rule: string;
}

export interface ElementIconPackageRow {
  element_id: string;
  display_name: string;
  category: ElementCategory;
  tier: number;
  package_id: string;
  bundle_name: string;
  resource_key: string;
  source_filename: string;
  source_directory: string;
  min_unlocked_dish_count: number;
  prefetch_at_dish_count: number;
  fallback_policy: string;
  reason: string;
  size_bytes: number;
  sha256: string;
}

export interface ElementUiMetaRow {
  element_id: string;
  display_name: string;
  drawer_category: ElementCategory;
  sub_category: string;
  tags: List;
  icon_path: string;
  default_sort: number;
  recommend_weight: number;
  new_badge_keep_count: number;
  show_in_quick_candidate: Flag;
  long_press_actions: List;
  empty_slot_hint: string;
}

export interface RecommendationRuleRow {
  rule_id: string;
  trigger_state: string;
  input_count: number;
  candidate_category: List;
  candidate_tag: string;
  recipe_state: string;
  weight: number;
  max_count: number;
  visual_style: string;
  hint_text: string;
  include_locked_candidates: Flag;
  max_result_tier_ahead: number;
}

export interface SearchAliasRow {
  alias_id: string;
  element_id: string;
  alias: string;
  search_type: string;
  priority: number;
  enable: Flag;
}

export interface UnlockPresentationRow {
  rarity: string;
  popup_style: string;
  title_template: string;
  vfx_id: string;
  sfx_id: string;
  quick_bar_keep_count: number;
  badge_text: string;
  color_token: string;
}

export interface TutorialStepRow {
  step_id: string;
  order: number;
  step_name: string;
  trigger_condition: string;
  target_component: string;
  required_action: string;
  guide_type: string;
  dialog_text: string;
  reward_ref: string;
  next_step_id: string;
  skip_allowed: Flag;
  save_checkpoint: Flag;
}

export interface TutorialUnlockRow {
  unlock_id: string;
  feature_id: string;
  feature_name: string;
  unlock_condition: string;
  default_visible: Flag;
  show_red_dot: Flag;
  toast_text: string;
}

export interface HintRuleRow {
  hint_rule_id: string;
  hint_name: string;
  hint_level: number;
  trigger_condition: string;
  cost_currency: string;
  cost_amount: number;
  allowed_recipe_state: string;
  reveal_scope: string;
  cooldown_attempts: number;
  design_note: string;
}

export interface LockedElementHintRuleRow {
  rule_id: string;
  rule_name: string;
  trigger_action: string;
  target_state: string;
  cost_currency: string;
  cost_amount: number;
  insufficient_action: string;
  per_hint_effect: string;
  locked_display: List;
  revealed_display: List;
  favorite_rule: string;
  long_press_rule: string;
  hint_button_count_rule: string;
  design_note: string;
}

export interface HintTextRow {
  hint_text_id: string;
  hint_group: string;
  hint_level: number;
  missing_role: string;
  weight: number;
  text: string;
}

export interface FailHintGroupRow {
  fail_group_id: string;
  fail_group_name: string;
  match_condition: string;
  hint_group: string;
  default_text: string;
  tone: string;
  used_by: string;
}

export interface FailedAttemptRuleRow {
  rule_id: string;
  fail_count_min: number;
  fail_count_max: number;
  response_type: string;
  hint_level: number;
  consume_energy: number;
  count_daily_task: Flag;
  ui_effect: string;
  design_note: string;
}

export interface CurrencyRow {
  currency_id: string;
  currency_name: string;
  currency_type: string;
  initial_amount: number;
  max_amount: number;
  show_in_top_bar: Flag;
  icon: string;
  icon_atlas: string;
  gain_sources: List;
  spend_uses: List;
  design_note: string;
}

export interface AdRewardRuleRow {
  ad_reward_id: string;
  placement_id: string;
  reward_name: string;
  trigger_scene: string;
  reward_currency_id: string;
  reward_amount: OptionalNumber;
  reward_id: string;
  daily_limit: number;
  cooldown_seconds: number;
  unlock_condition: string;
  ui_entry: string;
  enabled: Flag;
  display_text: string;
  design_note: string;
  reward_action_type: string;
  shared_daily_limit_group: string;
  shared_daily_limit: OptionalNumber;
  instance_limit: OptionalNumber;
  idempotency_key_source: string;
  interstitial_suppression_seconds: OptionalNumber;
  failure_behavior: string;
  success_behavior: string;
}

export interface CurrencyPurchaseRuleRow {
  purchase_id: string;
  purchase_name: string;
  cost_currency_id: string;
  cost_amount: number;
  target_currency_id: string;
  target_amount: number;
  daily_limit: number;
  cooldown_seconds: number;
  unlock_condition: string;
  ui_entry: string;
  enabled: Flag;
  display_text: string;
  design_note: string;
}

export interface RewardTableRow {
  reward_id: string;
  reward_name: string;
  source_type: string;
  trigger_condition: string;
  soft_currency: number;
  hint_ticket: number;
  energy: number;
  unlock_element_ids: List;
  unlock_feature_ids: List;
  repeatable: Flag;
  display_text: string;
}

export interface FoodStreetShopRow {
  shop_id: string;
  enabled: Flag;
  theme_id: string;
  business_tag: string;
  shop_name: string;
  theme_name: string;
  unlock_completed_groups: number;
  max_shop_level: number;
  exterior_asset_prefix: string;
  signboard_text_asset: string;
  sort_order: number;
  design_note: string;
}

export interface FoodStreetShopLevelRow {
  shop_level: number;
  required_completed_groups: number;
  project_level_cap: number;
  signature_slots: number;
  support_slots: number;
  major_upgrade_cost: number;
  exterior_stage: number;
  signboard_frame_asset: string;
  design_note: string;
}

export interface FoodStreetShopLevelAssetRow {
  asset_id: string;
  shop_id: string;
  shop_level: number;
  interior_asset: string;
  sort_order: number;
  design_note: string;
}

export interface FoodStreetProjectRow {
  project_id: string;
  project_name: string;
  initial_level: number;
  gain_bp_per_level: number;
  icon: string;
  sort_order: number;
  design_note: string;
}

export interface FoodStreetProjectLevelRow {
  project_level: number;
  required_shop_level: number;
  upgrade_cost: number;
  single_project_bonus_bp: number;
  visual_stage: number;
  design_note: string;
}

export interface FoodStreetDishValueRow {
  rarity: Rarity;
  rarity_name: string;
  base_popularity: number;
  sort_order: number;
  design_note: string;
}

export interface FoodStreetSynergyRow {
  synergy_id: string;
  enabled: Flag;
  shop_id: string;
  synergy_name: string;
  icon_asset: string;
  dish_a_id: string;
  dish_b_id: string;
  bonus_bp: number;
  sort_order: number;
  design_note: string;
}

export interface FoodStreetBanquetTemplateRow {
  template_id: string;
  enabled: Flag;
  template_name: string;
  rotation_order: number;
  book_description: string;
  design_note: string;
}

export interface FoodStreetBanquetDimensionRow {
  dimension_id: string;
  template_id: string;
  sort_order: number;
  score_type: 'match_count' | 'distinct_count';
  source_field: string;
  accepted_values: List;
  target_count: number;
  weight_bp: number;
  display_name: string;
  display_hint: string;
}

export interface FoodStreetBanquetCategoryRow {
  category_id: string;
  template_id: string;
  category_kind: 'free_explore' | 'theme_dimension';
  source_dimension_id: string;
  sort_order: number;
  category_name: string;
  category_short_name: string;
  enabled: Flag;
  category_hint: string;
  selection_mode: string;
  empty_state_text: string;
  design_note: string;
}

export interface FoodStreetBanquetRatingRow {
  rating_id: string;
  rating_name: string;
  min_score: number;
  max_score: number;
  reward_multiplier_bp: number;
  color: string;
  settlement_copy: string;
  sort_order: number;
}

/** The record type of every table, by the table's name. */
export interface ConfigTables {
  game_config: GameConfigRow;
  elements: ElementRow;
  recipes: RecipeRow;
  dish_context_tags: DishContextTagsRow;
  collection_themes: CollectionThemeRow;
  collection_groups: CollectionGroupRow;
  collection_entries: CollectionEntryRow;
  collection_category_rewards: CollectionCategoryRewardRow;
  culinary_element_context_tags: CulinaryElementContextTagsRow;
  culinary_encounters: CulinaryEncounterRow;
  culinary_event_options: CulinaryEventOptionRow;
  culinary_effects: CulinaryEffectRow;
  culinary_wheel_rewards: CulinaryWheelRewardRow;
  recipe_result_presentation: RecipeResultPresentationRow;
  tasks: TaskRow;
  task_presentation_styles: TaskPresentationStyleRow;
  task_tracking_rules: TaskTrackingRuleRow;
  task_visibility_rules: TaskVisibilityRuleRow;
  task_recommendation_rules: TaskRecommendationRuleRow;
  ui_category_tabs: UiCategoryTabRow;
  ui_filter_chips: UiFilterChipRow;
  ui_quick_bar_rules: UiQuickBarRuleRow;
  sorting_modes: SortingModeRow;
  element_icon_packages: ElementIconPackageRow;
  element_ui_meta: ElementUiMetaRow;
  recommendation_rules: RecommendationRuleRow;
  search_aliases: SearchAliasRow;
  unlock_presentation: UnlockPresentationRow;
  tutorial_steps: TutorialStepRow;
  tutorial_unlocks: TutorialUnlockRow;
  hint_rules: HintRuleRow;
  locked_element_hint_rules: LockedElementHintRuleRow;
  hint_texts: HintTextRow;
  fail_hint_groups: FailHintGroupRow;
  failed_attempt_rules: FailedAttemptRuleRow;
  currencies: CurrencyRow;
  ad_reward_rules: AdRewardRuleRow;
  currency_purchase_rules: CurrencyPurchaseRuleRow;
  reward_tables: RewardTableRow;
  food_street_shops: FoodStreetShopRow;
  food_street_shop_levels: FoodStreetShopLevelRow;
  food_street_shop_level_assets: FoodStreetShopLevelAssetRow;
  food_street_projects: FoodStreetProjectRow;
  food_street_project_levels: FoodStreetProjectLevelRow;
  food_street_dish_values: FoodStreetDishValueRow;
  food_street_synergies: FoodStreetSynergyRow;
  food_street_banquet_templates: FoodStreetBanquetTemplateRow;
  food_street_banquet_dimensions: FoodStreetBanquetDimensionRow;
  food_street_banquet_categories: FoodStreetBanquetCategoryRow;
  food_street_banquet_ratings: FoodStreetBanquetRatingRow;
}

export type TableName = keyof ConfigTables;

/** The document that names the tables to load. */
export interface TableManifest {
  version: string;
  generatedAt: string;
  tables: Record<string, { file: string; recordCount: number }>;
}
