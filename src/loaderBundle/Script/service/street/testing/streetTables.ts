/*
 * Builds the table set that street tests load in place of the game's real tables. The ids of shops
 * and drinks are constants worked out at import, and streetTables puts them into the rows, so a
 * test and its tables name the same drink by the same constant. It starts from the book of
 * collectionTables, extends the elements, settings and currencies of firstDrinkTables, and adds
 * the sections of the street itself. Its rows are built anew on each call, and only the
 * food_street settings can be varied from outside.
 */
import type { Rarity } from '../../../config/ConfigTypes';
import { collectionTables, dishesOf } from '../../testing/collectionTables';
import { elementRow, type FixtureTables, firstDrinkTables } from '../../testing/fixtureTables';

export const CAFE = 'food_street_shop_cafe';
export const MILK_TEA = 'food_street_shop_milk_tea';
/** Its highest level is 2. */
export const WINE_BAR = 'food_street_shop_wine_bar';
/**
 * Its row has `enabled: 0`, yet it gets level assets and a volume in the book like the others, so
 * a test can tell a disabled shop from an unknown one.
 */
export const DISABLED_SHOP = 'food_street_shop_izakaya';

/** The café's first volume. The first two are a pair, as are the second and third, and the third and fourth. */
export const [MOCHA, LATTE, ESPRESSO, COLD_BREW] = dishesOf('cafe', 1, 4) as [string, string, string, string];
/** Each alone in its volume. */
export const FLAT_WHITE = dishesOf('cafe', 2, 1)[0]!;
/**
 * The wine bar's book holds this one drink.
 */
export const RED_WINE = dishesOf('wine_bar', 1, 1)[0]!;
/**
 * Both stand in the tea shop's single volume, and no synergy row names them.
 */
export const [PEARL_TEA, TARO_TEA] = dishesOf('milk_tea', 1, 2) as [string, string];

/**
 * Name and rarity become the element row of each drink. The names matter too: 珍珠奶茶 holds 茶, so the
 * week's tea theme matches it without any tag.
 */
const DRINKS: Readonly<Record<string, readonly [name: string, rarity: Rarity]>> = {
  [MOCHA]: ['摩卡', 'rare'],
  [LATTE]: ['拿铁', 'common'],
  [ESPRESSO]: ['浓缩', 'uncommon'],
  [COLD_BREW]: ['冷萃', 'common'],
  [FLAT_WHITE]: ['馥芮白', 'epic'],
  [PEARL_TEA]: ['珍珠奶茶', 'legendary'],
  [TARO_TEA]: ['芋泥奶茶', 'common'],
  [RED_WINE]: ['红酒', 'common'],
};

/**
 * Holds the eight drinks above and none of the disabled shop.
 */
export const ALL_DRINKS = Object.keys(DRINKS);

/**
 * Written as rows of the `food_street` section, one for each key. The idle cap can grow from 4 to
 * 12 hours in two steps of 4, and 20,000 basis points double a claim.
 */
const SETTINGS = {
  enabled: true,
  menu_signature_candidate_scope: 'unlocked_dishes_in_shop_theme_all_collection_groups',
  menu_support_candidate_scope: 'all_unlocked_dishes',
  menu_candidate_ignore_collection_groups: true,
  menu_candidate_sort_mode: 'base_popularity_desc_only',
  menu_candidate_equal_value_order: 'dish_id_asc_stability_only',
  synergy_bonus_cap_bp: 6000,
  idle_default_cap_hours: 4,
  idle_cap_step_hours: 4,
  idle_max_cap_hours: 12,
  idle_claim_double_multiplier_bp: 20_000,
  idle_claim_double_min_minutes: 60,
};

/**
 * The tag serves as id suffix, theme and business alike, so it must be the key under which the
 * book lists the shop's drinks. The theme name is the first two characters: 葡萄酒馆 gives 葡萄.
 */
const shop = (tag: string, shop_name: string, max_shop_level: number, enabled: 0 | 1 = 1) => ({
  shop_id: `food_street_shop_${tag}`,
  enabled,
  theme_id: tag,
  business_tag: tag,
  shop_name,
  theme_name: shop_name.slice(0, 2),
  unlock_completed_groups: 1,
  max_shop_level,
});

/**
 * Every pair belongs to the café, and its number also sets its place in the sort order. The three
 * pairs used below add up to 2000 + 2500 + 1550 = 6050 basis points, just above the cap of 6000 in
 * SETTINGS, so a menu with all four drinks can reach that cap.
 */
const pair = (number: number, synergy_name: string, dish_a_id: string, dish_b_id: string, bonus_bp: number) => ({
  synergy_id: `pair_${number}`,
  shop_id: CAFE,
  synergy_name,
  icon_asset: `icon_pair_${number}`,
  dish_a_id,
  dish_b_id,
  bonus_bp,
  sort_order: number,
});

/** A street of four shops, with the game's own levels and prices; `settings` replace those of its section. */
export function streetTables(settings: Readonly<Record<string, string | number | boolean>> = {}): FixtureTables {
  // Each number is the count of drinks in one volume. They must cover what dishesOf is asked for
  // above: four in the café's first volume and one in its second.
  const book = collectionTables({ drinks: { cafe: [4, 1], milk_tea: [2], wine_bar: [1], izakaya: [1] } });
  const shops = [
    shop('cafe', '咖啡馆', 5),
    shop('milk_tea', '奶茶店', 5),
    shop('wine_bar', '葡萄酒馆', 2),
    shop('izakaya', '居酒屋', 4, 0),
  ];
  // Every shop gets asset rows for all five levels, even the wine bar, which ends at 2. Level 1
  // has one signature and one support slot and costs nothing; level 3 has 2 and 2 and costs
  // 90,000; level 5 has 3 and 3 and costs 250,000. The project cap of 10 a level must agree with
  // `required_shop_level` further down: project level 10 needs shop level 1, and 11 needs 2. Five
  // levels thus cover the 50 project levels.
  const levels = [1, 2, 3, 4, 5];
  return {
    ...book,
    elements: [
      ...firstDrinkTables.elements!,
      ...Object.entries(DRINKS).map(([id, [name, rarity]]) => elementRow(id, name, 'dish', { rarity })),
    ],
    collection_groups: book.collection_groups!.map((group) => ({
      ...group,
      member_count: book.collection_entries!.filter((entry) => entry.group_id === group.group_id).length,
    })),
    game_config: [
      ...(firstDrinkTables.game_config ?? []),
      { section: 'economy', key: 'ads_enabled', value: true },
      ...Object.entries({ ...SETTINGS, ...settings }).map(([key, value]) => ({ section: 'food_street', key, value })),
    ],
    currencies: [...firstDrinkTables.currencies!, { currency_id: 'fame', currency_name: '口碑', initial_amount: 0 }],
    food_street_shops: shops,
    food_street_shop_levels: levels.map((level) => ({
      shop_level: level,
      required_completed_groups: level,
      project_level_cap: 10 * level,
      signboard_frame_asset: `lv${level}`,
      signature_slots: Math.floor(level / 2) + 1,
      support_slots: Math.ceil(level / 2),
      major_upgrade_cost: level === 1 ? 0 : 10_000 * level ** 2,
    })),
    food_street_shop_level_assets: shops.flatMap(({ shop_id }) =>
      levels.map((shop_level) => ({ shop_id, shop_level, interior_asset: `${shop_id}_${shop_level}` })),
    ),
    food_street_projects: Object.entries({ tableware: '器皿', plating: '装饰', service: '服务' }).map(([id, name]) => ({
      project_id: id,
      project_name: name,
      icon: `icon_food_street_${id}`,
    })),
    food_street_project_levels: Array.from({ length: 50 }, (_, index) => index + 1).map((level) => ({
      project_level: level,
      required_shop_level: Math.ceil(level / 10),
      upgrade_cost: 10 * level ** 2,
      single_project_bonus_bp: 200 * level,
    })),
    food_street_dish_values: [
      { rarity: 'common', base_popularity: 10 },
      { rarity: 'uncommon', base_popularity: 12 },
      { rarity: 'rare', base_popularity: 14 },
      { rarity: 'epic', base_popularity: 17 },
      { rarity: 'legendary', base_popularity: 20 },
    ],
    food_street_synergies: [
      pair(1, '早安双杯', MOCHA, LATTE, 2000),
      pair(2, '浓淡相宜', LATTE, ESPRESSO, 2500),
      pair(3, '冷热双萃套餐', ESPRESSO, COLD_BREW, 1550),
    ],
    ad_reward_rules: [
      {
        ad_reward_id: 'ad_food_street_idle_double',
        placement_id: 'rewarded_idle_double',
        enabled: 1,
        reward_action_type: 'multiply_food_street_idle_claim',
        daily_limit: 3,
        shared_daily_limit_group: 'food_street_daily',
        shared_daily_limit: 9,
      },
      {
        ad_reward_id: 'ad_food_street_idle_cap_upgrade',
        placement_id: 'rewarded_idle_cap',
        enabled: 1,
        reward_action_type: 'increase_food_street_idle_cap',
        daily_limit: 999_999,
      },
      {
        ad_reward_id: 'ad_food_street_fame_direct',
        placement_id: 'rewarded_fame',
        enabled: 1,
        reward_action_type: 'grant_food_street_fame',
        unlock_condition: '',
        reward_currency_id: 'fame',
        reward_amount: 100,
        display_text: '观看广告获得口碑',
        daily_limit: 5,
      },
    ],
  };
}
