import type { Color, Point } from '@engine';
import { type FacadeFxKind, SHOP_PLACES } from '@loader/service/street/shopPlaces';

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

/** The glow in front of an open shop, and what rises from its roof. */
export interface ShopFacadeSpec extends Point {
  shopId: string;
  roofX: number;
  roofY: number;
  fxKind: FacadeFxKind;
  radius: number;
  tint: Color;
}

export const SHOP_FACADE_SPECS: readonly ShopFacadeSpec[] = SHOP_PLACES.map(
  ({ shopId, glow: [x, y, radius, tint], roof: [roofX, roofY, fxKind] }) => {
    return { shopId, x, y, roofX, roofY, fxKind, radius, tint };
  },
);

export interface OpenedFacade {
  spec: ShopFacadeSpec;
  /** Its row in the table, which sets the shops out of step with each other. */
  index: number;
  level: number;
}
