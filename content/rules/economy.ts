import { table } from './table.ts';

export const currencies = table(
  'currencies',
  [
    'currency_id',
    'currency_name',
    'currency_type',
    'initial_amount',
    'max_amount',
    'show_in_top_bar',
    'icon',
    'gain_sources',
    'spend_uses',
  ],
  { icon_atlas: 'atlas_ui_common', design_note: '' },
  `
soft_currency | 金币 | soft | 0 | 999999 | 1 | icon_coin_copper | 任务|图鉴|吧台订单|看广告 | 采购元素|吧台装扮|兑换配方卡
hint_ticket | 配方卡 | ticket | 3 | 99 | 1 | icon_hint_ticket | 广告|探索赠卡|常客故事 | 揭示元素|揭示材料
energy | 体力 | stamina | 30 | 30 | 0 | icon_energy | 每日恢复|看广告 | 调制
fame | 口碑 | feature | 0 | 999999999 | 0 | icon_fame | 饮品街挂机|派对|风味周 | 店铺升级|店铺建设
`,
);

/** Where an advert is offered. */
const AD_SCENES: readonly [action: RegExp, scene: string][] = [
  [/encounter/, 'culinary_encounter'],
  [/food_street|blackboard/, 'food_street'],
  [/shop_cat/, 'shop_cat'],
  [/fortune|regular_guest|counter_order|today_board|seven_day/, 'bar_journal'],
];

/** The rows that have no fame of their own to give stay out of the dialog that offers fame. */
export const adRewardRules = table(
  'ad_reward_rules',
  [
    'ad_reward_id',
    'placement_id',
    'reward_action_type',
    'reward_currency_id',
    'reward_amount',
    'reward_id',
    'daily_limit',
    'cooldown_seconds',
    'shared_daily_limit_group',
    'shared_daily_limit',
    'unlock_condition',
    'reward_name',
    'display_text',
  ],
  {
    trigger_scene: '',
    ui_entry: '',
    enabled: 1,
    design_note: '',
    instance_limit: 0,
    idempotency_key_source: '',
    interstitial_suppression_seconds: 120,
    failure_behavior: '',
    success_behavior: '',
  },
  `
ad_hint_ticket_shortage | rewarded_hint_ticket | currency_grant | hint_ticket | 1 | reward_ad_hint_ticket | 0 | 0 |  |  | ads_enabled=true&hint_ticket_enabled=true | 看广告领配方卡 | 观看广告获得配方卡 x1。
ad_energy_refill | rewarded_energy | currency_grant | energy | 10 | reward_ad_energy | 3 | 120 |  |  | ads_enabled=true&energy_enabled=true | 体力补充广告 | 观看广告恢复体力 x10。
ad_soft_currency_shortage | rewarded_soft_currency | currency_grant | soft_currency | 195 | reward_ad_soft_currency | 0 | 0 |  |  | ads_enabled=true | 金币补充广告 | 观看广告获得金币 x195。
ad_encounter_premium_choice | rewarded_encounter_premium_choice | enqueue_snapshotted_encounter_delayed_effect |  | 0 |  | 999999 | 0 |  | 999999 | ads_enabled=true&culinary_encounter.enabled=true | 奇遇专属结果 | 观看视频，领取该专属结果
ad_encounter_wheel_second_spin | rewarded_encounter_wheel_second_spin | enqueue_snapshotted_wheel_delayed_effect |  | 0 |  | 999999 | 0 |  | 999999 | ads_enabled=true&culinary_encounter.enabled=true&wheel_first_spin_resolved=true | 转杯再来一次 | 观看视频，再转一次并获得延时效果
ad_encounter_daily_limit_plus_one | rewarded_encounter_daily_limit_plus_one | increase_culinary_encounter_daily_limit |  | 1 |  | 20 | 0 |  |  | ads_enabled=true&culinary_encounter.enabled=true | 当日奇遇次数上限+1 | 观看广告，当日奇遇次数上限 +1
ad_food_street_idle_double | rewarded_food_street_idle_double | multiply_food_street_idle_claim | fame | 0 |  | 3 | 0 | food_street_daily | 9 | ads_enabled=true&food_street.enabled=true&food_street_opened_shop_count>0 | 挂机口碑翻倍 | 观看视频，本次挂机口碑翻倍
ad_food_street_banquet_double | rewarded_food_street_banquet_double | multiply_food_street_banquet_claim | fame | 0 |  | 1 | 0 | food_street_daily | 9 | ads_enabled=true&food_street.enabled=true&food_street_opened_shop_count>0 | 派对奖励翻倍 | 观看视频，本次派对奖励翻倍
ad_food_street_fame_direct | rewarded_food_street_fame_direct | grant_scaled_food_street_fame | fame | 100 |  | 5 | 0 | food_street_daily | 9 | ads_enabled=true&food_street.enabled=true&food_street_opened_shop_count>0 | 直接获得口碑 | 观看视频，获得随饮品街等级成长的口碑
ad_food_street_idle_cap_upgrade | rewarded_food_street_idle_cap_upgrade | increase_food_street_idle_cap |  | 4 |  | 999999 | 0 |  |  | ads_enabled=true&food_street.enabled=true&food_street_opened_shop_count>0 | 挂机上限提升 | 观看视频，挂机累计上限永久 +4小时
ad_shop_cat_treat | rewarded_shop_cat_treat | shop_cat_treat_energetic |  | 80 |  | 999999 | 0 |  | 999999 | ads_enabled=true | 奶盖小鱼干 | 观看视频喂小鱼干，寻宝必带金币与线索
ad_shop_cat_instant_return | rewarded_shop_cat_instant_return | shop_cat_instant_return |  | 0 |  | 999999 | 0 |  | 999999 | ads_enabled=true | 猫薄荷召回 | 摇晃猫薄荷，立刻召回奶盖带回寻宝结果
ad_daily_fortune_reroll | rewarded_daily_fortune_reroll | daily_fortune_reroll |  | 1 |  | 3 | 0 |  | 3 | ads_enabled=true | 今日饮签换签 | 看广告再换一支今日饮签
ad_regular_guest_extra_visit | rewarded_regular_guest_extra_visit | regular_guest_extra_visit |  | 1 |  | 2 | 0 |  | 2 | ads_enabled=true | 常客加时 | 点亮加时灯牌，今天多接待1位常客
ad_regular_guest_encore_boost | rewarded_regular_guest_encore_boost | regular_guest_encore_boost |  | 1 |  | 2 | 0 |  | 2 | ads_enabled=true | 常客双倍礼 | 看广告给本单常客赠双倍口碑礼
ad_counter_order_extra | rewarded_counter_order_extra | counter_order_extra_quota |  | 1 |  | 2 | 0 |  | 2 | ads_enabled=true | 加急暗号单 | 点亮加急吧台灯，今天多接 1 份暗号现调单
ad_today_board_bonus | rewarded_today_board_bonus | today_board_bonus_coins | soft_currency | 200 |  | 1 | 0 |  | 1 | ads_enabled=true | 营业满档奖金 | 看广告再领 200 金币营业满档奖金
ad_blackboard_hot_sale | rewarded_blackboard_hot_sale | street_blackboard_hot_sale_payout | soft_currency | 0 |  | 1 | 0 |  | 1 | ads_enabled=true&food_street.enabled=true&food_street_opened_shop_count>0 | 主推热卖 | 观看视频，领取今日主推热卖金币
ad_seven_day_opening_double | rewarded_seven_day_opening_double | seven_day_opening_gift_double | soft_currency | 0 |  | 1 | 0 |  | 1 | ads_enabled=true | 开张礼双倍 | 看广告双倍领取今日开张礼
`,
).map((rule) => {
  const scene = AD_SCENES.find(([action]) => action.test(rule.ad_reward_id))?.[1] ?? 'resource_supplement';
  const isSecondSpin = rule.ad_reward_id === 'ad_encounter_wheel_second_spin';
  return { ...rule, trigger_scene: scene, ui_entry: scene, instance_limit: isSecondSpin ? 1 : 0 };
});

export const currencyPurchaseRules = table(
  'currency_purchase_rules',
  [
    'purchase_id',
    'purchase_name',
    'cost_currency_id',
    'cost_amount',
    'target_currency_id',
    'target_amount',
    'daily_limit',
    'cooldown_seconds',
    'unlock_condition',
    'ui_entry',
    'display_text',
  ],
  { enabled: 1, design_note: '' },
  `
buy_hint_ticket_with_soft_currency | 金币购买配方卡 | soft_currency | 390 | hint_ticket | 1 | 0 | 0 | currency_purchase_enabled=true&hint_ticket_enabled=true | hint_ticket_supply_panel|locked_element_hint_shortage | 花费金币 x390 购买配方卡 x1
buy_energy_with_soft_currency | 金币购买体力 | soft_currency | 80 | energy | 10 | 5 | 0 | currency_purchase_enabled=true&energy_enabled=true | energy_shortage_if_enabled|resource_plus | 花费金币 x80 恢复体力 x10
`,
);
