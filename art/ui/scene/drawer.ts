import { box, path } from '../../icons/svg/shapes.ts';
import type { Frame } from '../Frame.ts';
import { fading } from '../svg/light.ts';
import { INK } from '../svg/UiSketch.ts';
import { SCENE_WIDTH } from './sky.ts';

const HEADER_HEIGHT = 112;
const FOOTER_HEIGHT = 174;
/** Depth of the shade on the cards that pass below the drawer's edges. */
const SHADE = 16;

const header = (top: number, corner: number) =>
  `M0 ${HEADER_HEIGHT}V${top + corner}Q0 ${top} ${corner} ${top}H${SCENE_WIDTH - corner}` +
  `Q${SCENE_WIDTH} ${top} ${SCENE_WIDTH} ${top + corner}V${HEADER_HEIGHT}Z`;

/** The upper edge of the element drawer, with its shade below. */
export const drawerHeader: Frame = {
  width: SCENE_WIDTH,
  height: HEADER_HEIGHT + SHADE,
  draw(s) {
    const shade = fading(s, '#8A4F2E', 0.28);
    return (
      path(header(0, 40), INK) +
      path(header(5, 36), s.linear(['#FFF9EF', '#FFEEDC', '#FFE9D2'])) +
      box(0, HEADER_HEIGHT, SCENE_WIDTH, SHADE, 0, shade)
    );
  },
};

/** Stands below the cards, down to the screen's edge, with its shade above. */
export const drawerFooter: Frame = {
  width: SCENE_WIDTH,
  height: SHADE + FOOTER_HEIGHT,
  draw(s) {
    const shade = fading(s, INK, 0, 0.2);
    return (
      box(0, 0, SCENE_WIDTH, SHADE, 0, shade) +
      box(0, SHADE, SCENE_WIDTH, FOOTER_HEIGHT, 0, s.linear(['#FFF8EE', '#FFE7CF']))
    );
  },
};
