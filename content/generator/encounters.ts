import type { DishTags, Rarity } from './World.ts';

type EncounterTags = Pick<DishTags, 'primaryIngredient' | 'making' | 'scene'>;

const BY_INGREDIENT: Readonly<Record<string, string>> = {
  orchard_fruit: 'encounter_farmer_fresh_delivery',
  citrus: 'encounter_farmer_fresh_delivery',
  tropical_fruit: 'encounter_fishing_boat_arrival',
  coffee: 'encounter_fishing_boat_arrival',
  tea: 'encounter_mountain_goods_arrival',
  grain_nut: 'encounter_rice_shop_opening',
  spirit: 'encounter_rice_shop_opening',
  milk_dairy: 'encounter_noodle_shop_gift',
  cocoa_sweet: 'encounter_noodle_shop_gift',
  veggie_root: 'encounter_noodle_shop_gift',
};

const BY_MAKING: Readonly<Record<string, string>> = {
  blend: 'encounter_dim_sum_shopkeeper',
  iced: 'encounter_dim_sum_shopkeeper',
  espresso: 'encounter_stove_master',
  roast: 'encounter_stove_master',
  boil: 'encounter_stove_master',
  ferment: 'encounter_brewery_master',
  sparkle: 'encounter_brewery_master',
  brew: 'encounter_old_recipe_repair',
  cold_brew: 'encounter_old_recipe_repair',
  press: 'encounter_gourmet_tasting',
};

const MARKET_BY_SCENE: Readonly<Record<string, string>> = {
  morning: 'encounter_morning_market_bargain',
  night_bar: 'encounter_night_market_trial_sale',
  afternoon_tea: 'encounter_teahouse_reserved_seat',
  wellness: 'encounter_restaurant_order',
  warm_cozy: 'encounter_family_banquet_invitation',
};

const OCCASION_BY_SCENE: Readonly<Record<string, string>> = {
  celebration: 'encounter_banquet_steward',
  summer_cool: 'encounter_harvest_market',
  dessert_time: 'encounter_seasonal_temple_fair',
};

/** The three encounters that a new discovery prefers, and the groups that they belong to. */
export function encountersOf(tags: EncounterTags, rarity: Rarity): { ids: string[]; groups: string[] } {
  const origin = BY_INGREDIENT[tags.primaryIngredient] ?? 'encounter_spice_caravan';
  const craft = BY_MAKING[tags.making] ?? 'encounter_traveling_chef';
  const occasion = occasionOf(tags.scene, rarity);
  const market = MARKET_BY_SCENE[tags.scene] ?? 'encounter_neighborhood_tasting';
  return {
    ids: [origin, craft, occasion ?? market],
    groups: ['origin_guest', 'culinary_opportunity', occasion ? 'grand_occasion' : 'market_life'],
  };
}

function occasionOf(scene: string, rarity: Rarity): string | undefined {
  if (rarity === 'epic' || rarity === 'legendary') return 'encounter_famous_dish_tasting';
  if (rarity === 'rare' && scene === 'night_bar') return 'encounter_lantern_food_fair';
  return OCCASION_BY_SCENE[scene];
}
