import type { Point } from '@engine';
import { SHOP_PLACES } from '@loader/service/street/shopPlaces';

export interface SignboardLayout {
  /** The board's middle in the street's picture. The house is drawn around it. */
  position: Point;
  boardScale: number;
}

/** From the hilltop down to the quay, which is from back to front. */
export const SIGNBOARD_LAYOUT_MAP: ReadonlyMap<string, SignboardLayout> = new Map(
  SHOP_PLACES.map(
    ({ shopId, signboard: [x, y, boardScale] }) => [shopId, { position: { x, y }, boardScale }] as const,
  ).sort(([, a], [, b]) => b.position.y - a.position.y),
);
