import earcut from 'earcut';
import type { MeshBuilder } from './MeshBuilder';
import { type Outline, withoutRepeats } from './Outline';

/** A very sharp corner would throw its point far out. */
const LONGEST_CORNER = 4;

/**
 * Fills the inside of an outline. Its edge fades out over one device pixel, which is cheaper than multisampling the
 * whole screen and looks the same.
 */
export function fillOutline(builder: MeshBuilder, outline: Outline, color: number, pixels: number): void {
  const { points } = withoutRepeats(outline);
  const count = points.length / 2;
  if (count < 3) return;
  const edges = edgeDirections(points);
  // To the left of the way lies the inside when the points run counter-clockwise.
  const side = Math.sign(signedArea(points)) * (0.5 / pixels);
  const inside: number[] = [];
  // Vertices come in pairs: the solid one inside, the clear one outside.
  let first = 0;
  for (let index = 0; index < count; index++) {
    const before = ((index + count - 1) % count) * 2;
    const after = index * 2;
    const normalX = -(edges[before + 1]! + edges[after + 1]!);
    const normalY = edges[before]! + edges[after]!;
    const reach = (2 * side) / Math.max(normalX * normalX + normalY * normalY, 2 / LONGEST_CORNER);
    const x = points[after]!;
    const y = points[after + 1]!;
    inside.push(x + normalX * reach, y + normalY * reach);
    const vertex = builder.vertex(x + normalX * reach, y + normalY * reach, color);
    if (index === 0) first = vertex;
    builder.vertex(x - normalX * reach, y - normalY * reach, 0);
  }
  if (isConvex(edges)) {
    for (let index = 2; index < count; index++) builder.triangle(first, first + index * 2 - 2, first + index * 2);
  } else {
    const corners = earcut(inside);
    for (let index = 0; index < corners.length; index += 3) {
      builder.triangle(first + corners[index]! * 2, first + corners[index + 1]! * 2, first + corners[index + 2]! * 2);
    }
  }
  for (let index = 0; index < count; index++) {
    const vertex = first + index * 2;
    const next = first + ((index + 1) % count) * 2;
    builder.quad(vertex, next, next + 1, vertex + 1);
  }
}

/** Unit vectors from each point to the next, x and y by turns. */
function edgeDirections(points: readonly number[]): Float64Array {
  const edges = new Float64Array(points.length);
  for (let at = 0; at < points.length; at += 2) {
    const next = (at + 2) % points.length;
    const x = points[next]! - points[at]!;
    const y = points[next + 1]! - points[at + 1]!;
    const length = Math.sqrt(x * x + y * y);
    edges[at] = x / length;
    edges[at + 1] = y / length;
  }
  return edges;
}

/** Positive when the points run counter-clockwise. */
function signedArea(points: readonly number[]): number {
  let sum = 0;
  for (let at = 0; at < points.length; at += 2) {
    const next = (at + 2) % points.length;
    sum += points[at]! * points[next + 1]! - points[next]! * points[at + 1]!;
  }
  return sum / 2;
}

/** All corners turn the same way, and the way runs left only once: a star turns one way too, but goes round twice. */
function isConvex(edges: Float64Array): boolean {
  let direction = 0;
  let reversals = 0;
  for (let at = 0; at < edges.length; at += 2) {
    const next = (at + 2) % edges.length;
    const turn = edges[at]! * edges[next + 1]! - edges[at + 1]! * edges[next]!;
    if (Math.abs(turn) > 1e-9) {
      if (direction * turn < 0) return false;
      direction = turn;
    }
    if (edges[at]! < 0 !== edges[next]! < 0) reversals++;
  }
  return reversals <= 2;
}
