import { type Color, darken, lighten } from '../svg/color.ts';
import { box, circle, ellipse, glint, line, path, place, shadow, use } from '../svg/shapes.ts';
import { type Grain, mound } from './heaps.ts';
import type { Emblem, Picture } from './Picture.ts';
import { roundSide } from './roundSide.ts';

/** Sugars, milks and dry goods that would all be a heap in a bowl, each in a shape by which it is known. */

export const sugarBowl: Picture = (sketch) =>
  shadow(64, 112, 32) +
  line('M28 70Q6 62 9 78T32 92M100 70Q122 62 119 78T96 92', '#ee6f9c', 6) +
  line('M72 52L98 14', '#a498bc', 6) +
  path('M30 62Q44 34 62 33T98 62Z', sketch.linear(['#ffffff', '#e6dcf2']), "stroke='#b9a8d4' stroke-width='1.5'") +
  path('M24 60Q64 70 104 60Q108 94 80 104L86 112H42L48 104Q20 94 24 60Z', roundSide(sketch, '#ff8fb0')) +
  line('M44 82v.1M64 90v.1M84 82v.1M64 74v.1', '#ffffff', 7);

/** Large crystals grown together. */
export const crystals =
  (color: Color): Picture =>
  (sketch) => {
    const crystal = sketch.shape(
      path('M-14 0V-52L0 -70L14 -52V0Z', sketch.linear([lighten(color, 0.6), color])) +
        path('M3 0V-50L0 -70L14 -52V0Z', darken(color, 0.16)) +
        line('M-8 -48V-24', '#ffffff', 3),
    );
    const one = (x: number, size: number, turn: number) => place(use(crystal, 0, 0), x, 106, size, turn);
    return shadow(64, 110, 42) + one(50, 0.9, -34) + one(78, 1, 30) + one(62, 1.34, -3) + one(72, 0.5, 12);
  };

/** A wooden scoop, filled. */
export const inScoop =
  (grain: Grain, color: Color): Picture =>
  (sketch) =>
    shadow(54, 111, 44) +
    line('M86 80L116 34', '#b97a48', 12) +
    place(mound(sketch, grain, color, lighten(color, 0.22), 72, 38), -14, 8) +
    path('M6 76Q50 90 94 68Q100 108 58 110Q16 110 6 76Z', roundSide(sketch, '#dd9c5d'));

/** The square measure of a rice shop, wide above. */
export const inMeasure =
  (grain: Grain, color: Color): Picture =>
  (sketch) =>
    shadow(64, 112, 34) +
    mound(sketch, grain, color, lighten(color, 0.22), 52, 42) +
    path('M12 52H116L92 112H36Z', roundSide(sketch, '#b97a48')) +
    box(8, 48, 112, 11, 3, '#8e4f3c') +
    place(box(-13, -13, 26, 26, 3, '#e5503f'), 64, 85, 1, 45);

/** An open pod. */
export const pod =
  (shell: Color, bean: Color): Picture =>
  (sketch) => {
    const seed = sketch.shape(
      circle(0, 0, 13, sketch.ball([lighten(bean, 0.5), bean, darken(bean, 0.2)])) + glint(-4, -5, 3.4, 2),
    );
    return (
      shadow(64, 111, 44) +
      place(
        line('M54 -4Q60 -10 60 -20', darken(shell, 0.3), 4) +
          path('M-60 -6Q-30 -28 10 -24T56 -4Q40 26 -4 24T-60 -6Z', sketch.linear([shell, darken(shell, 0.25)])) +
          path('M-50 -5Q0 -28 49 -4Q0 28 -50 -5Z', darken(shell, 0.42)) +
          [-26, 0, 26].map((x) => use(seed, x, -3)).join(''),
        60,
        62,
        1,
        -34,
      ) +
      use(seed, 98, 98)
    );
  };

/** A tube that stands on its cap. */
export const tube =
  (color: Color, mark: Emblem): Picture =>
  (sketch) =>
    shadow(64, 113, 24) +
    box(47, 92, 34, 20, 5, roundSide(sketch, '#f2566b')) +
    path('M28 18H100L84 88Q82 95 74 95H54Q46 95 44 88Z', roundSide(sketch, color)) +
    box(26, 10, 76, 11, 2, darken(color, 0.2)) +
    circle(64, 52, 20, '#fff2d4') +
    place(mark(sketch), 64, 52, 1.15);

/** A small jug with a wide beak. */
export const creamer =
  (glaze: Color): Picture =>
  (sketch) =>
    shadow(62, 112, 38) +
    line('M88 46Q120 42 116 68T94 92', darken(glaze, 0.14), 8) +
    path('M8 26Q50 36 90 28Q84 50 96 74Q106 110 78 112H44Q16 110 26 74Q34 46 8 26Z', roundSide(sketch, glaze)) +
    path('M14 27Q52 16 88 28Q54 42 14 27Z', '#fff7e8') +
    path('M62 62Q76 80 70 89Q62 96 54 89Q48 80 62 62Z', '#fff7e8');

/** Thin fried sheets, full of blisters. */
export const crisps: Picture = (sketch) => {
  const crisp = sketch.shape(
    path(
      'M-22 -40q7 -6 14 0t15 0t15 0q5 13 0 26t0 27t0 27q-7 6 -15 0t-15 0t-14 0q-5 -13 0 -27t0 -27t0 -26Z',
      sketch.linear(['#ffdc8a', '#e09a3c'], 'diagonal'),
      "stroke='#c47a2a' stroke-width='1.6'",
    ) +
      line('M-8 -26V-6M8 -18V4M-8 8V28', '#b5682a', 3) +
      line('M10 22v.1M-14 -32v.1M12 -30v.1', '#fff0c0', 6),
  );
  return shadow(64, 111, 44) + use(crisp, 42, 64, -24) + use(crisp, 86, 64, 22);
};

/** Long thin pods and their flower. */
export const vanilla: Picture = (sketch) => {
  const petal = sketch.shape(
    path('M0 0Q-14 -16 0 -32Q14 -16 0 0Z', sketch.linear(['#fff3b8', '#f5c84a']), "stroke='#dba53c'"),
  );
  const pods = 'M14 104Q60 84 100 12M20 110Q76 96 118 40';
  return (
    shadow(60, 112, 44) +
    line(pods, '#4a2c24', 9) +
    line(pods, '#8a5a44', 2, "transform='translate(-1 -2)'") +
    [0, 72, 144, 216, 288].map((turn) => use(petal, 42, 66, turn)).join('') +
    circle(42, 66, 7, '#f0a02e')
  );
};

/** Round cakes of sugar, piled up. */
export const sugarCakes =
  (color: Color): Picture =>
  (sketch) => {
    const cake = sketch.shape(
      path('M-28 0v16a28 9 0 0 0 56 0v-16Z', roundSide(sketch, darken(color, 0.1))) +
        ellipse(0, 0, 28, 9, lighten(color, 0.35)),
    );
    return shadow(64, 110, 52) + use(cake, 38, 86) + use(cake, 42, 66) + use(cake, 37, 46) + use(cake, 92, 88);
  };

/** Stalks of sugar cane. */
export const cane: Picture = (sketch) => {
  const stalk = sketch.shape(
    box(-7, -92, 14, 92, 4, roundSide(sketch, '#8a3f5a')) + line('M-7 -24h14M-7 -48h14M-7 -72h14', '#e8c98a', 3),
  );
  return path('M30 30Q52 0 86 14Q56 16 36 40Z', '#6fae4c') + use(stalk, 26, 110, -4) + use(stalk, 36, 111, 12);
};

/** Thick syrup wound around a stick. */
export const twirl =
  (color: Color): Picture =>
  (sketch) =>
    shadow(64, 113, 30) +
    line('M26 110L66 40', '#c98b4e', 8) +
    ellipse(64, 42, 34, 30, sketch.ball([lighten(color, 0.5), color, darken(color, 0.16)])) +
    path('M84 62Q92 74 88 84Q78 86 78 68Z', color) +
    line('M36 34Q62 48 90 26M34 50Q64 64 96 42', darken(color, 0.2), 2.6) +
    glint(52, 24, 8, 3.4, -20);

/** A bottle with a pump, as it stands beside a coffee machine. */
export const pumpBottle =
  (syrup: Color, mark: Emblem): Picture =>
  (sketch) =>
    shadow(68, 113, 30) +
    line('M70 36V14M82 13H40L34 22', '#4d3a5e', 7) +
    path('M60 34H80V44Q96 48 96 62V104Q96 112 88 112H52Q44 112 44 104V62Q44 48 60 44Z', roundSide(sketch, syrup)) +
    box(44, 66, 52, 34, 0, '#fffaf0') +
    place(mark(sketch), 70, 83, 1.1);

/** A lidded tureen that stands in a pan of simmering water. */
export const doubleBoiler: Picture = (sketch) =>
  shadow(64, 112, 48) +
  line('M22 58c-7 -7 6 -10 0 -19M106 58c-7 -7 6 -10 0 -19', '#b9a0d8', 4) +
  ellipse(64, 74, 50, 12, '#a9583a') +
  ellipse(64, 75, 45, 9, '#8fd0f5') +
  path('M34 42H94Q98 70 84 80H44Q30 70 34 42Z', roundSide(sketch, '#f4f7fc')) +
  line('M38 58q6.5 -7 13 0t13 0t13 0t13 0', '#5f8ec9', 3.4) +
  path('M30 43Q64 8 98 43Q64 50 30 43Z', roundSide(sketch, '#7fa9d8')) +
  circle(64, 23, 6, '#4f78b0') +
  line('M16 82H6M112 82H122', '#5c4a76', 7) +
  path('M14 74A50 12 0 0 0 114 74V98Q114 112 96 112H32Q14 112 14 98Z', roundSide(sketch, '#e08a52'));

/** Smooth golden paste, and the pod that its seeds come from. */
export const lotusPaste: Picture = (sketch) =>
  shadow(64, 112, 44) +
  line('M96 40Q104 60 100 80', '#5c9a4c', 5) +
  path('M72 20H120Q114 44 96 46Q78 44 72 20Z', roundSide(sketch, '#6fae5c')) +
  ellipse(96, 20, 24, 9, '#b5db8a') +
  line('M83 20v.1M96 16v.1M109 20v.1M96 24v.1', '#4f7a3c', 6) +
  ellipse(58, 72, 48, 13, '#3f7a72') +
  path('M16 74Q18 44 58 42T100 74Q58 90 16 74Z', sketch.ball(['#f7dc98', '#e3b45c', '#c48a3c'])) +
  line('M32 58Q42 49 58 49', '#ffffff', 3.4, "opacity='.7'") +
  [48, 62, 74].map((x, i) => ellipse(x, 64 + (i % 2) * 5, 5.4, 6.4, '#fff6e0')).join('') +
  path('M10 72A48 13 0 0 0 106 72C104 98 84 111 58 111S12 98 10 72Z', roundSide(sketch, '#7fb8a8'));

/** Two soft cubes under running syrup. */
export const toffee =
  (color: Color): Picture =>
  (sketch) => {
    const cube = sketch.shape(
      box(-26, -26, 52, 52, 12, sketch.linear([lighten(color, 0.4), color], 'diagonal')) +
        path(
          'M-26 -4V-14Q-26 -26 -14 -26H14Q26 -26 26 -14V2Q20 8 16 -6Q8 -12 4 6Q-2 14 -6 -4Q-16 -14 -26 -4Z',
          darken(color, 0.3),
        ) +
        glint(-12, -18, 6, 2.4, -8),
    );
    return (
      shadow(64, 112, 50) +
      ellipse(64, 102, 54, 11, darken(color, 0.24)) +
      use(cube, 84, 62, 14) +
      use(cube, 44, 78, -8)
    );
  };

/** Two joints of a lotus root, the upper one cut open. */
export const lotusRoot: Picture = (sketch) => {
  const skin = sketch.linear(['#f0cfa8', '#c9966c'], 'diagonal');
  const hole = sketch.shape(ellipse(0, -14, 3.6, 5.4, '#b5806c'));
  return (
    ellipse(98, 88, 20, 24, skin) +
    place(box(-26, -4, 52, 48, 20, skin), 72, 36, 1, -30) +
    circle(70, 36, 27, '#d9a880') +
    circle(70, 36, 23.6, '#fff0e0') +
    [0, 51, 103, 154, 206, 257, 309].map((turn) => use(hole, 70, 36, turn)).join('')
  );
};

export const chocolateBar: Picture = (sketch) => {
  const square = sketch.shape(box(-12, -11, 24, 22, 4, sketch.linear(['#a5643c', '#6b3820'], 'diagonal')));
  const squares = [-36, -10].flatMap((y) => [-14, 14].map((x) => use(square, x, y))).join('');
  const wrapper = path('M-34 8L34 -4V50H-34Z', roundSide(sketch, '#e5503f')) + line('M-32 9L32 -2', '#ffd868', 8);
  return shadow(64, 112, 40) + place(box(-31, -52, 62, 70, 6, '#4a2416') + squares + wrapper, 66, 60, 1, 14);
};
