import type { DrinkLook } from './drink/DrinkLook.ts';
import { sketchDrink } from './drink/drawDrink.ts';
import { Sketch } from './svg/Sketch.ts';
import { box, circle, ellipse, glint, line, path, place, shadow } from './svg/shapes.ts';
import { emblem } from './things/arrange.ts';
import { onPlate } from './things/heaps.ts';
import { bareCake } from './things/teaPacks.ts';

type Mood = 'surprised' | 'dizzy' | 'flat' | 'shy' | 'asleep';

const INK = '#4d2d64';

const EYES: Record<Mood, string> = {
  surprised: circle(-9, 0, 3, INK) + circle(9, 0, 3, INK) + circle(-8, -1, 1, '#ffffff') + circle(10, -1, 1, '#ffffff'),
  dizzy: line('M-12 -3l6 6M-6 -3l-6 6M6 -3l6 6M12 -3l-6 6', INK, 2.2),
  flat: line('M-12 0H-6M6 0H12', INK, 2.6),
  shy: line('M-12 1Q-9 -3 -6 1M6 1Q9 -3 12 1', INK, 2.4),
  asleep: line('M-12 -1Q-9 3 -6 -1M6 -1Q9 3 12 -1', INK, 2.4),
};
const MOUTHS: Record<Mood, string> = {
  surprised: ellipse(0, 8, 2.8, 3.4, INK),
  dizzy: line('M-5 8q2.5 -3 5 0t5 0', INK, 2.2),
  flat: line('M-4 8H4', INK, 2.2),
  shy: line('M-3 8Q0 10 3 7', INK, 2.2),
  asleep: ellipse(0, 8, 2.2, 1.6, INK),
};

/** Failed drinks are no shame: they have faces. */
const face = (mood: Mood, x: number, y: number, size = 1): string =>
  place(
    EYES[mood] +
      MOUTHS[mood] +
      ellipse(-15, 6, 4, 2.4, '#ff8fb0', "opacity='.6'") +
      ellipse(15, 6, 4, 2.4, '#ff8fb0', "opacity='.6'"),
    x,
    y,
    size,
  );

const sweat = (x: number, y: number): string => path(`M${x} ${y}q6 9 0 12q-6 -3 0 -12Z`, '#7cc9f0');
const question = (x: number, y: number, color = '#c5a0f5'): string =>
  place(line('M-5 -6Q-5 -12 1 -12T7 -6Q7 -2 2 0V4M2 11v.1', color, 4), x, y);

const drink = (sketch: Sketch, look: DrinkLook, x = 64, size = 1, turn = 0): string =>
  place(place(sketchDrink(sketch, look), -64, -112), x, 114, size, turn);

const CLEAR = '#e3f4fb';

/** The nine ways in which a drink goes wrong, 200 units wide; keys are the file names that the rules use. */
const DRAWINGS: Record<string, (sketch: Sketch) => string> = {
  /** A take-away cup with nothing in it, and a fly that had hoped for more. */
  empty_wrapper: (sketch) =>
    drink(sketch, { vessel: 'toGo', liquid: [CLEAR], straw: '#ff6f9f' }, 66, 1.04, -6) +
    face('surprised', 60, 74, 1.15) +
    line('M108 84q14 -18 24 -4t-6 12t-4 -22', '#c5a0f5', 1.8, "stroke-dasharray='2 5'") +
    ellipse(126, 62, 4.4, 3.4, INK) +
    ellipse(122, 57, 5, 2.6, '#bfe6f7', "transform='rotate(-30 122 57)'") +
    ellipse(130, 57, 5, 2.6, '#bfe6f7', "transform='rotate(30 130 57)'"),

  /** Powder that clumped in cold water. */
  raw_dough: (sketch) => {
    const clump = (x: number, y: number, r: number) =>
      circle(x, y, r, sketch.ball(['#f6e2b8', '#dcb878', '#b08a50'])) +
      glint(x - r * 0.35, y - r * 0.4, r * 0.25, r * 0.14);
    return (
      drink(sketch, { vessel: 'rocks', liquid: ['#dff3fb', '#b5e2f5'] }, 62, 1.25) +
      clump(48, 62, 15) +
      clump(78, 66, 18) +
      clump(60, 86, 11) +
      clump(42, 87, 7) +
      clump(90, 90, 6) +
      face('dizzy', 78, 63, 0.78) +
      box(114, 34, 6, 74, 3, sketch.linear(['#ffffff', '#b8acd0'], 'right'), "transform='rotate(14 117 70)'") +
      clump(127, 36, 9) +
      question(-12, 40)
    );
  },

  /** A tea cake that sits in its cup and won't open. */
  dry_scallion_pancake: (sketch) =>
    place(place(bareCake('#8a8a4a')(sketch), -64, -55), 64, 48, 0.76, -12) +
    ellipse(62, 46, 22, 15, '#d5d29a') +
    face('asleep', 62, 42, 0.95) +
    path(
      'M22 62Q64 80 106 62L96 104Q94 114 82 114H46Q34 114 32 104Z',
      sketch.linear([
        ['#ffffff', 0, 0.85],
        ['#bfe6f7', 1, 0.9],
      ]),
    ) +
    path('M27 78Q64 92 101 78L95 103Q93 111 82 111H46Q35 111 33 103Z', '#cfeaf5', "opacity='.8'") +
    line('M36 76L41 102', '#ffffff', 5, "opacity='.8'") +
    line('M112 30h12l-12 14h12M128 14h9l-9 10h9', '#a990d0', 3.2),

  /** Two liquids that don't speak to each other. */
  oil_water: (sketch) =>
    drink(sketch, { vessel: 'highball', liquid: ['#ffd766', '#ffc93c'] }, 64, 1.08) +
    path('M42 74Q64 80 86 74L83 105Q64 110 45 105Z', sketch.linear(['#8fd0f5', '#4fa8e0'])) +
    line('M42 74q5.5 4 11 0t11 0t11 0t11 0', '#ffffff', 2.4, "opacity='.8'") +
    face('flat', 60, 54, 0.8) +
    face('flat', 68, 88, 0.8) +
    line('M106 50l12 -6M108 60h13M106 92l12 6', '#c5a0f5', 3.4),

  /** A bit of everything: it has turned murky, bubbles over and makes the straw droop. */
  odd_mixed_food: (sketch) => {
    const burp = (x: number, y: number, r: number) =>
      circle(x, y, r, sketch.ball(['#d8dca8', '#9aa064'])) + glint(x - r * 0.35, y - r * 0.4, r * 0.3, r * 0.18);
    return (
      ellipse(98, 113, 20, 4, '#8f8a62') +
      line('M72 50L78 14Q82 0 96 4T112 26', '#ff8fb0', 6) +
      drink(sketch, { vessel: 'rocks', liquid: ['#a5a26a', '#8a7468', '#6a5470'], bubbles: true }, 62, 1.12) +
      line('M38 64q12 -8 24 0t24 -3M42 98q10 5 20 0t20 0', '#c4bc8a', 3.4, "opacity='.55'") +
      path(
        'M21 34Q18 22 34 23Q44 13 58 21Q72 12 84 22Q104 19 103 36V62Q98 72 93 60V48Q84 56 76 48Q62 56 50 49Q44 62 37 50Q22 50 21 34Z',
        sketch.linear(['#cfd19a', '#9aa064']),
      ) +
      burp(66, 32, 5) +
      burp(40, 10, 6) +
      burp(58, 2, 4) +
      burp(24, 4, 3) +
      ellipse(61, 80, 23, 14, '#e6e0c0', "opacity='.7'") +
      face('dizzy', 61, 76, 1.05) +
      sweat(114, 62) +
      question(130, 44) +
      question(4, 50, '#ffc46a')
    );
  },

  /** Pale, and it tastes like it looks. */
  bland_rice_ball: (sketch) =>
    drink(
      sketch,
      { vessel: 'mug', liquid: ['#f1f0ea'], ware: { glaze: '#e6e3ee', pattern: 'plain', accent: '#ffffff' } },
      66,
      1.2,
    ) +
    face('flat', 56, 78, 1.3) +
    place(emblem('cubes', '#ffffff')(sketch), 128, 94, 1.15) +
    line('M114 74q14 -10 26 0', '#ff8fb0', 2.6, "stroke-dasharray='3 5'") +
    line('M40 18h10M58 12h10M76 18h10', '#cfc4de', 3.4),

  /** Leaves that nobody gave water to. */
  dry_tofu: (sketch) =>
    place(place(onPlate('twist', '#8a6a3c', { other: '#b08f58' })(sketch), -64, -108), 64, 114, 1.18) +
    face('asleep', 64, 74, 1.25) +
    sweat(104, 46) +
    line('M120 30l10 -8M126 44l13 -2M110 22l3 -12', '#ffb52e', 3.4) +
    circle(18, 34, 10, '#ffd86a') +
    line('M18 16V12M34 34h4M2 34H-2M29 23l3 -3M7 23l-3 -3', '#ffd86a', 3.4),

  /** A cup without a drop of water. */
  empty_bowl: (sketch) =>
    drink(
      sketch,
      { vessel: 'cup', liquid: ['#d9c9b5'], ware: { glaze: '#fff4de', pattern: 'band', accent: '#ff9d7a' } },
      64,
      1.14,
    ) +
    face('shy', 58, 78, 1.15) +
    path('M46 40Q58 28 72 40Q60 45 46 40Z', '#b58a5c') +
    circle(126, 98, 11, 'none', "stroke='#c9a872' stroke-width='2.6'") +
    line('M117 94q9 10 18 2M118 104q8 -14 14 -14M122 88q-4 12 6 20', '#c9a872', 2.2) +
    line('M140 92h10M142 100h7', '#cfc4de', 2.8) +
    shadow(126, 112, 12),

  /** All in there, only nobody stirred. */
  unmixed_egg_rice: (sketch) =>
    drink(sketch, { vessel: 'rocks', liquid: ['#fff4e2', '#fff4e2'] }, 60, 1.25) +
    path('M30 66q10 -9 22 -2q12 8 20 -2q10 -8 20 2v12q-14 8 -26 0t-36 2Z', '#e8a0b8') +
    path('M31 84q12 -6 20 2t20 -2t18 0l-2 14q-28 8 -54 0Z', '#8a5a3a') +
    ellipse(46, 56, 7, 4, '#ffd24a') +
    face('surprised', 62, 74, 0.95) +
    `<g transform='rotate(76 122 104)'>${ellipse(122, 82, 8, 11, sketch.linear(['#ffffff', '#b8acd0'], 'right'))}${box(119.5, 90, 5, 44, 2.5, '#cfc9df')}</g>` +
    question(124, 62),
};

export const FAILURE_SIZE: [number, number] = [400, 260];

/** Failed drinks by the names under which the game asks for them. */
export function failurePictures(): Map<string, string> {
  return new Map(
    Object.entries(DRAWINGS).map(([key, draw]) => {
      const sketch = new Sketch();
      return [key, sketch.finish(draw(sketch), [-36, -8, 200, 130])];
    }),
  );
}
