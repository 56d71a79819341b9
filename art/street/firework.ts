import { lighten } from '../icons/svg/color.ts';
import { box, circle, line, place } from '../icons/svg/shapes.ts';
import type { Frame } from '../ui/Frame.ts';
import { sparkle } from '../ui/icons/signs.ts';
import { all, chance, cycle, faded, group } from '../ui/svg/compose.ts';
import { WHITE } from './parts/paints.ts';

const SIZE = 300;
const FRAMES = 20;
const COLORS = ['#FF5C93', '#FFC21E', '#3FD0A0', '#FF8A3C', '#4FB4FF', '#B57BFF'] as const;
/** Sparks in each ring, and how far they fly. */
const RINGS = [
  { count: 18, reach: 124 },
  { count: 12, reach: 82 },
  { count: 6, reach: 42 },
];

/** Fast at first, then slowed by the air and drawn down. */
function flight(angle: number, reach: number, time: number): [x: number, y: number] {
  const distance = reach * (1 - (1 - time) ** 3.2);
  return [Math.cos(angle) * distance, Math.sin(angle) * distance + 26 * time ** 2 - 8];
}

function spark(angle: number, reach: number, time: number, index: number): string {
  const color = cycle(COLORS, index);
  const size = 1 - Math.max(0, time - 0.5) * 1.6;
  const [x, y] = flight(angle, reach, time);
  const tail = flight(angle, reach, Math.max(0, time - 0.16));
  const trail = `M${tail.map(Math.round).join(' ')}L${Math.round(x)} ${Math.round(y)}`;
  const head =
    index % 3 === 0
      ? sparkle(x, y, 15 * size, color) + sparkle(x, y, 8 * size, WHITE)
      : circle(x, y, 7.5 * size, color) + circle(x, y, 3.6 * size, lighten(color, 0.85));
  return line(trail, color, 6 * size) + line(trail, lighten(color, 0.7), 2.2 * size) + head;
}

function confetti(time: number, index: number): string {
  const [x, y] = flight(index * 2.4, 50 + 60 * chance(index), time);
  const width = 3 + 9 * Math.abs(Math.cos(time * 9 + index));
  return place(box(-width / 2, -3.5, width, 7, 2, cycle(COLORS, index)), x, y + 20 * time, 1, index * 50 + time * 260);
}

function burst(time: number): string {
  const sparks = RINGS.flatMap(({ count, reach }, ring) =>
    Array.from({ length: count }, (_, i) => spark(((i + ring / 2) / count) * 2 * Math.PI, reach, time, i + ring)),
  );
  const flash = time < 0.2 ? sparkle(0, -8, 64 * (1 - time * 4), '#FFF8D6') : '';
  const paper = Array.from({ length: 12 }, (_, i) => confetti(time, i));
  return group(faded(Math.min(1, (1 - time) * 4)), all(paper, sparks, flash));
}

/** One rocket's burst, from the flash to the last spark. */
export const fireworkFrames: readonly Frame[] = Array.from({ length: FRAMES }, (_, index) => ({
  width: SIZE,
  height: SIZE,
  draw: () => place(burst((index + 0.6) / (FRAMES + 0.2)), SIZE / 2, SIZE / 2),
}));

/** Dusk with a clear spot in its middle; shown twelve times as large. */
export const spotlight: Frame = {
  width: 400,
  height: 400,
  draw(s) {
    const dusk = s.glow(
      [
        ['#2A1538', 0.35, 0],
        ['#2A1538', 1, 0.62],
      ],
      200,
      200,
      26,
    );
    return box(0, 0, 400, 400, 0, dusk);
  },
};
