import { type Color, darken, lighten } from '../../icons/svg/color.ts';
import { box, circle, ellipse, line, path } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { sparkle } from '../icons/signs.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const MUTED = '#836A96';

const card = (tone: Color, shade = 0.035): Frame => ({
  width: 90,
  height: 170,
  border: [34, 34, 34, 36],
  draw: (s) =>
    box(0, 0, 90, 170, 27, '#fff', s.shadow(5, 4, 0.2)) +
    box(5, 5, 80, 160, 22, s.linear([lighten(tone, 0.55), tone, darken(tone, shade)])),
});

/** Drawn over a card that is 10 smaller each way; hollow, so that the card shows. */
const ring: Frame = {
  width: 100,
  height: 180,
  border: [40, 40, 40, 44],
  // Blue, which neither the peach of the drawer nor any card has.
  draw: (s) => box(4, 4, 92, 172, 28, 'none', `stroke='${s.linear(['#35B6FF', '#1F7BF0'])}' stroke-width='8'`),
};

/** Over a card of the same size as `ring`: pink, also a little over the card itself. */
const chosen: Frame = {
  ...ring,
  draw: () => box(4, 4, 92, 172, 28, '#FD6897', "fill-opacity='0.16' stroke='#FD6897' stroke-width='6'"),
};

/** Golden light around a button or card of the same size. */
const glow: Frame = {
  width: 64,
  height: 58,
  border: [30, 28, 30, 28],
  draw(s) {
    const outside = path(
      'M-40 -40H104V98H-40ZM29 1H35A28 28 0 0 1 35 57H29A28 28 0 0 1 29 1Z',
      '#fff',
      "clip-rule='evenodd'",
    );
    const light = box(-12, -12, 88, 82, 40, '#FFB81F', s.blur(6)) + box(-6, -6, 76, 70, 34, '#FFE45E', s.blur(1.5));
    return `<g ${s.cut(outside)}>${light}</g>`;
  },
};

const dashed = (width: number, height: number, corner: number): Frame => ({
  width,
  height,
  draw: () =>
    box(
      2,
      2,
      width - 4,
      height - 4,
      corner,
      '#FFFBF4',
      "stroke='#C9BBD6' stroke-width='3' stroke-dasharray='14 10' stroke-linecap='round'",
    ),
});

function rays(s: UiSketch, x: number, y: number, reach: number, color: Color, strength: number): string {
  const count = 14;
  const light = s.glow(
    [
      [color, 0, strength],
      [color, 0.55, strength * 0.6],
      [color, 1, 0],
    ],
    x,
    y,
    reach,
  );
  const point = (turn: number) =>
    `${(x + reach * Math.cos(turn)).toFixed(1)} ${(y + reach * Math.sin(turn)).toFixed(1)}`;
  const step = Math.PI / count;
  const beams = Array.from(
    { length: count },
    (_, i) => `M${x} ${y}L${point(2 * i * step)}L${point((2 * i + 1) * step)}Z`,
  );
  return path(beams.join(''), light);
}

export const cardFrames: Frames = {
  'card-ingredient': card('#DEFCEC'),
  'card-seasoning': card('#EEE9FE'),
  'card-method': card('#DCF1FD'),
  'card-flavor': card('#FFE9DC'),
  'card-dish': card('#FDE2EC'),
  'card-locked': card('#F1EEF5', 0.05),
  'card-ring': ring,
  'card-chosen': chosen,
  glow,
  tile: card('#FFFFFF', 0.01),
  'tile-fill': {
    width: 60,
    height: 110,
    border: [24, 24, 24, 24],
    draw: (s) => box(0, 0, 60, 110, 21, s.linear(['#FFFFFF', '#FFFFFF', '#F7F4F9'])),
  },
  'tile-dashed': dashed(140, 134, 24),
  'strip-dashed': dashed(590, 84, 22),
  'slot-empty': {
    width: 148,
    height: 148,
    draw: () =>
      box(0, 0, 148, 148, 34, '#FBF6FB') +
      box(
        7,
        7,
        134,
        134,
        27,
        'none',
        `stroke='${MUTED}' stroke-width='5' stroke-dasharray='15 11' stroke-linecap='round'`,
      ) +
      line('M53 74H95M74 53V95', MUTED, 10),
  },
  'slot-filled': {
    width: 148,
    height: 148,
    draw: (s) =>
      box(0, 0, 148, 148, 34, INK, s.shadow(6, 5, 0.3)) +
      box(4, 4, 140, 140, 30, '#fff') +
      box(11, 11, 126, 126, 24, s.linear(['#FFFFFF', '#EFFBF4'])),
  },
  pedestal: {
    width: 330,
    height: 96,
    draw: (s) =>
      ellipse(165, 56, 165, 39, '#C98650', s.shadow(5, 5, 0.25)) +
      ellipse(165, 39, 165, 39, s.linear(['#FFE2B5', '#F0B878'])) +
      ellipse(165, 36, 138, 30, '#fff', "opacity='.45'"),
  },
  rays: { width: 512, height: 512, draw: (s) => rays(s, 256, 256, 256, '#FFFFFF', 0.9) },
  sparkle: { width: 64, height: 64, draw: () => sparkle(32, 32, 28, '#fff') },
  'sign-remove': {
    width: 40,
    height: 40,
    draw: (s) =>
      circle(20, 20, 19, '#fff', s.shadow(2, 2, 0.3)) +
      circle(20, 20, 15.5, s.linear(['#A98BC0', '#7B5A96'])) +
      line('M14.5 14.5L25.5 25.5M25.5 14.5L14.5 25.5', '#fff', 4.4),
  },
};
