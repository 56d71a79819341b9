import type { Color, Point } from '@engine';

/** The first is the lantern of the lighthouse. */
export const STREET_LAMP_POINTS: readonly Point[] = [
  { x: -326, y: 1083 },
  { x: -198, y: 914 },
  { x: -101, y: 626 },
  { x: 180, y: 457 },
  { x: -504, y: 282 },
  { x: -149, y: 158 },
  { x: 501, y: -46 },
  { x: 502, y: -462 },
  { x: -471, y: -854 },
  { x: -198, y: -973 },
  { x: -456, y: -1073 },
];

export type FacadeFxKind = 'steam' | 'heart' | 'bubble' | 'neon';

/** The glow in front of an open shop, and what rises from its roof. */
export interface ShopFacadeSpec extends Point {
  shopId: string;
  roofX: number;
  roofY: number;
  fxKind: FacadeFxKind;
  radius: number;
  tint: Color;
}

type Row = readonly [
  shop: string,
  x: number,
  y: number,
  roofX: number,
  roofY: number,
  fxKind: FacadeFxKind,
  radius: number,
  tint: Color,
];

const ROWS: readonly Row[] = [
  ['cafe', 6, -235, 2, -78, 'steam', 145, '#FFD680'],
  ['milk_tea', 344, -248, 342, -74, 'heart', 138, '#FFC6AE'],
  ['teahouse', -378, -642, -392, -478, 'steam', 136, '#FFE092'],
  ['juice_bar', -92, -658, -94, -512, 'bubble', 130, '#FFE886'],
  ['soda_shop', 162, -632, 156, -468, 'bubble', 130, '#BAF6FF'],
  ['sweet_drink', 404, -682, 404, -522, 'heart', 126, '#FFC6DA'],
  ['hk_cafe', 368, 422, 368, 558, 'heart', 138, '#FFDE94'],
  ['kissaten', -362, 126, -362, 268, 'steam', 138, '#FFCE7C'],
  ['nanyang', 20, 132, 18, 282, 'bubble', 136, '#FFD884'],
  ['new_chinese_tea', 368, 112, 368, 256, 'steam', 136, '#FFE29E'],
  ['world_drink', -362, -242, -358, -78, 'bubble', 134, '#D6ECFF'],
  ['cocktail_bar', -356, 782, -372, 948, 'neon', 144, '#FFAEE4'],
  ['craft_beer', 28, 774, 28, 942, 'neon', 146, '#FFC66C'],
  ['wine_bar', 382, 734, 412, 888, 'neon', 142, '#FFC298'],
  ['chinese_tavern', -374, 448, -374, 590, 'neon', 136, '#FFCE7A'],
  ['izakaya', 18, 452, 48, 520, 'neon', 142, '#FFA87A'],
];

export const SHOP_FACADE_SPECS: readonly ShopFacadeSpec[] = ROWS.map(
  ([shop, x, y, roofX, roofY, fxKind, radius, tint]) => {
    return { shopId: `food_street_shop_${shop}`, x, y, roofX, roofY, fxKind, radius, tint };
  },
);

export interface OpenedFacade {
  spec: ShopFacadeSpec;
  /** Its row in the table, which sets the shops out of step with each other. */
  index: number;
  level: number;
}
