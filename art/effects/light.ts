import { circle, path, place } from '../icons/svg/shapes.ts';
import type { Frame } from '../ui/Frame.ts';
import { sparkle } from '../ui/icons/signs.ts';
import type { UiSketch } from '../ui/svg/UiSketch.ts';

const SIZE = 260;
const CENTER = SIZE / 2;
const CHARGE_FRAMES = 10;
const HIT_FRAMES = 12;
const COLORS = ['#FFE58A', '#FF9DBB', '#FFFFFF', '#A9E2FF', '#FFC46B'] as const;

const glowAt = (s: UiSketch, radius: number, strength: number, color = '#FFE9A8'): string =>
  circle(
    CENTER,
    CENTER,
    radius,
    s.glow(
      [
        ['#FFFFFF', 0, strength],
        [color, 0.35, strength * 0.75],
        [color, 1, 0],
      ],
      CENTER,
      CENTER,
      radius,
    ),
  );

/** A streak of light that points away from 0, 0 along the x axis. */
const streak = (from: number, length: number, width: number, color: string): string =>
  path(
    `M${from} 0Q${from + length * 0.25} ${-width} ${from + length} 0Q${from + length * 0.25} ${width} ${from} 0Z`,
    color,
  );

/** Light is drawn into the middle, round after round. */
function charge(s: UiSketch, time: number): string {
  const streaks = Array.from({ length: 22 }, (_, i) => {
    const age = (time + (i * 7) / 22) % 1;
    const from = 112 * (1 - age) ** 1.3 + 10;
    const opacity = Math.min(1, age * 4, (1 - age) * 3);
    const turn = (i * 360) / 22 + age * 80;
    return `<g opacity='${opacity.toFixed(2)}'>${place(streak(from, 18 + 40 * (1 - age), 6, COLORS[i % COLORS.length]!), CENTER, CENTER, 1, turn)}</g>`;
  });
  return glowAt(s, 58 + 14 * Math.sin(time * 2 * Math.PI), 0.8) + streaks.join('');
}

/** A flash, a ring that runs outward, and stars that fly apart. */
function hit(s: UiSketch, time: number): string {
  const out = 1 - (1 - time) ** 2.4;
  const fading = (1 - time) ** 1.2;
  const ring = circle(
    CENTER,
    CENTER,
    24 + 92 * out,
    'none',
    `stroke='#FFFFFF' stroke-width='${(20 * fading + 0.6).toFixed(1)}' opacity='${(fading * 0.95).toFixed(2)}'`,
  );
  const rays = Array.from({ length: 14 }, (_, i) => {
    const long = i % 2 === 0;
    return place(
      streak(22 + 74 * out, (long ? 52 : 32) * fading + 2, long ? 7 : 5, COLORS[i % COLORS.length]!),
      CENTER,
      CENTER,
      1,
      (i * 360) / 14 + 8,
    );
  });
  const stars = Array.from({ length: 9 }, (_, i) => {
    const turn = (i * 2 * Math.PI) / 9 + 0.5;
    const away = 30 + (74 + 12 * (i % 3)) * out;
    const size = (21 - 4 * (i % 3)) * Math.min(1, time * 5 + 0.3) * fading ** 0.4;
    return sparkle(
      CENTER + away * Math.cos(turn),
      CENTER + away * Math.sin(turn),
      size,
      COLORS[(i + 1) % COLORS.length]!,
    );
  });
  const flash = time < 0.5 ? glowAt(s, 40 + 85 * Math.sqrt(time * 2), 1 - time * 1.9) : '';
  return `${flash + ring}<g opacity='${Math.min(1, fading * 1.6).toFixed(2)}'>${rays.join('')}</g>${stars.join('')}`;
}

const frame = (draw: Frame['draw']): Frame => ({ width: SIZE, height: SIZE, draw });

/** Gathers light in a loop. */
export const chargeFrames = Array.from({ length: CHARGE_FRAMES }, (_, i) => frame((s) => charge(s, i / CHARGE_FRAMES)));
export const hitFrames = Array.from({ length: HIT_FRAMES }, (_, i) => frame((s) => hit(s, i / HIT_FRAMES)));
