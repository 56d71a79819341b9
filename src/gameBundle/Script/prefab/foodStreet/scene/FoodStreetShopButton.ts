/*
 * Tests whether a point in the world falls inside one shop's polygon, measured in the polygon's
 * own coordinates, and tells which shop that polygon stands for.
 */
import { Component, type Point, PolygonCollider } from '@engine';
import { componentOf } from '@loader/kit';
import { isPointInPolygon, isPointOnOutline } from '@loader/service/street/crowd/polygon';
import { FoodStreetShopId, SHOP_IDS } from '@loader/service/street/FoodStreetShopId';

/** The invisible outline of one shop in the street's picture. */
export class FoodStreetShopButton extends Component {
  static override readonly requires = [PolygonCollider];

  shopId: FoodStreetShopId = FoodStreetShopId.CAFE;

  getShopId(): string {
    return SHOP_IDS[this.shopId] ?? '';
  }

  /** The outline itself counts as inside. */
  containsWorldPoint(worldPoint: Point): boolean {
    const { points, offset, enabled } = componentOf(this.node, PolygonCollider);
    if (!this.running || !enabled) return false;
    const { x, y } = this.node.worldToLocal(worldPoint);
    // The points are relative to the collider's offset, so the offset comes off the tap first:
    // local x 50 with an offset of 20 is tested as 30.
    const point = { x: x - offset.x, y: y - offset.y };
    return isPointOnOutline(point, points) || isPointInPolygon(point, points);
  }
}
