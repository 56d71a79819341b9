/*
 * Turns an outline into a feathered band of triangles. The outline is first freed of repeated
 * points and reduced to one unit direction per edge; then a strip receives a start cap, the
 * corners and an end cap, or only corners when the outline is closed. Caps and corners both end up
 * as cross sections of four vertices, and each section is tied by three quads to the one before
 * it. The strip remembers its first and latest section, so calls have to follow the line from
 * start to end.
 */
import type { MeshBuilder } from './MeshBuilder';
import { arcSteps, type Outline, withoutRepeats } from './Outline';

export interface StrokeStyle {
  width: number;
  /** Premultiplied vertex colour. */
  color: number;
  cap: 'butt' | 'round';
  join: 'miter' | 'round';
}

/** Longest tip of a mitred corner, in half line widths. */
const MITER_LIMIT = 4;

/** Draws along an outline with edges that fade out over one device pixel. */
export function strokeOutline(builder: MeshBuilder, outline: Outline, style: StrokeStyle, pixels: number): void {
  const { points, closed } = withoutRepeats(outline);
  const count = points.length / 2;
  if (style.width <= 0 || count === 0) return;
  const strip = new Strip(builder, style, pixels);
  if (count === 1) {
    // A lone point has no direction, so only a round cap leaves a mark.
    if (style.cap === 'round') strip.dot(points[0]!, points[1]!);
    return;
  }
  const edges = edgeDirections(points, closed);
  if (!closed) strip.startCap(points[0]!, points[1]!, edges[0]!);
  const last = closed ? count : count - 1;
  // An open line of 3 points has 2 edges and visits only index 1, since caps take the ends. A
  // closed one of 4 points visits 0 to 3, and index 0 wraps back to edge 3.
  for (let index = closed ? 0 : 1; index < last; index++) {
    const before = edges[(index + edges.length - 1) % edges.length]!;
    strip.corner(points[index * 2]!, points[index * 2 + 1]!, before, edges[index]!);
  }
  if (closed) strip.close();
  else strip.endCap(points.at(-2)!, points.at(-1)!, edges.at(-1)!);
}

type Direction = readonly [x: number, y: number];

function edgeDirections(points: readonly number[], closed: boolean): Direction[] {
  const directions: Direction[] = [];
  const count = points.length / 2;
  for (let index = 0; index < (closed ? count : count - 1); index++) {
    const next = ((index + 1) % count) * 2;
    const x = points[next]! - points[index * 2]!;
    const y = points[next + 1]! - points[index * 2 + 1]!;
    // Equal neighbouring points would give length 0 and NaN directions, so repeats must be gone by
    // now.
    const length = Math.hypot(x, y);
    directions.push([x / length, y / length]);
  }
  return directions;
}

/** A band of cross sections, each joined to the one before it. */
class Strip {
  private first: number[] | null = null;
  private previous: number[] | null = null;
  private readonly half: number;
  private readonly feather: number;

  constructor(
    private readonly builder: MeshBuilder,
    private readonly style: StrokeStyle,
    private readonly pixels: number,
  ) {
    this.half = style.width / 2;
    // Half a device pixel in outline units: at 2 pixels per unit the fade runs from 0.25 inside
    // the edge to 0.25 outside.
    this.feather = 0.5 / pixels;
  }

  corner(x: number, y: number, before: Direction, after: Direction): void {
    const cosine = before[0] * after[0] + before[1] * after[1];
    const turn = Math.atan2(before[0] * after[1] - before[1] * after[0], cosine);
    // A mitred tip lies 1 / cos(turn / 2) half widths out: 1.41 for a right angle, over the limit
    // of 4 from about 151 degrees. The floor keeps a full reversal from dividing by almost zero.
    const miter = 1 / Math.max(Math.cos(turn / 2), 1e-6);
    // Below about 20 degrees the tip sticks out less than 2 percent, so one section serves either
    // join style.
    const smooth = Math.abs(turn) < 0.35;
    if (smooth || (this.style.join === 'miter' && miter <= MITER_LIMIT)) {
      const angle = Math.atan2(before[1], before[0]) + turn / 2;
      this.section(x, y, -Math.sin(angle) * miter, Math.cos(angle) * miter, this.half);
      return;
    }
    // One step gives two sections at the same point, one per edge normal, which cuts the corner
    // off flat.
    const steps = this.style.join === 'round' ? arcSteps(this.half, turn, this.pixels) : 1;
    const start = Math.atan2(before[1], before[0]);
    for (let step = 0; step <= steps; step++) {
      const angle = start + (turn * step) / steps;
      this.section(x, y, -Math.sin(angle), Math.cos(angle), this.half);
    }
  }

  startCap(x: number, y: number, along: Direction): void {
    this.cap(x, y, along, -1);
  }

  endCap(x: number, y: number, along: Direction): void {
    this.cap(x, y, along, 1);
  }

  dot(x: number, y: number): void {
    this.cap(x, y, [1, 0], -1);
    this.cap(x, y, [1, 0], 1);
  }

  close(): void {
    if (this.previous && this.first) this.join(this.previous, this.first);
  }

  /** `end` is -1 where the line begins and 1 where it ends. */
  private cap(x: number, y: number, along: Direction, end: -1 | 1): void {
    const steps = this.style.cap === 'round' ? arcSteps(this.half, Math.PI / 2, this.pixels) : 0;
    const sections: [offset: number, half: number, color: number][] = [];
    if (steps === 0) {
      // A butt end fades lengthwise too, from full colour half a pixel inside to nothing half a
      // pixel outside.
      sections.push([-this.feather, this.half, this.style.color], [this.feather, this.half, 0]);
    } else {
      for (let step = 0; step <= steps; step++) {
        const angle = (Math.PI / 2) * (step / steps);
        sections.push([Math.sin(angle) * this.half, Math.cos(angle) * this.half, this.style.color]);
      }
    }
    // At the beginning the sections must run from the outside inwards, so that the strip carries
    // on along the line.
    if (end < 0) sections.reverse();
    for (const [offset, half, color] of sections) {
      this.section(x + along[0] * offset * end, y + along[1] * offset * end, -along[1], along[0], half, color);
    }
  }

  private section(x: number, y: number, normalX: number, normalY: number, half: number, color = this.style.color) {
    // Lines thinner than a pixel have no solid core; the clamp stops the inner vertices from
    // swapping sides.
    const solid = Math.max(half - this.feather, 0);
    const edge = half + this.feather;
    const { builder } = this;
    const section = [
      builder.vertex(x + normalX * edge, y + normalY * edge, 0),
      builder.vertex(x + normalX * solid, y + normalY * solid, color),
      builder.vertex(x - normalX * solid, y - normalY * solid, color),
      builder.vertex(x - normalX * edge, y - normalY * edge, 0),
    ];
    if (this.previous) this.join(this.previous, section);
    this.first ??= section;
    this.previous = section;
  }

  private join(from: readonly number[], to: readonly number[]): void {
    // Lanes 0 and 2 are the fading rims and lane 1 is the solid middle.
    for (let lane = 0; lane < 3; lane++) this.builder.quad(from[lane]!, from[lane + 1]!, to[lane + 1]!, to[lane]!);
  }
}
