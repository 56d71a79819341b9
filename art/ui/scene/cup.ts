import { box, circle, ellipse, line, path } from '../../icons/svg/shapes.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const BODY =
  'M421 474C419 560 424 624 446 668Q462 702 543 704Q624 702 640 668C662 624 667 560 665 474A122 27 0 0 1 421 474Z';

/** Flat around the face: code paints over eyes and mouth with #EDF4F9, #E0F1FA and #E5F4FD to change its mood. */
const PORCELAIN = [
  ['#FFFFFF', 421],
  ['#F3F6FA', 452],
  ['#EDF4F9', 474],
  ['#EDF4F9', 506],
  ['#E5F4FD', 524],
  ['#E5F4FD', 560],
  ['#E0F1FA', 578],
  ['#E0F1FA', 611],
  ['#CFE5F3', 634],
  ['#A9CBE2', 665],
] as const;

export const coaster = (s: UiSketch): string =>
  ellipse(543, 712, 143, 34, '#8A4A5C', s.shadow(6, 5, 0.3)) +
  ellipse(543, 707, 143, 34, s.linear(['#FFB9CE', '#F47EA3'])) +
  ellipse(543, 706, 124, 28, 'none', "stroke='#fff' stroke-width='4' stroke-dasharray='10 9' opacity='.85'");

/** The house's mascot. Its eyes lie at (489.7, 561.7) and (594.5, 561.7), its mouth at (541.3, 579.9). */
export function cup(s: UiSketch): string {
  const inside = s.cut(path(BODY, '#000'));
  const drink = s.cut(ellipse(543, 475, 109, 21, '#000'));
  const white = (width: number, more = '') => [`#fff`, width, more] as const;
  return (
    line('M650 520q58 -10 58 50t-66 64', '#A3C8DF', 30) +
    line('M650 516q52 -8 52 50t-62 62', '#E3F2FA', 20) +
    line('M664 510q36 0 38 40', ...white(8)) +
    ellipse(543, 700, 112, 16, '#7A3A50', `opacity='.35' ${s.blur(6)}`) +
    path(
      BODY,
      s.across(
        PORCELAIN.map(([color, x]) => [color, (x - 421) / 244]),
        [421, 0, 665, 0],
      ),
    ) +
    `<g ${inside}>${
      path('M410 628Q543 658 676 628V682Q543 716 410 682Z', s.linear(['#FFA7C2', '#FD7FA6', '#E25585'], 'right')) +
      line('M410 632Q543 662 676 632M410 676Q543 710 676 676', ...white(4, "stroke-dasharray='11 9' opacity='.9'"))
    }</g>` +
    path('M543 688c-19 -13 -16 -28 -6.600 -28q5 0 6.600 6q1.600 -6 6.600 -6c9.400 0 12.400 15 -6.600 28Z', '#fff') +
    line('M438 520C438 566 442 600 452 626', ...white(11, "opacity='.95'")) +
    ellipse(543, 474, 122, 27, s.linear(['#BFDDEC', '#FFFFFF'])) +
    ellipse(543, 475, 109, 21, '#8FB9D2') +
    `<g ${drink}>${
      ellipse(543, 481, 110, 21, s.linear(['#C9793C', '#F2B873'])) +
      ellipse(500, 478, 30, 6, '#FFE7C4', "opacity='.8'") +
      line('M520 486q40 10 80 -4', '#FFE7C4', 5, "opacity='.8'")
    }</g>` +
    face()
  );
}

function face(): string {
  const eye = (x: number) =>
    ellipse(x, 561.7, 12.5, 14, INK) +
    circle(x - 4, 556.5, 4.6, '#fff') +
    circle(x + 4.5, 567, 2.4, '#fff', "opacity='.9'");
  const blush = (x: number) => ellipse(x, 588, 22, 13, '#FF9DB9', "opacity='.55'");
  return blush(458) + blush(628) + eye(489.7) + eye(594.5) + line('M530 577Q541.3 592 552.6 577', INK, 5.2);
}

export const steam = (s: UiSketch, x: number, foot: number, size: number): string => {
  const curl = (dx: number, dy: number, width: number) =>
    `M${x + dx * size} ${foot + dy}c${-7 * width * size} ${-7 * size} ${7 * width * size} ${-10 * size} 0 ${-19 * size}`;
  const white = s.linear([
    ['#fff', 0, 0.1],
    ['#fff', 0.4, 0.95],
  ]);
  return [curl(-9, 0, 0.8), curl(4, -3, 1)]
    .map((d) => `<path d='${d}' fill='none' stroke='${white}' stroke-width='${4.4 * size}' stroke-linecap='round'/>`)
    .join('');
};

export const counterTop = (s: UiSketch): string =>
  box(0, 700, 1080, 176, 0, s.linear(['#F9D3A0', ['#F0B878', 0.45], '#E2A05E'])) +
  line('M0 700H1080', '#B87440', 6, "opacity='.55'") +
  line(
    'M60 742Q300 732 520 744T1040 738M0 788Q220 778 480 792T1080 784M140 838Q420 826 700 840T1060 830',
    '#C27F45',
    3,
    "opacity='.35'",
  ) +
  ellipse(540, 800, 430, 62, '#fff', `opacity='.22' ${s.blur(20)}`) +
  box(0, 872, 1080, 26, 0, s.linear(['#FFE0AE', '#D08E50', '#A86638'])) +
  box(0, 874, 1080, 5, 0, '#FFF1D4', "opacity='.85'");
