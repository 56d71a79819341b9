import { Component, type GameNode, PolygonCollider } from '@engine';
import { componentOf } from '@loader/kit';
import type { WalkingArea } from '@loader/service/street/crowd/Crowd';

/** A piece of the street on which people walk; the collider beside it is its outline. */
export class FoodStreetNpcArea extends Component {
  static override readonly requires = [PolygonCollider];

  minNpcCount = 0;
  maxNpcCount = 0;

  /** The area with its outline in the space of `node`. */
  seenFrom(node: GameNode): WalkingArea {
    const { points, offset } = componentOf(this.node, PolygonCollider);
    const areaPoints = points.map(({ x, y }) =>
      node.worldToLocal(this.node.localToWorld({ x: x + offset.x, y: y + offset.y })),
    );
    return { areaPoints, minNpcCount: this.minNpcCount, maxNpcCount: this.maxNpcCount };
  }
}
