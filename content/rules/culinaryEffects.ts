import { table } from './table.ts';

const GRADE_NAMES: Readonly<Record<string, string>> = { I: '街坊', II: '名店', III: '传世' };
/** What an effect is worth, in adverts. */
const WORTH: Readonly<Record<string, [min: number, max: number]>> = { I: [1.5, 2], II: [2, 2.5], III: [2.5, 3] };
/** Effects that hand out elements name where those come from. */
const GIVING_TYPES = ['purchase_gift', 'mentorship_promise'];

const UNREAD = {
  grade_name: '',
  consume_trigger: '',
  value_min_aeu: '' as const,
  value_max_aeu: '' as const,
  expected_aeu: '' as const,
  snapshot_required_fields: '',
  icon_key: '',
  design_note: '',
};

/** Take effect at once: an element of the grade's tiers, or coins where none is left. */
const unlocks = table(
  'culinary_effects',
  ['effect_id', 'effect_name', 'effect_type', 'grade', 'target_tier_min', 'target_tier_max', 'player_text'],
  {
    ...UNREAD,
    effect_scope: 'free_unlock',
    payout_mode: 'immediate_unlock',
    unlock_source: 'culinary_mentorship',
    amount: 0,
    quantity: 1,
    duration_count: 0,
    rate_bp: 0,
    fallback_amount: 160,
    target_value_min: 0,
    target_value_max: 0,
    target_rule: 'none',
    stack_rule: 'none',
    enabled: 1,
  },
  `
effect_unlock_ingredient_i | 原料点拨 | unlock_ingredient | I | 1 | 4 | 解锁原料：{target_name}
effect_unlock_ingredient_ii | 原料点拨 | unlock_ingredient | II | 5 | 8 | 解锁原料：{target_name}
effect_unlock_ingredient_iii | 原料点拨 | unlock_ingredient | III | 9 | 12 | 解锁原料：{target_name}
effect_unlock_seasoning_i | 小料点拨 | unlock_seasoning | I | 1 | 4 | 解锁小料：{target_name}
effect_unlock_seasoning_ii | 小料点拨 | unlock_seasoning | II | 5 | 8 | 解锁小料：{target_name}
effect_unlock_seasoning_iii | 小料点拨 | unlock_seasoning | III | 9 | 12 | 解锁小料：{target_name}
effect_unlock_method_i | 工艺点拨 | unlock_method | I | 1 | 4 | 解锁工艺：{target_name}
effect_unlock_method_ii | 工艺点拨 | unlock_method | II | 5 | 8 | 解锁工艺：{target_name}
effect_unlock_method_iii | 工艺点拨 | unlock_method | III | 9 | 12 | 解锁工艺：{target_name}
effect_unlock_flavor_i | 风格点拨 | unlock_flavor | I | 1 | 4 | 解锁风格：{target_name}
effect_unlock_flavor_ii | 风格点拨 | unlock_flavor | II | 5 | 8 | 解锁风格：{target_name}
effect_unlock_flavor_iii | 风格点拨 | unlock_flavor | III | 9 | 12 | 解锁风格：{target_name}
`,
);

/** Wait in a queue for their moment. The value band is in coins. */
const delayed = table(
  'culinary_effects',
  [
    'effect_id',
    'effect_name',
    'effect_type',
    'grade',
    'amount',
    'quantity',
    'duration_count',
    'rate_bp',
    'target_tier_min',
    'target_tier_max',
    'target_value_min',
    'target_value_max',
    'target_rule',
    'player_text',
  ],
  {
    ...UNREAD,
    effect_scope: 'delayed_ad',
    payout_mode: 'queued_delayed',
    stack_rule: 'sequential_queue_by_effect_type',
    unlock_source: '',
    fallback_amount: 0,
    enabled: 1,
  },
  `
effect_purchase_discount_i | 熟客折扣 | purchase_discount | I | 0 | 0 | 0 | 9000 | 0 | 0 | 293 | 390 | snapshot_next_purchases_until_savings_in_value_band_exclude_if_unresolvable | 后续{resolved_count}次采购九折，预计省{resolved_amount}金币
effect_purchase_discount_ii | 熟客折扣 | purchase_discount | II | 0 | 0 | 0 | 8000 | 0 | 0 | 390 | 488 | snapshot_next_purchases_until_savings_in_value_band_exclude_if_unresolvable | 后续{resolved_count}次采购八折，预计省{resolved_amount}金币
effect_purchase_discount_iii | 熟客折扣 | purchase_discount | III | 0 | 0 | 0 | 7000 | 0 | 0 | 488 | 585 | snapshot_next_purchases_until_savings_in_value_band_exclude_if_unresolvable | 后续{resolved_count}次采购七折，预计省{resolved_amount}金币
effect_purchase_gift_i | 采购回礼 | purchase_gift | I | 0 | 1 | 3 | 0 | 0 | 0 | 293 | 390 | snapshot_locked_purchasable_task_ingredient_in_value_band | 再采购3次，获得{target_names}
effect_purchase_gift_ii | 采购回礼 | purchase_gift | II | 0 | 1 | 2 | 0 | 0 | 0 | 390 | 488 | snapshot_locked_purchasable_task_ingredient_in_value_band | 再采购2次，获得{target_names}
effect_purchase_gift_iii | 采购回礼 | purchase_gift | III | 0 | 2 | 1 | 0 | 0 | 0 | 488 | 585 | snapshot_one_or_two_locked_purchasable_task_ingredients_in_value_band | 再采购1次，获得{target_names}
effect_task_bonus_i | 订单加赏 | task_bonus | I | 300 | 0 | 0 | 20000 | 0 | 0 | 300 | 300 | snapshot_future_task_claim_count_until_bonus_cap | 之后完成的{resolved_count}个任务奖励翻倍，最多多得300金币
effect_task_bonus_ii | 订单加赏 | task_bonus | II | 390 | 0 | 0 | 20000 | 0 | 0 | 390 | 390 | snapshot_future_task_claim_count_until_bonus_cap | 之后完成的{resolved_count}个任务奖励翻倍，最多多得390金币
effect_task_bonus_iii | 订单加赏 | task_bonus | III | 585 | 0 | 0 | 20000 | 0 | 0 | 585 | 585 | snapshot_future_task_claim_count_until_bonus_cap | 之后完成的{resolved_count}个任务奖励翻倍，最多多得585金币
effect_new_dish_bounty_i | 新品悬赏 | new_dish_bounty | I | 80 | 0 | 4 | 0 | 0 | 0 | 320 | 320 | none | 后续4款新品各得80金币
effect_new_dish_bounty_ii | 新品悬赏 | new_dish_bounty | II | 90 | 0 | 5 | 0 | 0 | 0 | 450 | 450 | none | 后续5款新品各得90金币
effect_new_dish_bounty_iii | 新品悬赏 | new_dish_bounty | III | 95 | 0 | 6 | 0 | 0 | 0 | 570 | 570 | none | 后续6款新品各得95金币
effect_exploration_ticket_i | 探索赠卡 | exploration_ticket | I | 1 | 0 | 2 | 0 | 0 | 0 | 390 | 390 | none | 后续2个合成新元素各得配方卡×1
effect_exploration_ticket_ii | 探索赠卡 | exploration_ticket | II | 2 | 0 | 1 | 0 | 0 | 0 | 390 | 390 | none | 下个合成新元素获得配方卡×2
effect_exploration_ticket_iii | 探索赠卡 | exploration_ticket | III | 3 | 0 | 1 | 0 | 0 | 0 | 585 | 585 | none | 下个合成新元素获得配方卡×3
effect_mentorship_promise_i | 师承约定 | mentorship_promise | I | 0 | 1 | 3 | 0 | 1 | 4 | 320 | 320 | snapshot_random_locked_non_dish_element_tier_1_4_recipe_then_purchase | 再合成3个新元素，解锁{target_name}
effect_mentorship_promise_ii | 师承约定 | mentorship_promise | II | 0 | 1 | 2 | 0 | 5 | 8 | 450 | 450 | snapshot_random_locked_non_dish_element_tier_5_8_recipe_then_purchase | 再合成2个新元素，解锁{target_name}
effect_mentorship_promise_iii | 师承约定 | mentorship_promise | III | 0 | 1 | 1 | 0 | 9 | 12 | 570 | 570 | snapshot_random_locked_non_dish_element_tier_9_12_recipe_then_purchase | 再合成1个新元素，解锁{target_name}
effect_encounter_acceleration_i | 奇遇加速 | encounter_acceleration | I | 0 | 0 | 3 | 0 | 0 | 0 | 320 | 320 | after_new_element_count_force_grade_i_encounter | 再合成3个新元素，触发街坊奇遇
effect_encounter_acceleration_ii | 奇遇加速 | encounter_acceleration | II | 0 | 0 | 2 | 0 | 0 | 0 | 450 | 450 | after_new_element_count_force_grade_ii_encounter | 再合成2个新元素，触发名店奇遇
effect_encounter_acceleration_iii | 奇遇加速 | encounter_acceleration | III | 0 | 0 | 1 | 0 | 0 | 0 | 570 | 570 | after_new_element_count_force_grade_iii_encounter | 再合成1个新元素，触发传世奇遇
effect_encounter_coin_bonus_i | 奇遇赏钱 | encounter_coin_bonus | I | 75 | 0 | 4 | 0 | 0 | 0 | 300 | 300 | next_encounters_extra_coins | 后续4次奇遇各得75金币
effect_encounter_coin_bonus_ii | 奇遇赏钱 | encounter_coin_bonus | II | 90 | 0 | 5 | 0 | 0 | 0 | 450 | 450 | next_encounters_extra_coins | 后续5次奇遇各得90金币
effect_encounter_coin_bonus_iii | 奇遇赏钱 | encounter_coin_bonus | III | 95 | 0 | 6 | 0 | 0 | 0 | 570 | 570 | next_encounters_extra_coins | 后续6次奇遇各得95金币
`,
).map((effect) => {
  const [min, max] = WORTH[effect.grade]!;
  return {
    ...effect,
    unlock_source: GIVING_TYPES.includes(effect.effect_type) ? 'culinary_encounter_delayed_ad' : '',
    value_min_aeu: min,
    value_max_aeu: max,
    expected_aeu: (min + max) / 2,
  };
});

export const culinaryEffects = [...unlocks, ...delayed].map((effect) => ({
  ...effect,
  grade_name: GRADE_NAMES[effect.grade]!,
  icon_key: `effect_${effect.effect_type}`,
}));
