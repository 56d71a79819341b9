import { box, line, path } from '../../icons/svg/shapes.ts';
import type { Frame } from '../Frame.ts';
import { fading } from '../svg/light.ts';
import { SCENE_WIDTH } from './sky.ts';

const STRIPES = 12;
const STRIPE = SCENE_WIDTH / STRIPES;

/** Hangs from the top edge of the screen. */
export const awning: Frame = {
  width: SCENE_WIDTH,
  height: 104,
  draw(s) {
    const stripes = Array.from({ length: STRIPES }, (_, i) => {
      const x = i * STRIPE;
      const cloth = s.linear(i % 2 ? ['#FFFDF8', '#FFEAD6'] : ['#FF8FB0', '#F2608F']);
      return path(`M${x} 0H${x + STRIPE}V52A${STRIPE / 2} 26 0 0 1 ${x} 52Z`, cloth);
    });
    const seams = Array.from({ length: STRIPES }, (_, i) => {
      const x = i * STRIPE;
      return line(`M${x + 8} 58A${STRIPE / 2 - 8} 17 0 0 0 ${x + STRIPE - 8} 58`, '#fff', 4, "stroke-opacity='.55'");
    });
    const shade = fading(s, '#B23566', 0.55);
    return `<g ${s.shadow(8, 7, 0.3)}>${stripes.join('')}</g>${box(0, 0, SCENE_WIDTH, 16, 0, shade)}${seams.join('')}`;
  },
};

/** One of the two posts at the screen's edges; stretches to any height. */
export const post: Frame = {
  width: 34,
  height: 40,
  draw: (s) =>
    box(0, 0, 34, 40, 0, s.linear(['#E7AE74', '#C98650', '#A9683A'], 'right')) +
    box(3, 0, 5, 40, 0, '#FFE2B8', "opacity='.5'"),
};
