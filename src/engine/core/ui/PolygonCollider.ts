import type { Point } from '../geometry';
import { Component } from '../tree/Component';

/** A shape in the node's own space for the game's own hit tests. */
export class PolygonCollider extends Component {
  points: Point[] = [];
  offset: Point = { x: 0, y: 0 };
}
