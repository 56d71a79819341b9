import { table } from './table.ts';

/** The eight places of the prize wheel: the free spin, and the spin after an advert. */
export const culinaryWheelRewards = table(
  'culinary_wheel_rewards',
  [
    'slot_index',
    'wheel_reward_id',
    'effect_id',
    'second_spin_effect_id',
    'weight',
    'player_text',
    'reward_name',
    'second_spin_reward_name',
  ],
  {
    second_spin_exclude_rule: 'not_applicable_separate_effect_pool',
    second_spin_grade_rule: 'fixed_grade_ii_delayed_pool',
    second_spin_player_text: '{resolved_effect_player_text}',
    duplicate_group: '',
    enabled: 1,
    design_note: '',
  },
  `
1 | wheel_unlock_low_ingredient | effect_unlock_ingredient_i | effect_purchase_discount_ii | 1 | 解锁低阶原料：{target_name} | 低阶原料 | 熟客折扣
2 | wheel_unlock_mid_ingredient | effect_unlock_ingredient_ii | effect_purchase_gift_ii | 1 | 解锁中阶原料：{target_name} | 中阶原料 | 采购回礼
3 | wheel_unlock_low_seasoning | effect_unlock_seasoning_i | effect_task_bonus_ii | 1 | 解锁低阶小料：{target_name} | 低阶小料 | 订单加赏
4 | wheel_unlock_mid_seasoning | effect_unlock_seasoning_ii | effect_new_dish_bounty_ii | 1 | 解锁中阶小料：{target_name} | 中阶小料 | 新品悬赏
5 | wheel_unlock_low_method | effect_unlock_method_i | effect_exploration_ticket_ii | 1 | 解锁低阶工艺：{target_name} | 低阶工艺 | 探索赠卡
6 | wheel_unlock_mid_method | effect_unlock_method_ii | effect_mentorship_promise_ii | 1 | 解锁中阶工艺：{target_name} | 中阶工艺 | 师承约定
7 | wheel_unlock_low_flavor | effect_unlock_flavor_i | effect_encounter_acceleration_ii | 1 | 解锁低阶风格：{target_name} | 低阶风格 | 奇遇加速
8 | wheel_unlock_mid_flavor | effect_unlock_flavor_ii | effect_encounter_coin_bonus_ii | 1 | 解锁中阶风格：{target_name} | 中阶风格 | 奇遇赏钱
`,
);
