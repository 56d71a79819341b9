import { type Color, darken, lighten, paleEdge } from '../svg/color.ts';
import { circle, ellipse, glint, line, path, shadow, use } from '../svg/shapes.ts';
import type { Picture } from './Picture.ts';

/** What is dried or pickled, in the form by which one knows it at the grocer's. */

/** The peel of a mandarin, taken off in one piece of three lobes; one shows its white side. */
export const driedPeel: Picture = (sketch) => {
  const lobe = 'M0 10C-14 -2 -27 -18 -23 -36Q-14 -54 2 -62Q13 -54 21 -38C27 -20 14 -2 0 10Z';
  const skin = path(lobe, sketch.linear(['#f07a24', '#b5441a']));
  const outer = sketch.shape(skin + line('M-11 -37v.1M3 -46v.1M12 -31v.1M-5 -24v.1M5 -15v.1', '#8f3414', 4.4));
  const inner = sketch.shape(`${skin}<g transform='translate(0 -6)scale(.76)'>${path(lobe, '#ffe9c0')}</g>`);
  return (
    shadow(64, 111, 46) +
    use(inner, 66, 70, 118) +
    use(outer, 62, 70, -118) +
    use(outer, 64, 66, -4) +
    circle(64, 69, 6.4, '#7a9a3c')
  );
};

const WRINKLES = 'M-24 -14Q-10 -24 2 -15T25 -17M-29 2Q-14 -7 0 3T29 0M-23 18Q-8 8 6 18T23 15';

const wrinkledPlum = (color: Color): Picture => {
  return (sketch) =>
    path(
      'M0 -29Q13 -36 25 -24Q36 -14 31 2Q33 20 17 27Q4 36 -11 29Q-29 27 -31 9Q-37 -8 -24 -20Q-14 -34 0 -29Z',
      sketch.ball([lighten(color, 0.42), color, darken(color, 0.28)]),
    ) + line(WRINKLES, darken(color, 0.36), 3.4);
};

/** Soft pickled plums on a leaf, as they come with a meal. */
export const pickledPlums =
  (color: Color, leaf: Color): Picture =>
  (sketch) => {
    const plum = sketch.shape(wrinkledPlum(color)(sketch));
    return (
      shadow(64, 112, 46) +
      ellipse(64, 97, 58, 15, '#7f95c4') +
      ellipse(64, 93, 58, 15, '#ffffff') +
      path('M8 88L18 60L30 64L36 40L54 48L64 22L78 44L98 34L98 58L118 62L112 90Q64 104 8 88Z', leaf) +
      use(plum, 41, 72, -14) +
      use(plum, 88, 74, 12)
    );
  };

/** Brown plums, white with salt in their wrinkles. */
export const saltedPlums =
  (color: Color): Picture =>
  (sketch) => {
    const plum = sketch.shape(
      wrinkledPlum(color)(sketch) +
        line(
          'M-18 -18v.1M-4 -22v.1M12 -22v.1M-23 -4v.1M-8 -7v.1M8 -7v.1M22 -8v.1M-14 10v.1M3 10v.1M18 8v.1',
          '#fff2e8',
          6,
        ),
    );
    return shadow(64, 111, 52) + use(plum, 66, 38, 4) + use(plum, 34, 80, -12) + use(plum, 95, 80, 10);
  };

/** Fruits of the coffee tree, one opened so that its two beans show. */
export const coffeeCherries: Picture = (sketch) => {
  const cherry = sketch.shape(
    circle(0, 0, 24, sketch.ball(['#ff8a76', '#dc2f3a', '#98182e'])) +
      circle(0, 19, 4.6, '#7a1428') +
      glint(-9, -10, 6, 3.6),
  );
  const leaf = sketch.shape(
    path('M0 0Q14 -30 52 -24Q40 10 0 0Z', sketch.linear(['#5fb85a', '#2a7a40'], 'diagonal')) +
      line('M6 -3Q24 -16 44 -20', '#b5e08a', 2.4),
  );
  return (
    shadow(64, 112, 46) +
    line('M10 18Q56 14 104 30', '#8a6238', 6) +
    use(leaf, 62, 24, 6) +
    use(leaf, 50, 22, 150) +
    use(cherry, 36, 58) +
    use(cherry, 84, 54) +
    circle(64, 86, 26, '#c9283a') +
    circle(64, 86, 21, '#ffe3c4') +
    [-8.6, 8.6].map((x) => ellipse(64 + x, 86, 7.6, 14, '#b98a4c') + line(`M${64 + x} 76V96`, '#6b4420', 2.4)).join('')
  );
};

/** The nest of a swift: a half cup of pale threads. */
export const swiftNest: Picture = (sketch) => {
  const edge = "stroke='#b58a5a' stroke-width='2'";
  return (
    shadow(64, 112, 46) +
    path('M8 44Q64 22 120 44Q124 108 64 110Q4 108 8 44Z', sketch.linear(['#fffaf0', '#ecd0a0']), edge) +
    ellipse(64, 46, 55, 15, '#c9995f') +
    ellipse(64, 50, 46, 10, '#a5703f') +
    line(
      'M14 62Q50 88 112 60M20 76Q60 100 108 74M30 92Q64 106 98 90M18 58Q40 92 86 104M112 58Q92 92 44 104',
      '#c9995f',
      2.6,
    ) +
    line('M10 46Q64 72 118 46', '#fffaf0', 4.4)
  );
};

/** Pearls of Job's tears: plump white seeds with a brown furrow. */
export const furrowedSeeds =
  (color: Color): Picture =>
  (sketch) => {
    const seed = sketch.shape(
      path(
        'M0 -25Q26 -24 27 3Q25 26 0 25T-27 3Q-26 -24 0 -25Z',
        sketch.ball([lighten(color, 0.7), color, darken(color, 0.14)]),
        paleEdge(color, 2),
      ) + path('M-5 -22Q4 0 -4 24Q12 20 7 0Q8 -18 -5 -22Z', '#9a6238'),
    );
    return shadow(64, 111, 50) + use(seed, 64, 36, 14) + use(seed, 34, 82, -24) + use(seed, 94, 82, 32);
  };
