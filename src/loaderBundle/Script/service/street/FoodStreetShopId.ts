/** The sixteen shops. A member's name is the end of the shop's id in the tables. */
export const FoodStreetShopId = {
  CAFE: 0,
  MILK_TEA: 1,
  TEAHOUSE: 2,
  JUICE_BAR: 3,
  SODA_SHOP: 4,
  SWEET_DRINK: 5,
  HK_CAFE: 6,
  KISSATEN: 7,
  NANYANG: 8,
  NEW_CHINESE_TEA: 9,
  WORLD_DRINK: 10,
  COCKTAIL_BAR: 11,
  CRAFT_BEER: 12,
  WINE_BAR: 13,
  CHINESE_TAVERN: 14,
  IZAKAYA: 15,
} as const;

export type FoodStreetShopId = (typeof FoodStreetShopId)[keyof typeof FoodStreetShopId];

/** The ids of the tables by the values above. */
export const SHOP_IDS: readonly string[] = Object.keys(FoodStreetShopId).map(
  (member) => `food_street_shop_${member.toLowerCase()}`,
);
