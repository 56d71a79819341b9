import type { Point } from '@engine';
import { distanceToOutline, isPointInPolygon, type Polygon } from './polygon';

const EDGE_MARGIN = 6;
/** One long step from the margin. */
const NEAR_BOUNDARY = 71;
/** Two figures are apart when they are this far from each other in one of the directions. */
const ROOM = { x: 55, y: 28 };
const SPAWN_SAMPLES = 160;
const SAMPLE_STRIDE = 53;

export function isPointAvailable(point: Point, area: Polygon): boolean {
  return isPointInPolygon(point, area) && distanceToOutline(point, area) >= EDGE_MARGIN;
}

export function isNearAreaBoundary(point: Point, area: Polygon): boolean {
  return distanceToOutline(point, area) <= NEAR_BOUNDARY;
}

/** From 1 up nobody stands in the way; infinite in an empty street. */
export function getPositionSeparationScore(point: Point, others: readonly Point[]): number {
  let score = Number.POSITIVE_INFINITY;
  for (const { x, y } of others) {
    score = Math.min(score, Math.max(Math.abs(point.x - x) / ROOM.x, Math.abs(point.y - y) / ROOM.y));
  }
  return score;
}

export interface Ground {
  area: Polygon;
  /** Where others stand or are going. */
  taken: readonly Point[];
}

/** Of `count` candidates the one in the area with the most room around it, the earliest of equals. */
export function findRoomiestPoint(
  { area, taken }: Ground,
  minScore: number,
  count: number,
  candidate: (index: number) => Point,
): Point | null {
  let best: Point | null = null;
  let bestScore = -1;
  for (let index = 0; index < count; index++) {
    const point = candidate(index);
    if (!isPointInPolygon(point, area)) continue;
    const score = getPositionSeparationScore(point, taken);
    // The distance to the edge is the dearest question, so only a new best is asked it.
    if (score < minScore || score <= bestScore || !isPointAvailable(point, area)) continue;
    best = point;
    bestScore = score;
  }
  return best;
}

/** A free spot for a newcomer. The samples follow a Halton sequence, which covers the area evenly from any seed on. */
export function getDistributedPoint(ground: Ground, seed: number): Point | null {
  const xs = ground.area.map(({ x }) => x);
  const ys = ground.area.map(({ y }) => y);
  const [left, bottom] = [Math.min(...xs), Math.min(...ys)];
  const [width, height] = [Math.max(...xs) - left, Math.max(...ys) - bottom];
  return findRoomiestPoint(ground, 1, SPAWN_SAMPLES, (sample) => {
    const index = seed + SAMPLE_STRIDE * sample + 1;
    return { x: left + width * radicalInverse(index, 2), y: bottom + height * radicalInverse(index, 3) };
  });
}

/** The digits of `index` in that base, mirrored behind the point. */
function radicalInverse(index: number, base: number): number {
  let sum = 0;
  for (let rest = index, weight = 1 / base; rest > 0; rest = Math.floor(rest / base), weight /= base) {
    sum += (rest % base) * weight;
  }
  return sum;
}
