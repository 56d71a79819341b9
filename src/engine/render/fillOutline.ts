import { earcut } from 'pixi.js';
import type { MeshBuilder } from './MeshBuilder';
import { type Outline, withoutRepeats } from './Outline';

/**
 * Fills the inside of an outline. Its edge fades out over one device pixel, which is cheaper than multisampling the
 * whole screen and looks the same.
 */
export function fillOutline(builder: MeshBuilder, outline: Outline, color: number, pixels: number): void {
  const { points } = withoutRepeats(outline);
  const count = points.length / 2;
  if (count < 3) return;
  const side = Math.sign(signedArea(points)) * (0.5 / pixels);
  const inner: number[] = [];
  const outer: number[] = [];
  const insetPoints: number[] = [];
  for (let index = 0; index < count; index++) {
    const [normalX, normalY] = cornerNormal(points, index);
    const x = points[index * 2]!;
    const y = points[index * 2 + 1]!;
    insetPoints.push(x - normalX * side, y - normalY * side);
    inner.push(builder.vertex(x - normalX * side, y - normalY * side, color));
    outer.push(builder.vertex(x + normalX * side, y + normalY * side, 0));
  }
  if (isConvex(points)) {
    for (let index = 2; index < count; index++) builder.triangle(inner[0]!, inner[index - 1]!, inner[index]!);
  } else {
    const corners = earcut(insetPoints);
    for (let index = 0; index < corners.length; index += 3) {
      builder.triangle(inner[corners[index]!]!, inner[corners[index + 1]!]!, inner[corners[index + 2]!]!);
    }
  }
  for (let index = 0; index < count; index++) {
    const next = (index + 1) % count;
    builder.quad(inner[index]!, inner[next]!, outer[next]!, outer[index]!);
  }
}

/** Positive when the points run counter-clockwise. */
function signedArea(points: readonly number[]): number {
  let sum = 0;
  for (let index = 0; index < points.length; index += 2) {
    const next = (index + 2) % points.length;
    sum += points[index]! * points[next + 1]! - points[next]! * points[index + 1]!;
  }
  return sum / 2;
}

/** Points to the right of the way, long enough to move both neighbouring edges by one unit. */
function cornerNormal(points: readonly number[], index: number): [number, number] {
  const count = points.length / 2;
  const [beforeX, beforeY] = edgeNormal(points, (index + count - 1) % count);
  const [afterX, afterY] = edgeNormal(points, index);
  const x = beforeX + afterX;
  const y = beforeY + afterY;
  const size = x * x + y * y;
  // A very sharp corner would throw its point far out.
  const length = 2 / Math.max(size, 0.5);
  return [x * length, y * length];
}

function edgeNormal(points: readonly number[], index: number): [number, number] {
  const next = (index * 2 + 2) % points.length;
  const x = points[next]! - points[index * 2]!;
  const y = points[next + 1]! - points[index * 2 + 1]!;
  const length = Math.hypot(x, y);
  return [y / length, -x / length];
}

function isConvex(points: readonly number[]): boolean {
  let direction = 0;
  let turned = 0;
  const count = points.length;
  for (let index = 0; index < count; index += 2) {
    const next = (index + 2) % count;
    const after = (index + 4) % count;
    const x1 = points[next]! - points[index]!;
    const y1 = points[next + 1]! - points[index + 1]!;
    const x2 = points[after]! - points[next]!;
    const y2 = points[after + 1]! - points[next + 1]!;
    const turn = x1 * y2 - y1 * x2;
    if (Math.abs(turn) > 1e-9) {
      if (direction !== 0 && Math.sign(turn) !== direction) return false;
      direction = Math.sign(turn);
    }
    turned += Math.atan2(turn, x1 * x2 + y1 * y2);
  }
  // A star turns one way all the time too, but goes round more than once.
  return Math.abs(turned) < Math.PI * 2.5;
}
