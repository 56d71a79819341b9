import { table } from './table.ts';

/** What hints cost. */
export const hintRules = table(
  'hint_rules',
  [
    'hint_rule_id',
    'hint_level',
    'trigger_condition',
    'cost_currency',
    'cost_amount',
    'allowed_recipe_state',
    'reveal_scope',
    'cooldown_attempts',
    'hint_name',
  ],
  { design_note: '' },
  `
free_weak_after_fail | 1 | same_combo_fail_count>=2 | none | 0 | any | missing_direction | 1 | 免费弱提示
locked_element_info_reveal | 2 | player_click_locked_element | hint_ticket | 1 | locked_element | element_icon_and_name | 0 | 揭示元素信息
recipe_input_reveal | 3 | player_click_recipe_hint_button | hint_ticket | 1 | locked_element_revealed | one_required_input | 0 | 揭示一种材料
`,
);

/** What a tap on an element that is still dark does. */
export const lockedElementHintRules = table(
  'locked_element_hint_rules',
  [
    'rule_id',
    'rule_name',
    'trigger_action',
    'target_state',
    'cost_currency',
    'cost_amount',
    'insufficient_action',
    'per_hint_effect',
    'locked_display',
    'revealed_display',
    'favorite_rule',
    'long_press_rule',
    'hint_button_count_rule',
  ],
  { design_note: '' },
  `
locked_element_info_reveal | 点击未解锁元素揭示信息 | tap_locked_element | not_unlocked_and_not_revealed | hint_ticket | 1 | open_hint_ticket_supply_panel | mark_revealed_locked_element_ids | black_icon|hide_name|hide_favorite | show_icon|show_name|hide_favorite | always_hide_until_real_unlock | after_reveal_long_press_show_recipe_hint_buttons | none
recipe_input_reveal | 点击提示配方按钮揭示输入 | tap_recipe_hint_button | revealed_but_not_unlocked_element | hint_ticket | 1 | open_hint_ticket_supply_panel | mark_one_recipe_id_input_element_id | show_icon|show_name|hide_favorite | show_one_recipe_input | always_hide_until_real_unlock | show_recipe_hint_buttons | source_recipe_input_count
locked_element_purchase | 未解锁采购元素购买 | tap_locked_element_purchase_button | not_unlocked_and_purchasable=1 | soft_currency | 0 | open_soft_currency_ad_supply_panel | unlock_element_after_soft_currency_cost | show_icon|show_name|show_price|show_purchase_button|hide_favorite | show_icon|show_name|show_price|show_purchase_button|hide_favorite | show_after_purchase_unlock | purchase_only_no_recipe_hint_buttons | none
`,
);

/** The heaviest text of a group and level is shown. */
export const hintTexts = table(
  'hint_texts',
  ['hint_text_id', 'hint_group', 'hint_level', 'missing_role', 'weight', 'text'],
  {},
  `
hint_basic_need_heat | basic_pair | 1 | method | 100 | 两项先试“饮品+原料”或“原料+器具”；也可以先用水、火、冰调出热水、冰水这类基础元素。
hint_basic_need_water | basic_pair | 2 | ingredient | 80 | 手上已有一杯饮品时，给它配一种原料或小料；不要把两样不相干的东西硬凑在一起。
hint_triplet_need_seasoning | advanced_triplet | 1 | seasoning | 100 | 三项先保留一两种原料，再补一种小料，比如糖、糖浆或配料。
hint_triplet_need_method | advanced_triplet | 2 | method | 90 | 三项先保留原料，再补一种工艺或器具，比如煮、榨汁机、搅拌机；没有合适的工艺时先去合成。
hint_quad_need_flavor | master_quad | 1 | flavor | 100 | 四项先保留几种原料和一种工艺；带地方特色的饮品，再补一种匹配的风格。
hint_hidden_soft | hidden_recipe | 1 | unknown | 100 | 这杯有点特别，先从相近的饮品或同类原料找灵感。
`,
);

export const failHintGroups = table(
  'fail_hint_groups',
  ['fail_group_id', 'match_condition', 'hint_group', 'default_text', 'fail_group_name'],
  { tone: '温和', used_by: 'merge_failure' },
  `
basic_pair | input_count=2 | basic_pair | 两项配方最常见的是“饮品+原料”“饮品+小料”和“原料+工艺”，也常用到水、火、冰，先按这几类重组。 | 两项配方
advanced_triplet | input_count=3 | advanced_triplet | 三项配方多为“两种原料+小料”或“原料+水火冰+工艺”，先按这两类重组。 | 三项配方
master_quad | input_count=4 | master_quad | 四项配方多为“几种原料+小料+工艺”，带地方特色的再加一种风格，先补齐这些类型再试。 | 四项配方
duplicate_input | has_duplicate_input | basic_pair | 同一种元素重复放入不会产生新变化。 | 重复放入
`,
);

/** What the bar does after so many failures in a row. */
export const failedAttemptRules = table(
  'failed_attempt_rules',
  [
    'rule_id',
    'fail_count_min',
    'fail_count_max',
    'response_type',
    'hint_level',
    'consume_energy',
    'count_daily_task',
    'ui_effect',
  ],
  { design_note: '' },
  `
fail_1 | 1 | 1 | normal_fail_text | 0 | 0 | 1 | soft_shake
fail_2 | 2 | 2 | free_weak_hint | 1 | 0 | 1 | hint_chip_glow
fail_3 | 3 | 4 | offer_medium_hint | 2 | 0 | 1 | hint_button_red_dot
fail_5_plus | 5 | 99 | offer_strong_hint_or_task | 3 | 0 | 1 | hint_button_pulse
`,
);
