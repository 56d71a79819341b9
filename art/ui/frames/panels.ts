import { box, line, path } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { edged } from '../svg/compose.ts';
import { fading } from '../svg/light.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const panel: Frame = {
  width: 140,
  height: 260,
  border: [58, 58, 58, 58],
  draw: (s) =>
    box(0, 0, 140, 260, 46, INK, s.shadow(14, 16, 0.35)) +
    box(5, 5, 130, 250, 41, '#FFC9D9') +
    box(13, 13, 114, 234, 33, s.linear(['#FFFDF8', '#FFF3E4'])),
};

function ribbonEnd(s: UiSketch, mirrored: boolean): string {
  const paint = s.linear(mirrored ? ['#A8386A', '#D14E80'] : ['#D14E80', '#A8386A'], 'right');
  const rim = edged(INK, 4);
  const end = path('M-34 16H20V102H-34L-18 59Z', paint, rim);
  return mirrored ? `<g transform='translate(120 0) scale(-1 1)'>${end}</g>` : end;
}

/** Its ribbon ends hang out of the box on both sides. */
const titlePlate: Frame = {
  width: 120,
  height: 88,
  border: [50, 40, 50, 44],
  draw: (s) =>
    ribbonEnd(s, false) +
    ribbonEnd(s, true) +
    box(0, 0, 120, 88, 28, INK, s.shadow(5, 4, 0.3)) +
    box(4, 4, 112, 80, 24, '#E26E97') +
    box(4, 4, 112, 74, 24, s.linear(['#FFCFDD', '#FFA9C3'])) +
    box(12, 9, 96, 28, 12, fading(s, '#fff', 0.7, 0.05)),
};

/** Its edge runs all round: white alone is lost on a cream panel. */
const row = (ground: readonly [string, string], edge: string): Frame => ({
  width: 64,
  height: 100,
  border: [28, 28, 28, 34],
  draw: (s) => box(0, 0, 64, 100, 24, edge) + box(2, 2, 60, 92, 22, s.linear(ground)),
});

/** Near white, since code tints it. */
const innerCard: Frame = {
  width: 80,
  height: 120,
  border: [34, 34, 34, 40],
  draw: () => box(0, 0, 80, 120, 28, '#DCD6E4') + box(0, 0, 80, 115, 28, '#FFFFFF') + box(5, 5, 70, 105, 23, '#FBFAFD'),
};

const note = (ground: string): Frame => ({
  width: 64,
  height: 62,
  border: [30, 30, 30, 30],
  draw: () => box(0, 0, 64, 62, 30, ground),
});

export const panelFrames: Frames = {
  white: { width: 24, height: 24, isSolid: true, draw: () => box(0, 0, 24, 24, 0, '#fff') },
  panel,
  /** Lies over a panel's rose band to give it another colour. */
  'panel-band': {
    width: 120,
    height: 120,
    border: [58, 58, 58, 58],
    draw: () => box(11, 11, 98, 98, 35, 'none', "stroke='#fff' stroke-width='12'"),
  },
  /** What lies outside the round corners of a box. */
  corners: {
    width: 64,
    height: 64,
    border: [30, 30, 30, 30],
    draw: () =>
      path(
        'M0 0H28A28 28 0 0 0 0 28ZM64 0V28A28 28 0 0 0 36 0ZM64 64H36A28 28 0 0 0 64 36ZM0 64V36A28 28 0 0 0 28 64Z',
        '#fff',
      ),
  },
  'title-plate': titlePlate,
  row: row(['#FFFFFF', '#FFFAF2'], '#EAD5C2'),
  'row-done': row(['#F4FBF6', '#E6F7EC'], '#BFE3CC'),
  section: {
    width: 80,
    height: 200,
    border: [34, 36, 34, 34],
    draw: (s) => box(0, 0, 80, 200, 30, '#E9D8F2') + box(0, 4, 80, 196, 30, s.linear(['#F8EEFB', '#FCF3EC'])),
  },
  'inner-card': innerCard,
  'note-green': note('#E3F6EA'),
  'note-amber': note('#FFF0CC'),
  input: {
    width: 64,
    height: 68,
    border: [28, 28, 28, 28],
    draw: () => box(0, 0, 64, 68, 26, INK) + box(3, 3, 58, 62, 23, '#fff') + line('M24 7H40', '#EFE6F4', 4),
  },
  'night-plate': {
    width: 72,
    height: 62,
    border: [32, 30, 32, 30],
    draw: (s) =>
      box(0, 0, 72, 62, 31, '#fff', s.shadow(4, 4, 0.3)) + box(4, 4, 64, 54, 27, s.linear(['#311944', '#251230'])),
  },
  'tip-plate': {
    width: 64,
    height: 56,
    border: [28, 27, 28, 27],
    draw: (s) => box(0, 0, 64, 56, 28, '#3A1F4E', `opacity='.93' ${s.shadow(4, 4, 0.3)}`),
  },
  'caption-plate': {
    width: 56,
    height: 44,
    border: [22, 21, 22, 21],
    draw: (s) => box(0, 0, 56, 44, 20, INK) + box(4, 4, 48, 36, 16, s.linear(['#FFFFFF', '#FFF1DB'])),
  },
  'status-pill': {
    width: 80,
    height: 64,
    border: [34, 30, 34, 30],
    draw: (s) =>
      box(0, 0, 80, 64, 32, INK, s.shadow(5, 4, 0.3)) + box(4, 4, 72, 56, 28, s.linear(['#FFFFFF', '#FFF3E0'])),
  },
};
