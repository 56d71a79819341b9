import { type Color, lighten } from '../../icons/svg/color.ts';
import { box, circle, path, place } from '../../icons/svg/shapes.ts';
import type { Frame } from '../Frame.ts';
import type { UiSketch } from '../svg/UiSketch.ts';

/**
 * All pictures of the scene are drawn in one space: x from the left edge of a screen 1080 wide, y down from the top
 * edge of a screen 2400 high.
 */
export const SCENE_WIDTH = 1080;

const SKY_TOP = -240;
const SKY_FOOT = 760;

function house(s: UiSketch, x: number, y: number, width: number, wall: Color, roof: Color): string {
  const window = (left: number) => box(left, y + 16, width * 0.22, width * 0.26, 3, '#FFE9A0');
  return (
    box(x, y, width, 100, 5, s.linear([lighten(wall, 0.3), wall])) +
    path(
      `M${x - 9} ${y + 5}L${x + width / 2} ${y - width * 0.42}L${x + width + 9} ${y + 5}Z`,
      s.linear([lighten(roof, 0.25), roof]),
    ) +
    window(x + width * 0.2) +
    window(x + width * 0.56)
  );
}

function tree(s: UiSketch, x: number, y: number, size: number): string {
  const leaves = s.ball(['#9ADB9A', '#5CB67A']);
  return place(
    box(-4, 0, 8, 34, 4, '#A8734A') +
      circle(0, -14, 26, leaves) +
      circle(-17, 2, 17, leaves) +
      circle(17, 2, 17, leaves),
    x,
    y,
    size,
  );
}

function town(s: UiSketch): string {
  return `<g opacity='.92'>${
    house(s, 352, 612, 58, '#FFD9C2', '#EF8B7F') +
    house(s, 414, 628, 50, '#FFF0D6', '#8FBFE0') +
    house(s, 690, 620, 56, '#F6D6E6', '#B48AD0') +
    house(s, 742, 636, 48, '#FFE7C9', '#F2A65E') +
    house(s, 20, 618, 60, '#FFE7C9', '#8FC9A6') +
    house(s, 1000, 622, 56, '#FFD9C2', '#E98AA6')
  }</g>${tree(s, 96, 672, 1.05)}${tree(s, 392, 690, 0.8)}${tree(s, 708, 692, 0.8)}${tree(s, 980, 680, 1)}`;
}

/** A clear day without clouds, which drift by on their own. Reaches above the top of a screen 2400 high. */
export const sky: Frame = {
  width: SCENE_WIDTH,
  height: SKY_FOOT - SKY_TOP,
  draw(s) {
    const air = s.across(
      [
        ['#7CC9F0', 0],
        ['#A9DFF6', 0.34],
        ['#DDF1F6', 0.62],
        ['#FFF0D6', 0.82],
        ['#FFE0BE', 1],
      ],
      [0, 0, 0, SKY_FOOT],
    );
    const sun = s.glow(
      [
        ['#FFFFFF', 0, 0.8],
        ['#FFFDF2', 0.3, 0.45],
        ['#FFFDF2', 1, 0],
      ],
      150,
      120,
      520,
    );
    return `<g transform='translate(0 ${-SKY_TOP})'>${
      box(0, SKY_TOP, SCENE_WIDTH, SKY_FOOT - SKY_TOP, 0, air) +
      circle(150, 120, 520, sun) +
      path('M0 600Q140 520 300 575T620 560T900 570T1080 540V760H0Z', s.linear(['#BFE3DF', '#D9EEDC'])) +
      path('M0 650Q180 585 360 636T720 622T1080 612V760H0Z', s.linear(['#A6D8B8', '#C9E8BF'])) +
      town(s)
    }</g>`;
  },
};

export const cloud: Frame = {
  width: 190,
  height: 84,
  draw: () =>
    place(
      box(-78, -14, 156, 40, 20, '#D8EEFF', "opacity='.76'") +
        circle(-42, 2, 26, '#fff') +
        circle(-6, -12, 34, '#fff') +
        circle(34, -2, 28, '#fff') +
        circle(58, 8, 20, '#fff') +
        circle(-62, 10, 18, '#fff') +
        box(-74, -14, 148, 34, 17, '#fff'),
      95,
      52,
      1.1,
    ),
};
