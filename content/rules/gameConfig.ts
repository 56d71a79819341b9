import { table } from './table.ts';

const settings = (section: string, lines: string) => table('game_config', ['key', 'value'], { section }, lines);

/** Settings by section and key; a key that stands several times holds a list. */
export const gameConfig = [
  ...settings(
    'root',
    `
starting_element_ids | "water"
starting_element_ids | "fire"
starting_element_ids | "ice"
starting_element_ids | "black_tea_leaf"
starting_element_ids | "coffee_bean"
starting_element_ids | "teapot"
starting_element_ids | "grinder"
starting_element_ids | "shaker"
public_element_ids | "water"
public_element_ids | "teapot"
public_element_ids | "grinder"
public_element_ids | "shaker"
game_id | "marlowick"
game_name | "Tevarin"
version | "0.1.0-mvp"
locale | "zh-CN"
orientation | "portrait"
`,
  ),
  ...settings(
    'recipe_rules',
    `
allow_duplicate_inputs | false
min_inputs | 2
max_inputs | 4
sort_inputs_before_match | true
first_discovery_bonus_enabled | true
allow_goal_segment_gate | false
allow_chapter_recipe_gate | false
allow_recommendation_gate | false
early_goal_completion_policy | "success_and_mark_precompleted"
activity_limited_recipe_requires_ui_reason | true
`,
  ),
  ...settings(
    'failure_feedback',
    `
hint_after_failed_attempts | 3
inspiration_after_failed_attempts | 5
generic_fail_texts | "这几样还差点默契，换一种搭配试试。"
generic_fail_texts | "味道有点散，少放一样再来一次。"
generic_fail_texts | "方向对了一半，换个工艺看看。"
generic_fail_texts | "这杯先记下，下次换种原料。"
`,
  ),
  ...settings(
    'element_detail',
    `
open_trigger | "long_press_element"
show_source_recipes | true
show_usage_recipes | true
related_count_rule | "unlocked_related_count/total_related_count"
show_basic_info | true
source_recipe_filter | "discovered_only"
usage_recipe_filter | "discovered_only"
allow_unknown_recipe_spoiler | false
`,
  ),
  ...settings(
    'economy',
    `
ads_enabled | true
hint_ticket_enabled | true
energy_enabled | false
currency_purchase_enabled | true
energy_rule_id | "energy_default"
max_energy | 30
initial_energy | 30
recover_interval_minutes | 5
recover_amount | 1
success_energy_cost | 0
fail_energy_cost | 0
future_energy_note | "体力暂未开放"
`,
  ),
  ...settings(
    'culinary_encounter',
    `
enabled | true
eligible_unlock_source | "synthesis"
eligible_categories | "ingredient|seasoning|method|flavor|dish"
excluded_unlock_sources | "initial|purchase|task_reward|rewarded_ad|culinary_mentorship|culinary_encounter_delayed_ad|migration"
trigger_context_table | "culinary_element_context_tags"
max_progress_per_synthesis | 1
trigger_interval_synthesized_elements | 10
ordinary_trigger_weight_bp | 7000
wheel_trigger_weight_bp | 3000
ordinary_free_candidate_count | 4
ordinary_free_option_count | 3
default_free_pick_count | 1
ordinary_free_selection_rule | "sample_three_distinct_categories_from_four_candidates"
ordinary_free_category_pool | "unlock_ingredient|unlock_seasoning|unlock_method|unlock_flavor"
ordinary_ad_grade_rule | "same_as_encounter_grade"
ordinary_ad_payout_mode | "queued_delayed"
ordinary_ad_effect_pool | "purchase_discount|purchase_gift|task_bonus|new_dish_bounty|exploration_ticket|mentorship_promise|encounter_acceleration|encounter_coin_bonus"
daily_event_limit | 8
smoke_pity_streak | 4
grade_weights_common | "80|19|1"
grade_weights_uncommon | "70|27|3"
grade_weights_rare | "55|38|7"
grade_weights_epic | "35|50|15"
grade_weights_legendary | "0|70|30"
progress_display_enabled | true
progress_text_enabled | false
rewarded_shared_daily_limit | 999999
wheel_second_spin_ad_daily_limit | 999999
config_version | 3
baseline_policy | "count_discovered_synthesis_rows"
historical_makeup_enabled | false
v1_to_v2_migration_policy | "keep_progress_drop_pending"
v2_to_v3_migration_policy | "keep_progress_drop_pending"
tutorial_first_synthesized_element_trigger | false
trigger_type_roll_rule | "weighted_by_trigger_weight_bp"
free_unlock_target_rule | "recipe_result_then_purchasable_in_grade_band"
ordinary_ad_option_count | 1
ordinary_ad_effect_type_rule | "state_priority_then_random_exclude_previous_type"
ad_value_unit_coins | 195
ad_value_min_aeu | 1.5
ad_value_max_aeu | 3
ad_value_average_target | 2.25
wheel_slot_count | 8
wheel_first_spin_free | true
wheel_second_spin_keeps_both_results | true
wheel_second_spin_exclude_rule | "not_applicable_separate_effect_pool"
wheel_second_spin_grade_rule | "fixed_grade_ii_delayed_pool"
wheel_second_spin_effect_pool | "purchase_discount|purchase_gift|task_bonus|new_dish_bounty|exploration_ticket|mentorship_promise|encounter_acceleration|encounter_coin_bonus"
wheel_second_spin_payout_mode | "queued_delayed"
interstitial_ads_supported | true
trigger_merge_suppresses_interstitial | true
rewarded_interstitial_suppression_seconds | 120
purchase_discount_stack_rule | "sequential_queue_by_effect_type"
task_reward_multiplier_cap_bp | 20000
direct_dish_unlock_allowed | false
non_dish_unlock_source | "culinary_mentorship"
same_type_effect_stack_rule | "sequential_queue_by_effect_type"
`,
  ),
  ...settings(
    'food_street',
    `
enabled | true
menu_signature_candidate_scope | "unlocked_dishes_in_shop_theme_all_collection_groups"
menu_support_candidate_scope | "all_unlocked_dishes"
menu_candidate_ignore_collection_groups | true
menu_candidate_sort_mode | "base_popularity_desc_only"
menu_candidate_equal_value_order | "dish_id_asc_stability_only"
synergy_bonus_cap_bp | 6000
idle_default_cap_hours | 4
idle_cap_step_hours | 4
idle_max_cap_hours | 48
idle_claim_double_multiplier_bp | 20000
idle_claim_double_min_minutes | 60
idle_claim_normal_min_minutes | 10
banquet_claim_double_multiplier_bp | 20000
banquet_theme_rotation_anchor_date | "2026-08-12"
banquet_theme_rotation_cycle_days | 30
banquet_reward_equivalent_minutes | 270
banquet_required_dish_count | 4
config_version | 2
currency_id | "fame"
unlock_policy | "any_collection_group_complete_then_manual_free_open"
menu_dish_global_unique | true
banquet_menu_usage_nonexclusive | true
project_levels_per_shop_level | 10
project_gain_bp_per_level | 200
idle_cap_upgrade_ad_only | true
direct_ad_reward_per_street_level | 100
direct_ad_daily_limit | 5
idle_double_ad_daily_limit | 3
banquet_double_ad_daily_limit | 1
banquet_theme_rotation_mode | "global_date_fixed_30_day_cycle"
banquet_require_distinct_dishes | true
banquet_realtime_preview | true
banquet_require_positive_hourly_fame | true
banquet_submit_disabled_reason | "food_street_banquet_requires_menu_income"
banquet_submit_disabled_copy | "先在店铺菜单上架饮品，产生每小时口碑后再举办派对。"
banquet_daily_completion_limit | 1
daily_reset_policy | "same_as_daily_tasks"
old_player_fame_backfill | 0
`,
  ),
];
