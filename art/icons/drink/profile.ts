import { round } from '../svg/Sketch.ts';

/** Half the width of a vessel at a height; the stretch that ends here is curved unless it says straight. */
export type Knot = readonly [y: number, half: number, stretch?: 'straight'];

/** How much of a rim we see from the counter: its height to its width. */
export const GLASS_TILT = 0.17;
export const CERAMIC_TILT = 0.26;

type Point = [x: number, y: number];
/** One piece of the outline: a cubic curve by its four points. */
type Piece = [Point, Point, Point, Point];

export function halfWidth(profile: readonly Knot[], y: number): number {
  if (y <= profile[0]![0]) return profile[0]![1];
  for (let i = 1; i < profile.length; i++) {
    const [top, above] = profile[i - 1]!;
    const [bottom, below, stretch] = profile[i]!;
    if (y > bottom) continue;
    const t = (y - top) / (bottom - top);
    return above + (below - above) * (stretch ? t : t * t * (3 - 2 * t));
  }
  return profile.at(-1)![1];
}

/** The right side of the outline from one height to another, as curves. */
function rightSide(profile: readonly Knot[], from: number, to: number, inset: number): Piece[] {
  const pieces: Piece[] = [];
  for (let i = 1; i < profile.length; i++) {
    const [top, above] = profile[i - 1]!;
    const [bottom, below, stretch] = profile[i]!;
    if (bottom <= from || top >= to) continue;
    const third = (bottom - top) / 3;
    const bend = stretch ? (below - above) / 3 : 0;
    const whole: Piece = [
      [above - inset, top],
      [above + bend - inset, top + third],
      [below - bend - inset, bottom - third],
      [below - inset, bottom],
    ];
    pieces.push(cut(whole, Math.max(0, (from - top) / (bottom - top)), Math.min(1, (to - top) / (bottom - top))));
  }
  return pieces;
}

/** The part of a curve between two of its moments. */
function cut(piece: Piece, start: number, end: number): Piece {
  const blossom = (a: number, b: number, c: number): Point => {
    const between = (p: Point, q: Point, t: number): Point => [p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t];
    const [p0, p1, p2, p3] = piece;
    const first = between(between(p0, p1, a), between(p1, p2, a), b);
    const second = between(between(p1, p2, a), between(p2, p3, a), b);
    return between(first, second, c);
  };
  return [blossom(start, start, start), blossom(start, start, end), blossom(start, end, end), blossom(end, end, end)];
}

export interface Slice {
  centre: number;
  from: number;
  to: number;
  /** How far inside the outline. */
  inset?: number;
  tilt?: number;
  /** The upper edge shows its near half instead of its far one: a wall rather than a whole body. */
  wall?: boolean;
}

/** A round body between two heights: sides by the profile, its ends curved as seen from the counter. */
export function bodyPath(
  profile: readonly Knot[],
  { centre, from, to, inset = 0, tilt = GLASS_TILT, wall }: Slice,
): string {
  const side = rightSide(profile, from, to, inset);
  const at = (x: number, y: number) => `${round(x)} ${round(y)}`;
  const topHalf = Math.max(0.5, side[0]![0][0]);
  const bottomHalf = Math.max(0.5, side.at(-1)![3][0]);
  const down = side.map((piece) => curve(piece, (x) => centre + x)).join('');
  const up = [...side]
    .reverse()
    .map((piece) => curve([...piece].reverse() as Piece, (x) => centre - x))
    .join('');
  const arc = (half: number, sweep: 0 | 1, x: number, y: number) =>
    `A${round(half)} ${round(half * tilt)} 0 0 ${sweep} ${at(x, y)}`;
  return (
    `M${at(centre + topHalf, from)}${down}${arc(bottomHalf, 1, centre - bottomHalf, to)}${up}` +
    `${arc(topHalf, wall ? 0 : 1, centre + topHalf, from)}Z`
  );
}

/** A line along the left wall, for highlights. */
export function leftEdge(profile: readonly Knot[], { centre, from, to, inset = 0 }: Slice): string {
  const side = rightSide(profile, from, to, inset);
  const [half, y] = side[0]![0];
  return `M${round(centre - half)} ${round(y)}${side.map((piece) => curve(piece, (x) => centre - x)).join('')}`;
}

function curve([start, first, second, end]: Piece, place: (x: number) => number): string {
  const straight =
    Math.abs(3 * (first[0] - start[0]) - (end[0] - start[0])) < 0.05 &&
    Math.abs(3 * (end[0] - second[0]) - (end[0] - start[0])) < 0.05;
  const at = ([x, y]: Point) => `${round(place(x))} ${round(y)}`;
  return straight ? `L${at(end)}` : `C${at(first)} ${at(second)} ${at(end)}`;
}
