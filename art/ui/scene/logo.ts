import { box, path } from '../../icons/svg/shapes.ts';
import type { Frame } from '../Frame.ts';
import { sparkle } from '../icons/signs.ts';
import { edged } from '../svg/compose.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';
import { coaster, cup, steam } from './cup.ts';

export const LOGO_FONT = 'ZCOOL KuaiLe';
export const LOGO_TEXT = '阳光饮品吧';

function letters(s: UiSketch, text: string): string {
  const line = (fill: string, more: string) =>
    `<text x='380' y='560' font-family='${LOGO_FONT}' font-size='136' text-anchor='middle' letter-spacing='4' fill='${fill}' ${more}>${text}</text>`;
  const face = s.across(['#FFFFFF', '#FFE3EC'], [0, 450, 0, 570]);
  return (
    line(INK, `${edged(INK, 34)} ${s.shadow(10, 8, 0.35)}`) + line('#FD6897', edged('#FD6897', 20)) + line(face, '')
  );
}

/** The game's title above the loading bar: the cup on a sunny disc with the name across it. */
export const logo: Frame = {
  width: 760,
  height: 620,
  draw(s) {
    const sun = s.glow(
      [
        ['#FFF6D0', 0, 1],
        ['#FFE08A', 0.62, 0.9],
        ['#FFE08A', 1, 0],
      ],
      380,
      270,
      270,
    );
    const beams = Array.from({ length: 16 }, (_, i) =>
      box(-13, -268, 26, 90, 13, '#FFD45E', `opacity='.8' transform='translate(380 270) rotate(${i * 22.5})'`),
    );
    return (
      beams.join('') +
      path('M110 270a270 270 0 1 0 540 0a270 270 0 1 0 -540 0Z', sun) +
      `<g transform='translate(-163 -330)'>${coaster(s)}${cup(s)}${steam(s, 520, 452, 1.7)}${steam(s, 572, 456, 1.4)}</g>` +
      sparkle(170, 150, 22, '#fff') +
      sparkle(608, 110, 28, '#fff') +
      sparkle(640, 330, 16, '#FFF3B0') +
      letters(s, LOGO_TEXT)
    );
  },
};

/** The page's icon: the cup in the sun. Phones round its corners further. */
export const pageIcon: Frame = {
  width: 180,
  height: 180,
  draw: (s) =>
    box(0, 0, 180, 180, 34, s.linear(['#FFE79A', '#FFB347'])) +
    `<g transform='scale(.53) translate(-401 -411)'>${cup(s)}</g>`,
};
