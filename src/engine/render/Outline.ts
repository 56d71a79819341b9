/** A line of points, x and y by turns, in a node's own space. */
export interface Outline {
  points: number[];
  closed: boolean;
}

/** Distance, in device pixels, that a straight piece may keep from the curve it stands for. */
const TOLERANCE = 0.12;

/** Pieces that an arc needs to look round. `pixels` says how many device pixels a unit measures. */
export function arcSteps(radius: number, sweep: number, pixels: number): number {
  const size = Math.max(radius * pixels, 0.5);
  const step = 2 * Math.acos(Math.max(1 - TOLERANCE / size, 0));
  return Math.min(Math.max(Math.ceil(Math.abs(sweep) / step), 2), 256);
}

/** Angles in radians, counter-clockwise when `end` is greater than `start`. */
export function addArc(
  points: number[],
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  start: number,
  end: number,
  pixels: number,
): void {
  const steps = arcSteps(Math.max(radiusX, radiusY), end - start, pixels);
  for (let step = 0; step <= steps; step++) {
    const angle = start + ((end - start) * step) / steps;
    points.push(x + Math.cos(angle) * radiusX, y + Math.sin(angle) * radiusY);
  }
}

/** Appends the curve from the last point to (x, y) that bends towards (cx, cy). */
export function addQuadratic(points: number[], cx: number, cy: number, x: number, y: number, pixels: number): void {
  const [startX, startY] = points.slice(-2) as [number, number];
  const length = Math.hypot(cx - startX, cy - startY) + Math.hypot(x - cx, y - cy);
  const steps = Math.min(Math.max(Math.ceil(Math.sqrt(length * pixels) * 1.2), 4), 128);
  for (let step = 1; step <= steps; step++) {
    const ratio = step / steps;
    const rest = 1 - ratio;
    const [first, second, third] = [rest * rest, 2 * rest * ratio, ratio * ratio];
    points.push(first * startX + second * cx + third * x, first * startY + second * cy + third * y);
  }
}

/** The outline without points that repeat their neighbour, which have no direction. */
export function withoutRepeats(outline: Outline): Outline {
  const points: number[] = [];
  for (let index = 0; index < outline.points.length; index += 2) {
    const x = outline.points[index]!;
    const y = outline.points[index + 1]!;
    if (points.length > 0 && isNear(points.at(-2)!, points.at(-1)!, x, y)) continue;
    points.push(x, y);
  }
  let closed = outline.closed;
  if (points.length > 4 && isNear(points[0]!, points[1]!, points.at(-2)!, points.at(-1)!)) {
    points.length -= 2;
    closed = true;
  }
  return { points, closed };
}

function isNear(x0: number, y0: number, x1: number, y1: number): boolean {
  return Math.abs(x0 - x1) < 1e-4 && Math.abs(y0 - y1) < 1e-4;
}
