import { type Color, lighten } from '../../icons/svg/color.ts';
import { box, circle, ellipse, line, path, place } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const BULB_COLORS: readonly Color[] = ['#FFD45E', '#FF9DBB', '#8FE0C0', '#FFB36B', '#A9D8FF'];

/** How deep the cord hangs at x: it is held at both ends and in the middle. */
function sag(x: number): number {
  const along = (x / 380) % 1;
  return 6 + 41 * 4 * along * (1 - along);
}

function bulb(s: UiSketch, x: number, color: Color): string {
  const y = sag(x);
  const light = s.ball([lighten(color, 0.85), lighten(color, 0.3), color]);
  const halo = s.glow(
    [
      [lighten(color, 0.4), 0, 0.75],
      [color, 1, 0],
    ],
    x,
    y + 30,
    36,
  );
  return (
    circle(x, y + 30, 36, halo) +
    box(x - 7, y - 2, 14, 14, 4, '#8A5230') +
    path(
      `M${x - 8} ${y + 11}Q${x - 17} ${y + 24} ${x - 12} ${y + 34}Q${x} ${y + 50} ${x + 12} ${y + 34}Q${x + 17} ${y + 24} ${x + 8} ${y + 11}Z`,
      light,
    ) +
    ellipse(x - 5, y + 22, 3, 5, '#fff', "opacity='.9'")
  );
}

const lights: Frame = {
  width: 760,
  height: 108,
  draw(s) {
    const cord = Array.from({ length: 77 }, (_, i) => `${i * 10} ${sag(i * 10).toFixed(1)}`).join('L');
    const bulbs = [46, 110, 176, 240, 304, 456, 520, 584, 650, 714];
    return line(`M${cord}`, '#6E3F2A', 5) + bulbs.map((x, i) => bulb(s, x, BULB_COLORS[i % 5]!)).join('');
  },
};

function flower(x: number, y: number, size: number, petals: Color, middle: Color = '#FFD34D'): string {
  const petal = [0, 72, 144, 216, 288].map((turn) => ellipse(0, -6, 4.6, 6.2, petals, `transform='rotate(${turn})'`));
  return place(petal.join('') + circle(0, 0, 3.4, middle), x, y, size);
}

const vase: Frame = {
  width: 104,
  height: 114,
  draw: (s) =>
    place(
      ellipse(0, 54, 36, 7, INK, `opacity='.25' ${s.blur(3)}`) +
        line('M-4 8Q-14 -22 -20 -34M2 8Q4 -20 2 -44M6 8Q16 -14 24 -26', '#4FA365', 4) +
        flower(-21, -36, 1.6, '#FF9DBB') +
        flower(2, -44, 1.7, '#FFFFFF') +
        flower(26, -28, 1.5, '#FFC46B', '#fff') +
        path(
          'M-14 6H14Q12 14 20 24Q30 50 0 54Q-30 50 -20 24Q-12 14 -14 6Z',
          s.linear(['#D9F3F2', '#8FD3D3', '#5FAFB8'], 'right'),
        ) +
        line('M-14 26Q-18 38 -8 46', '#fff', 5, "opacity='.85'"),
      52,
      58,
      0.96,
    ),
};

const pourOver: Frame = {
  width: 114,
  height: 122,
  draw: (s) =>
    place(
      ellipse(0, 58, 46, 7, INK, `opacity='.25' ${s.blur(3)}`) +
        path('M-26 -56H26L8 -18H-8Z', s.linear(['#FFFFFF', '#F0E4D6', '#D2BCA6'], 'right')) +
        ellipse(0, -56, 26, 6, '#6B3A1F', "stroke='#fff' stroke-width='4'") +
        box(-34, -24, 68, 8, 4, s.linear(['#D9965A', '#A9683A'])) +
        path(
          'M-24 -16H24Q20 -8 28 8Q44 54 0 56Q-44 54 -28 8Q-20 -8 -24 -16Z',
          s.linear(
            [
              ['#fff', 0, 0.85],
              ['#CFEAF5', 0.6, 0.6],
              ['#9CC7DD', 1, 0.85],
            ],
            'right',
          ),
        ) +
        path('M-30 20H30Q36 50 0 52Q-36 50 -30 20Z', s.linear(['#A5643A', '#5E2F16'])) +
        line('M-20 2Q-30 22 -24 38', '#fff', 5, "opacity='.9'") +
        box(-16, -8, 32, 9, 4, '#C98650'),
      57,
      61,
      0.96,
    ),
};

/** Pieces that stand or hang in the bar, named after their ids. */
export const decor: Frames = {
  decor_ceiling_bulb: lights,
  decor_left_vase: vase,
  decor_right_pourover: pourOver,
};
