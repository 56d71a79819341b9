import { box, path } from '../../icons/svg/shapes.ts';
import type { Frame } from '../Frame.ts';
import { INK } from '../svg/UiSketch.ts';
import { SCENE_WIDTH } from './sky.ts';

const HEADER_HEIGHT = 112;

const header = (top: number, corner: number) =>
  `M0 ${HEADER_HEIGHT}V${top + corner}Q0 ${top} ${corner} ${top}H${SCENE_WIDTH - corner}` +
  `Q${SCENE_WIDTH} ${top} ${SCENE_WIDTH} ${top + corner}V${HEADER_HEIGHT}Z`;

/** The upper edge of the element drawer; it throws a shade on the cards that pass below it. */
export const drawerHeader: Frame = {
  width: SCENE_WIDTH,
  height: HEADER_HEIGHT,
  draw(s) {
    const shade = s.linear([
      ['#8A4F2E', 0, 0.28],
      ['#8A4F2E', 1, 0],
    ]);
    return (
      path(header(0, 40), INK, s.shadow(-4, 6, 0.35)) +
      path(header(5, 36), s.linear(['#FFF9EF', '#FFEEDC', '#FFE9D2'])) +
      box(0, HEADER_HEIGHT, SCENE_WIDTH, 14, 0, shade)
    );
  },
};

/** Stands below the cards, down to the screen's edge. */
export const drawerFooter: Frame = {
  width: SCENE_WIDTH,
  height: 174,
  draw: (s) => box(0, 0, SCENE_WIDTH, 174, 0, s.linear(['#FFF8EE', '#FFE7CF']), s.shadow(-5, 6, 0.25)),
};
