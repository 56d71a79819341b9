import type { Point } from '@engine';

export interface SignboardLayout {
  /** The board's middle in the street's picture. The house is drawn around it. */
  position: Point;
  boardScale: number;
}

const at = (x: number, y: number, boardScale: number): SignboardLayout => ({ position: { x, y }, boardScale });

/** From the hilltop down to the quay, which is from back to front. */
export const SIGNBOARD_LAYOUT_MAP: ReadonlyMap<string, SignboardLayout> = new Map([
  ['food_street_shop_cocktail_bar', at(-317, 864, 1)],
  ['food_street_shop_craft_beer', at(16, 849, 0.88)],
  ['food_street_shop_wine_bar', at(351, 813, 1)],
  ['food_street_shop_chinese_tavern', at(-323, 536, 1)],
  ['food_street_shop_izakaya', at(-9, 536, 0.89)],
  ['food_street_shop_hk_cafe', at(359, 496, 1)],
  ['food_street_shop_kissaten', at(-336, 220, 1)],
  ['food_street_shop_nanyang', at(4, 201, 1)],
  ['food_street_shop_new_chinese_tea', at(349, 193, 0.98)],
  ['food_street_shop_world_drink', at(-322, -164, 1)],
  ['food_street_shop_cafe', at(-29, -162, 0.86)],
  ['food_street_shop_milk_tea', at(320, -192, 0.98)],
  ['food_street_shop_teahouse', at(-350, -583, 0.82)],
  ['food_street_shop_juice_bar', at(-83, -594, 0.84)],
  ['food_street_shop_soda_shop', at(154, -599, 0.84)],
  ['food_street_shop_sweet_drink', at(402, -614, 0.84)],
]);
