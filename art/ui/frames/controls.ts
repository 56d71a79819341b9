import { type Color, mix } from '../../icons/svg/color.ts';
import type { Stop } from '../../icons/svg/Sketch.ts';
import { box, circle, ellipse, line, path } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { edged } from '../svg/compose.ts';
import { fading } from '../svg/light.ts';
import { INK } from '../svg/UiSketch.ts';

const tab: Frame = {
  width: 80,
  height: 90,
  border: [32, 32, 32, 36],
  draw: (s) => box(0, 1, 80, 88, 27, '#E0B58C') + box(0, 1, 80, 82, 27, s.linear(['#FFFFFF', '#FFF6EA'])),
};

const selectedTab: Frame = {
  width: 80,
  height: 90,
  border: [34, 38, 34, 34],
  draw: (s) =>
    box(0, 0, 80, 90, 29, INK, s.shadow(3, 3, 0.25)) +
    box(4, 4, 72, 82, 25, s.linear(['#A573C2', '#74458F'])) +
    box(11, 9, 58, 26, 13, fading(s, '#fff', 0.35)),
};

/** 开 and 关, written with a round pen so that the picture needs no font. */
const ON_SIGN = 'M-8 -9H8M-10 0H10M-4 -9V0Q-4 7 -9 10M4 -9V10';
const OFF_SIGN = 'M-5 -11L-3 -7M5 -11L3 -7M-8 -4H8M-10 2H10M0 -4V2Q-2 8 -9 11M1 4Q4 9 10 11';

const switchFrame = (on: boolean): Frame => ({
  width: 124,
  height: 66,
  draw(s) {
    const knob = on ? 91 : 33;
    const track = on ? ['#3FB877', '#6FDB9E'] : ['#BDB2C8', '#D9D1E0'];
    return (
      box(0, 0, 124, 66, 33, INK) +
      box(4, 4, 116, 58, 29, s.linear(track)) +
      `<g transform='translate(${on ? 40 : 85} 33)'>${line(on ? ON_SIGN : OFF_SIGN, on ? '#fff' : '#6E5F7D', 3.4)}</g>` +
      circle(knob, 35, 26, INK, "opacity='.35'") +
      circle(knob, 32, 26, s.linear(['#FFFFFF', '#FFEFD8']), `stroke='${INK}' stroke-width='3'`)
    );
  },
});

const fill = (colors: readonly Stop[]): Frame => ({
  width: 40,
  height: 22,
  border: [12, 10, 12, 10],
  draw: (s) => box(0, 0, 40, 22, 11, s.linear(colors)) + box(6, 3, 28, 6.5, 3.2, '#fff', "opacity='.5'"),
});

const scrollPiece = (color: Color): Frame => ({
  width: 8,
  height: 16,
  border: [3, 6, 3, 6],
  draw: () => box(0, 0, 8, 16, 4, color),
});

const redDot: Frame = {
  width: 34,
  height: 36,
  draw: (s) =>
    circle(17, 17, 16, '#fff', s.shadow(3, 2, 0.35)) +
    circle(17, 17, 12.5, s.linear(['#FF7C8F', '#EC2F55'])) +
    ellipse(13, 12, 4, 2.8, '#fff', "opacity='.75'"),
};

/** From 普通 to 极品. */
const QUALITIES: readonly [light: Color, deep: Color][] = [
  ['#E9E4F2', '#B9AECB'],
  ['#CFF3DC', '#5CC48C'],
  ['#D9DEFF', '#8390F0'],
  ['#FFE9A8', '#F0A828'],
];

const qualityFrames: readonly Frame[] = QUALITIES.map(([light, deep]) => ({
  width: 148,
  height: 54,
  draw: (s) =>
    path('M0 0H148L134 27L148 54H0L14 27Z', INK, edged(INK, 6)) +
    path('M2 2H146L132 27L146 52H2L16 27Z', s.linear([light, mix(light, deep, 0.75)])),
}));

const star = (on: boolean): Frame => ({
  width: 44,
  height: 44,
  draw: (s) =>
    path(
      'M22 3.500L27.500 15.300L40.400 16.800L30.800 25.600L33.400 38.400L22 32L10.600 38.400L13.200 25.600L3.600 16.800L16.500 15.300Z',
      on ? s.linear(['#FFE784', '#FFB62B']) : '#fff',
      edged(on ? '#B86A12' : '#A795B5', 3),
    ),
});

/** The stamp of a completed task. */
export const seal: Frame = {
  width: 44,
  height: 40,
  density: 2,
  draw: () => box(1, 1, 42, 38, 9, '#F0426E') + box(4.5, 4.5, 35, 31, 6, 'none', "stroke='#FFD3DF' stroke-width='1.5'"),
};

export const controlFrames: Frames = {
  tab,
  'tab-selected': selectedTab,
  'switch-on': switchFrame(true),
  'switch-off': switchFrame(false),
  'bar-track': {
    width: 48,
    height: 30,
    border: [16, 14, 16, 14],
    draw: () => box(1.5, 1.5, 45, 27, 13.5, '#fff', `stroke='${INK}' stroke-width='3'`),
  },
  'bar-pink': fill(['#FF9DBB', '#FD6897']),
  'bar-green': fill(['#7FDDA6', '#23955B']),
  'scroll-track': scrollPiece('#E3D3EC'),
  'scroll-handle': scrollPiece('#B99AD0'),
  dot: redDot,
  badge: {
    width: 40,
    height: 36,
    border: [18, 17, 18, 17],
    draw: (s) =>
      box(0, 0, 40, 36, 18, '#fff', s.shadow(3, 2, 0.35)) + box(4, 4, 32, 28, 14, s.linear(['#FF7C8F', '#EC2F55'])),
  },
  'badge-new': {
    width: 64,
    height: 39,
    draw: (s) =>
      box(0, 0, 64, 39, 19.5, '#fff', s.shadow(2, 2, 0.3)) +
      box(3.5, 3.5, 57, 32, 16, s.linear(['#FF8A9E', '#F03E66'])),
  },
  'badge-gain': {
    width: 116,
    height: 34,
    draw: () => box(1, 1, 114, 32, 12, '#F2FBF6', "stroke='#1C804A' stroke-width='2'"),
  },
  'badge-count': {
    width: 48,
    height: 34,
    border: [20, 16, 20, 16],
    draw: (s) => box(0, 0, 48, 34, 17, '#fff', s.shadow(2, 2, 0.3)),
  },
  'quality-1': qualityFrames[0]!,
  'quality-2': qualityFrames[1]!,
  'quality-3': qualityFrames[2]!,
  'quality-4': qualityFrames[3]!,
  'star-on': star(true),
  'star-off': star(false),
};
