import { type Color, darken, lighten } from '../svg/color.ts';
import { round, type Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, line, path, place } from '../svg/shapes.ts';
import type { Pattern } from './DrinkLook.ts';
import { bodyPath, type Knot } from './profile.ts';

interface Body {
  profile: readonly Knot[];
  centre: number;
  top: number;
  bottom: number;
  tilt: number;
}

/** What is painted on a cup; the caller cuts it to the cup's outline. */
export function drawPattern(
  sketch: Sketch,
  pattern: Pattern,
  accent: Color,
  { profile, centre, top, bottom, tilt }: Body,
): string {
  const height = bottom - top;
  const at = (share: number) => top + height * share;
  const belt = (from: number, to: number, fill: string) =>
    path(bodyPath(profile, { centre, from: at(from), to: at(to), tilt, wall: true, inset: -1 }), fill);
  const round3 = sketch.linear([lighten(accent, 0.25), accent, darken(accent, 0.25)], 'right');
  const middle = at(0.58);
  const half = profile[0]![1];
  switch (pattern) {
    case 'plain':
      return '';
    case 'dip':
      return belt(0.55, 1, round3);
    case 'band':
      return belt(0.36, 0.62, round3);
    case 'rings':
      return belt(0.16, 0.22, accent) + belt(0.3, 0.36, accent);
    case 'wave': {
      const step = round(half / 3);
      return line(
        `M${round(centre - half)} ${round(middle)}${`q${round(half / 6)} -7 ${step} 0t${step} 0t${step} 0t${step} 0t${step} 0t${step} 0`}`,
        accent,
        3.2,
      );
    }
    case 'blossom':
      return place(
        [0, 72, 144, 216, 288]
          .map((turn) => `<ellipse cy='-5' rx='3.6' ry='5' fill='${accent}' transform='rotate(${turn})'/>`)
          .join('') + circle(0, 0, 2.6, '#ffe08a'),
        centre + half * 0.12,
        middle,
        Math.min(1.1, height / 50),
      );
    case 'leaf':
      return place(
        path('M0 9Q-12 4 -10 -8Q0 -7 0 9ZM0 9Q12 2 11 -10Q1 -8 0 9Z', accent),
        centre + half * 0.1,
        middle,
        Math.min(1.1, height / 50),
      );
    case 'face':
      return place(
        path(
          'M-24 -16Q-13 -24 -3 -14L-5 -9Q-14 -15 -22 -10ZM24 -16Q13 -24 3 -14L5 -9Q14 -15 22 -10Z',
          darken(accent, 0.3),
        ) +
          ellipse(-12, -4, 6.6, 5, accent) +
          ellipse(12, -4, 6.6, 5, accent) +
          circle(-11, -4, 2.6, '#4d2d64') +
          circle(11, -4, 2.6, '#4d2d64') +
          path('M-4 -8H4L7 9H-7Z', darken(accent, 0.2)) +
          box(-17, 13, 34, 12, 4, '#4d2d64') +
          line('M-11 16V22M-4 16V22M4 16V22M11 16V22', '#fffaf0', 4.6),
        centre,
        middle - 4,
      );
    case 'rooster':
      return place(
        path(
          'M-15 2Q-22 -6 -20 -14Q-12 -12 -9 -4Q0 1 5 -6Q6 -14 12 -14L17 -9L13 -7Q15 8 2 11Q-10 12 -15 2Z',
          '#33303f',
        ) +
          path('M5 -6Q6 -14 12 -14L17 -9L13 -7Q13 2 6 4Q2 0 5 -6Z', accent) +
          path('M7 -14Q7 -20 10 -18Q12 -21 14 -17L13 -13Z', '#e5402e') +
          line('M-2 11V17M4 10V17', '#f0a02e', 2.4) +
          path('M24 6Q18 0 23 -5Q30 -8 31 0Q32 7 24 6Z', '#f58ab0') +
          path('M21 12Q26 4 33 10Q27 15 21 12Z', '#4fa85a'),
        centre - 5,
        middle - 1,
        Math.min(1.05, height / 54),
      );
  }
}

/** The paper sleeve of a take-away cup. */
export function drawSleeve(sketch: Sketch, color: Color, profile: readonly Knot[], centre: number): string {
  const [top] = profile[0]!;
  const height = profile.at(-1)![0] - top;
  return path(
    bodyPath(profile, { centre, from: top + height * 0.32, to: top + height * 0.68, wall: true }),
    sketch.linear([lighten(color, 0.2), color, darken(color, 0.18)], 'right'),
  );
}

/** The plate under a cup. */
export function drawSaucer(sketch: Sketch, glaze: Color, centre: number, half: number): string {
  return (
    ellipse(centre, 106, half, half * 0.19, sketch.linear([lighten(glaze, 0.3), darken(glaze, 0.18)])) +
    ellipse(centre, 104.6, half * 0.8, half * 0.12, darken(glaze, 0.07))
  );
}
