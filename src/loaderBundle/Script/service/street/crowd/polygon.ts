import type { Point } from '@engine';
import { clamp } from '../../../common/clamp';

/** The corners in order; the last one is joined to the first. */
export type Polygon = readonly Point[];

const ON_EDGE_TOLERANCE = 0.01;

/** By the number of edges that a ray to the right crosses. A point on an edge may count either way. */
export function isPointInPolygon({ x, y }: Point, polygon: Polygon): boolean {
  let isInside = false;
  let a = polygon.at(-1)!;
  for (const b of polygon) {
    if (b.y > y !== a.y > y && x < ((a.x - b.x) * (y - b.y)) / (a.y - b.y) + b.x) isInside = !isInside;
    a = b;
  }
  return isInside;
}

export function isPointOnOutline(point: Point, polygon: Polygon): boolean {
  return polygon.some((b, index) => isPointOnSegment(point, polygon.at(index - 1)!, b));
}

function isPointOnSegment({ x, y }: Point, a: Point, b: Point): boolean {
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  const across = (y - a.y) * dx - (x - a.x) * dy;
  const along = (x - a.x) * dx + (y - a.y) * dy;
  return (
    Math.abs(across) <= ON_EDGE_TOLERANCE &&
    along >= -ON_EDGE_TOLERANCE &&
    along <= dx * dx + dy * dy + ON_EDGE_TOLERANCE
  );
}

/** Runs for every step that a route tries, so it makes no objects. */
export function distanceToOutline({ x, y }: Point, polygon: Polygon): number {
  let nearest = Number.POSITIVE_INFINITY;
  let a = polygon.at(-1)!;
  for (const b of polygon) {
    const dx = b.x - a.x;
    const dy = b.y - a.y;
    const squared = dx * dx + dy * dy;
    const projected = squared < ON_EDGE_TOLERANCE ** 2 ? 0 : ((x - a.x) * dx + (y - a.y) * dy) / squared;
    const along = clamp(projected, 0, 1);
    nearest = Math.min(nearest, (x - a.x - along * dx) ** 2 + (y - a.y - along * dy) ** 2);
    a = b;
  }
  return Math.sqrt(nearest);
}

export function surfaceOf(polygon: Polygon): number {
  const doubled = polygon.reduce((sum, b, index) => {
    const a = polygon.at(index - 1)!;
    return sum + a.x * b.y - b.x * a.y;
  }, 0);
  return Math.abs(doubled) / 2;
}
