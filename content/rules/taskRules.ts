import { SEASONAL_GOAL_IDS } from './goals.ts';
import { type TableRow, table } from './table.ts';

/** What costs the player least comes first. */
const CHEAPEST = 'missing_purchase_cost_asc|missing_purchase_count_asc|progress_desc|target_chain_depth_asc|task_order';

/** The tabs of the task page. */
export const taskPresentationStyles = table(
  'task_presentation_styles',
  ['presentation_style_id', 'display_name', 'task_table_scope', 'is_tutorial_style'],
  { theme_positioning: '', recommended_usage: '', copy_tone: '' },
  `
master_teaching | 店长教学 | tutorial | 1
today_menu | 今日订单 | daily | 0
cuisine_goal | 品类目标 | goal | 0
banquet_goal | 派对目标 | goal | 0
seasonal_commission | 时令限定 | goal | 0
`,
);

/** Which task the bar keeps in sight: the first rule, by priority, that finds one. */
export const taskTrackingRules = table(
  'task_tracking_rules',
  [
    'rule_id',
    'enabled',
    'priority',
    'candidate_scope',
    'candidate_presentation_style',
    'candidate_task_type',
    'candidate_goal_group',
    'progress_state',
    'min_progress_percent',
    'max_progress_percent',
    'sort_rule',
    'empty_text',
  ],
  { rule_name: '', score_bonus: 0, title_template: '', body_template: '', progress_template: '', design_note: '' },
  `
manual_override | 1 | 1000 | tutorial|goal | any | any | any | manual_valid | 0 | 100 | manual_selected |
auto_claimable | 1 | 900 | tutorial|goal | any | any | any | can_claim | 100 | 100 | scope_order|task_order |
auto_tutorial | 1 | 800 | tutorial | master_teaching | any | any | incomplete | 0 | 99 | task_order |
auto_daily_in_progress | 0 | 700 | daily | today_menu | any | any | in_progress | 1 | 99 | progress_desc|task_order |
auto_daily_discovery | 0 | 620 | daily | today_menu | discover_element_count|discover_specific_elements|discover_category_count | discovery|dish_completion | incomplete | 0 | 99 | target_asc|task_order |
auto_daily_activity | 0 | 560 | daily | today_menu | attempt_recipe | activity | incomplete | 0 | 99 | task_order |
auto_goal_in_progress | 0 | 0 | goal | cuisine_goal|banquet_goal|seasonal_commission | discover_specific_elements | any | in_progress | 1 | 99 | ${CHEAPEST} |
auto_goal_frontstage | 1 | 430 | goal | cuisine_goal|banquet_goal|seasonal_commission | discover_specific_elements | any | incomplete | 0 | 99 | ${CHEAPEST} | 先随意合成，发现新元素后这里会出现目标。
`,
);

/** Which goals the task page offers, by the number of drinks the player owns out of all. */
export function taskVisibilityRules(allDrinks: number): TableRow<'task_visibility_rules'>[] {
  return table(
    'task_visibility_rules',
    [
      'rule_id',
      'priority',
      'candidate_scope',
      'candidate_presentation_style',
      'visible_limit',
      'unlock_condition',
      'progress_metric',
      'min_metric_value',
      'max_metric_value',
      'preferred_task_ids',
      'preferred_task_id_prefix',
      'sort_rule',
    ],
    {
      enabled: 1,
      progress_state: 'incomplete|in_progress|can_claim',
      replacement_policy: '',
      rule_name: '',
      refill_trigger: '',
      empty_policy: '',
      design_note: '',
    },
    `
daily_today_menu_window | 1000 | daily | today_menu | 3 | tutorial_complete | daily_reset | 0 | 0 | daily_try_3|daily_new_1|daily_dish_1 |  | preferred_ids|task_order
goal_claimable_sticky | 950 | goal | cuisine_goal|banquet_goal|seasonal_commission | 0 | task_unlocked | none | 0 | 0 |  |  | scope_order|task_order
seasonal_active_event_window | 840 | goal | seasonal_commission | 1 | seasonal_event_active | active_seasonal_theme | 0 | 0 |  | goal_seasonal_{active_theme}_ | active_theme|${CHEAPEST}
banquet_early_window | 830 | goal | banquet_goal | 2 | tutorial_step_013_done&unlocked_dish_count>=1 | unlocked_dish_count | 1 | 48 | manual_banquet_early_01|manual_banquet_early_02 | manual_banquet_early_ | ${CHEAPEST}
cuisine_early_window | 820 | goal | cuisine_goal | 2 | tutorial_step_013_done&unlocked_dish_count>=1 | unlocked_dish_count | 1 | 48 | manual_cuisine_early_01|manual_cuisine_early_02 | manual_cuisine_early_ | ${CHEAPEST}
banquet_mid_window | 770 | goal | banquet_goal | 2 | unlocked_dish_count>=49 | unlocked_dish_count | 49 | 288 |  | goal_banquet_cn_ | ${CHEAPEST}
cuisine_mid_window | 760 | goal | cuisine_goal | 2 | unlocked_dish_count>=49 | unlocked_dish_count | 49 | 288 |  | goal_cuisine_cn_ | ${CHEAPEST}
banquet_late_window | 710 | goal | banquet_goal | 2 | unlocked_dish_count>=289 | unlocked_dish_count | 289 | 719 |  | goal_banquet_cn_ | ${CHEAPEST}
cuisine_late_window | 700 | goal | cuisine_goal | 2 | unlocked_dish_count>=289 | unlocked_dish_count | 289 | 719 |  | goal_cuisine_cn_ | ${CHEAPEST}
banquet_expansion_2400_window | 700 | goal | banquet_goal | 2 | unlocked_dish_count>=1440 | unlocked_dish_count | 1440 | ${allDrinks} |  | goal_cn24_banquet_ | ${CHEAPEST}
cuisine_expansion_2400_window | 699 | goal | cuisine_goal | 2 | unlocked_dish_count>=1440 | unlocked_dish_count | 1440 | ${allDrinks} |  | goal_cn24_cuisine_ | ${CHEAPEST}
banquet_expansion_2000_window | 698 | goal | banquet_goal | 2 | unlocked_dish_count>=1080 | unlocked_dish_count | 1080 | 1439 |  | goal_cn20_banquet_ | ${CHEAPEST}
cuisine_expansion_2000_window | 697 | goal | cuisine_goal | 2 | unlocked_dish_count>=1080 | unlocked_dish_count | 1080 | 1439 |  | goal_cn20_cuisine_ | ${CHEAPEST}
banquet_expansion_1500_window | 696 | goal | banquet_goal | 2 | unlocked_dish_count>=720 | unlocked_dish_count | 720 | 1079 |  | goal_cn15_banquet_ | ${CHEAPEST}
cuisine_expansion_1500_window | 695 | goal | cuisine_goal | 2 | unlocked_dish_count>=720 | unlocked_dish_count | 720 | 1079 |  | goal_cn15_cuisine_ | ${CHEAPEST}
seasonal_fallback_window | 680 | goal | seasonal_commission | 1 | tutorial_complete&unlocked_dish_count>=3 | unlocked_dish_count | 3 | ${allDrinks} | ${SEASONAL_GOAL_IDS.join('|')} | goal_seasonal_ | ${CHEAPEST}
`,
  ).map((rule) =>
    rule.rule_id === 'goal_claimable_sticky'
      ? { ...rule, progress_state: 'can_claim', replacement_policy: 'claimable_sticky_allow_overflow' }
      : rule,
  );
}

/** What the quick bar recommends on the way to a task. */
export const taskRecommendationRules = table(
  'task_recommendation_rules',
  [
    'rule_id',
    'priority',
    'context_source',
    'trigger_state',
    'input_count',
    'candidate_source',
    'candidate_scope',
    'path_depth',
    'include_locked_purchasable',
    'include_intermediate_results',
    'include_locked_unpurchasable',
    'weight',
    'max_count',
    'max_result_tier_ahead',
    'visual_style',
    'hint_text',
  ],
  { enabled: 1, design_note: '' },
  `
tracked_task_empty_next_action | 1000 | tracking_task | empty_slots | 0 | task_path_next_action | tutorial|daily|goal | 3 | 1 | 1 | 1 | 320 | 8 | 0 | soft_ring | 看看这些近程方向
tracked_task_slot_completion | 1100 | tracking_task | slot_changed | -1 | task_path_recipe_completion | tutorial|daily|goal | 3 | 1 | 1 | 1 | 520 | 6 | 0 | gold_steam | 沿当前思路看看这些方向
tracked_task_purchase_missing | 1050 | tracking_task | empty_slots | 0 | task_path_missing_purchasable | tutorial|daily|goal | 3 | 1 | 0 | 0 | 420 | 3 | 0 | purchase_glow | 可能还缺这些可购买元素
tracked_task_intermediate_goal | 980 | tracking_task | empty_slots | 0 | task_path_intermediate_result | tutorial|daily|goal | 3 | 0 | 1 | 1 | 260 | 6 | 0 | soft_ring | 也可以先试试这些中间步骤
visible_task_soft_context | 300 | visible_task_window | empty_slots | 0 | visible_task_direct_input | daily|goal | 2 | 0 | 0 | 1 | 80 | 6 | 0 | soft_ring | 这些方向可能值得试试
generic_exploration_fallback | 100 | generic_recipe | slot_changed | -1 | generic_recipe_completion | any | 0 | 1 | 0 | 1 | 90 | 8 | 2 | soft_ring | 试试还能通向新结果的元素
claimable_no_recipe_recommend | 1200 | tracking_task | any | -1 | claimable_notice_then_fallback | tutorial|daily|goal | 0 | 0 | 0 | 0 | 0 | 0 | 0 | none | 已完成，可领取奖励
`,
);
