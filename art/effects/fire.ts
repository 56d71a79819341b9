import { circle, ellipse, path, place } from '../icons/svg/shapes.ts';
import type { Frame } from '../ui/Frame.ts';
import type { UiSketch } from '../ui/svg/UiSketch.ts';

const WIDTH = 420;
const HEIGHT = 190;
const GROUND = 158;
const FIRE_FRAMES = 10;
const SMOKE_FRAMES = 10;

/** Tongues of fire around the cup's coaster, from the back to the front. */
const TONGUES: readonly (readonly [x: number, width: number, height: number, phase: number])[] = [
  [66, 27, 92, 0],
  [354, 27, 96, 0.55],
  [108, 32, 108, 0.35],
  [312, 32, 104, 0.8],
  [160, 33, 84, 0.7],
  [260, 33, 88, 0.15],
  [210, 36, 76, 0.5],
];

const wave = (turns: number): number => Math.sin(turns * 2 * Math.PI);

/** A flame that stands on 0, 0. */
function flame(width: number, height: number, sway: number, fill: string): string {
  const tip = `${sway * 1.5} ${-height}`;
  return path(
    `M${-width} 0C${-width} ${-height * 0.42} ${sway - width * 0.35} ${-height * 0.5} ${tip}` +
      `C${sway + width * 0.1} ${-height * 0.66} ${width * 1.1} ${-height * 0.5} ${width} 0` +
      `Q0 ${width * 0.75} ${-width} 0Z`,
    fill,
  );
}

/** `strength` 1 burns, 0 is out. */
function fire(s: UiSketch, time: number, strength: number): string {
  const outer = s.linear(['#FF7A9B', '#FF8A4C', ['#FF6F61', 1, 0.9]]);
  const middle = s.linear(['#FFC04D', '#FFA63D']);
  const inner = s.linear(['#FFF3B8', '#FFE169']);
  const tongues = TONGUES.map(([x, width, height, phase]) => {
    const high = height * strength * (0.86 + 0.16 * wave(time + phase));
    const sway = 7 * wave(time * 2 + phase);
    const y = GROUND - 16 * (Math.abs(x - WIDTH / 2) / (WIDTH / 2)) ** 2;
    return place(
      flame(width, high, sway, outer) +
        place(flame(width * 0.66, high * 0.66, sway * 0.7, middle), 0, 2) +
        place(flame(width * 0.36, high * 0.4, sway * 0.4, inner), 0, 4),
      x,
      y,
    );
  });
  const glow = s.glow(
    [
      ['#FFB347', 0, 0.75 * strength],
      ['#FF8A4C', 0.5, 0.3 * strength],
      ['#FF8A4C', 1, 0],
    ],
    WIDTH / 2,
    GROUND,
    WIDTH / 2,
  );
  return `<g transform='translate(0 ${GROUND * 0.62}) scale(1 .38)'>${circle(WIDTH / 2, GROUND, WIDTH / 2, glow)}</g>${tongues.join('')}`;
}

const PUFFS: readonly (readonly [x: number, size: number, delay: number])[] = [
  [84, 26, 0],
  [340, 25, 0.08],
  [136, 30, 0.14],
  [286, 30, 0.05],
  [210, 33, 0.18],
];

/** The last flames sink, and soft clouds rise from where they were. */
function smoke(s: UiSketch, time: number): string {
  const cloud = s.ball(['#FFFFFF', '#F3EAF8', '#D9CBE6']);
  const puffs = PUFFS.map(([x, size, delay]) => {
    const age = (time - delay) / (1 - delay);
    if (age <= 0) return '';
    const grown = size * (0.45 + 0.75 * Math.sqrt(age));
    const opacity = Math.min(1, age * 5) * (1 - age) ** 0.8 * 0.9;
    const y = GROUND - 14 - 95 * age;
    return `<g opacity='${opacity.toFixed(2)}'>${
      circle(x - grown * 0.6, y + grown * 0.25, grown * 0.7, cloud) +
      circle(x + grown * 0.65, y + grown * 0.2, grown * 0.62, cloud) +
      circle(x, y, grown, cloud)
    }</g>`;
  });
  const flames = time < 0.35 ? fire(s, time, 1 - time / 0.35) : '';
  // Keeps the picture from being empty at the very end.
  return flames + puffs.join('') + ellipse(WIDTH / 2, GROUND, 60, 6, '#D9CBE6', "opacity='.05'");
}

const frame = (draw: Frame['draw']): Frame => ({ width: WIDTH, height: HEIGHT, draw });

/** Burns in a loop. */
export const fireFrames = Array.from({ length: FIRE_FRAMES }, (_, i) => frame((s) => fire(s, i / FIRE_FRAMES, 1)));
export const smokeFrames = Array.from({ length: SMOKE_FRAMES }, (_, i) => frame((s) => smoke(s, i / SMOKE_FRAMES)));
