import { table } from './table.ts';

export const uiCategoryTabs = table(
  'ui_category_tabs',
  [
    'category_id',
    'category_name',
    'sort_order',
    'icon_name',
    'match_rule',
    'default_chip_id',
    'unlock_condition_type',
    'unlock_condition_value',
    'color_token',
    'recommend_weight',
  ],
  {},
  `
ingredient | 原料 | 10 | cat_ingredient | drawer_category=ingredient | ingredient_all | default |  | bamboo_green | 100
seasoning | 小料 | 20 | cat_seasoning | drawer_category=seasoning | seasoning_all | default |  | golden_yellow | 85
method | 工艺 | 30 | cat_method | drawer_category=method | method_all | default |  | cinnabar_red | 95
flavor | 风格 | 40 | cat_flavor | drawer_category=flavor | flavor_all | default |  | porcelain_blue | 75
dish | 饮品 | 50 | cat_dish | drawer_category=dish | dish_all | recipe_unlock | first_dish | cinnabar_red | 55
`,
);

export const uiFilterChips = table(
  'ui_filter_chips',
  ['chip_id', 'category_id', 'filter_rule'],
  { chip_name: '全部', sort_order: 10, visible_rule: 'always' },
  `
ingredient_all | ingredient | drawer_category=ingredient
seasoning_all | seasoning | drawer_category=seasoning
method_all | method | drawer_category=method
flavor_all | flavor | drawer_category=flavor
dish_all | dish | drawer_category=dish
`,
);

export const uiQuickBarRules = table(
  'ui_quick_bar_rules',
  [
    'slot_id',
    'slot_name',
    'sort_order',
    'source_type',
    'max_count',
    'priority_rule',
    'refresh_trigger',
    'visual_badge',
    'config_ref',
  ],
  { drag_enabled: 1 },
  `
recent | 最近使用 | 10 | runtime_recent | 8 | last_used_time desc | drag_to_slot|merge_success |  | element_ui_meta.xlsx
recommend | 推荐合成 | 20 | rule_recommend | 5 | recommend_score desc | slot_changed|task_changed | gold_steam | recommendation_rules.xlsx
new | 新获得 | 30 | runtime_new_unlock | 5 | unlock_time desc | first_unlock | red_dot_new | unlock_presentation.xlsx
favorite | 收藏 | 40 | runtime_favorite | 8 | favorite_order asc | favorite_changed | star | player_save
`,
);

/** The ids stand in the saves of players. */
export const sortingModes = table(
  'sorting_modes',
  [
    'sort_id',
    'sort_name',
    'sort_order',
    'sort_rule',
    'visible_rule',
    'default_for_state',
    'filter_rule',
    'combine_rule',
  ],
  {},
  `
recent | 最近 | 10 | exploration_score desc,default_sort asc | always | collapsed | recent_element_ids contains element_id | AND
common | 常用 | 20 | exploration_score desc,default_sort asc | always |  | element_use_counts[element_id]>0 | AND
new | 新获得 | 30 | exploration_score desc,new_queue_order asc,default_sort asc | has_new_unlock |  | new_element_ids contains element_id | AND
unused | 未使用 | 40 | exploration_score desc,default_sort asc | always |  | element_use_counts[element_id]=0 and unlocked_element_ids contains element_id | AND
`,
);

/** A negative weight holds a candidate back. */
export const recommendationRules = table(
  'recommendation_rules',
  [
    'rule_id',
    'trigger_state',
    'input_count',
    'candidate_category',
    'candidate_tag',
    'recipe_state',
    'weight',
    'max_count',
    'visual_style',
    'hint_text',
  ],
  { include_locked_candidates: 1, max_result_tier_ahead: 2 },
  `
empty_task | empty_slots | 0 | any | task_related | any | 180 | 10 | soft_ring | 看看当前可尝试的相关方向
empty_recent | empty_slots | 0 | any | recent | any | 0 | 0 | soft_ring | 最近使用仅作为筛选条件，不参与空槽探索优先排序
one_known | slot_changed | 1 | any | recipe_completion | unlockable | 150 | 10 | gold_steam | 看看这些还能延伸出的新结果
one_known_method_direct | slot_changed | 1 | method | recipe_completion | unlockable | 185 | 6 | gold_steam | 也可以试试能直接成型的做法
two_known | slot_changed | 2 | ingredient|method|seasoning|flavor | missing_role | unlockable | 170 | 6 | gold_steam | 继续判断还可能缺少哪些元素
three_known | slot_changed | 3 | any | final_piece | unlockable | 220 | 4 | question_spark | 最后一步仍保留多个合理方向
avoid_repeat_dish | slot_changed | 1 | dish | finished_food | any | -50 | 0 | dim | 成品饮品也能试，但先从原料、工艺或风格入手
empty_unlockable_explore | empty_slots | 0 | any | recipe_completion | unlockable | 35 | 12 | soft_ring | 试试还能通向新结果的元素
`,
);

/** Epic elements have no row: their badges last as long as the element itself says. */
export const unlockPresentation = table(
  'unlock_presentation',
  ['rarity', 'popup_style', 'title_template', 'vfx_id', 'sfx_id', 'quick_bar_keep_count', 'badge_text', 'color_token'],
  {},
  `
common | small_discovery_card | 发现了「{name}」 | vfx_unlock_steam | sfx_plate_light | 3 | 新 | rice_white
uncommon | discovery_card | 新发现：{name} | vfx_unlock_gold_steam | sfx_wok_success | 5 | 新 | bamboo_green
rare | regional_discovery_card | 特色名饮：{name} | vfx_unlock_fireworks | sfx_gong_soft | 8 | 珍 | cinnabar_red
legendary | banquet_discovery_card | 招牌上新：{name} | vfx_unlock_banquet | sfx_gong_grand | 12 | 绝 | golden_yellow
`,
);
