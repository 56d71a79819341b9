import { type Color, darken, lighten } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, fillOutline, line, path, place, shadow } from '../svg/shapes.ts';

type Place = readonly [x: number, y: number, width: number, height: number];

interface Outline {
  body: string;
  shine: string;
  cap: Place;
  label: Place;
}

/** Outlines of bottles: body, its left highlight, cap or cork, and where the label sits. */
const BOTTLES = {
  slim: {
    body: 'M54 12H74V34Q74 44 82 52Q88 58 88 68V104Q88 112 80 112H48Q40 112 40 104V68Q40 58 46 52Q54 44 54 34Z',
    shine: 'M48 66V100',
    cap: [52, 6, 24, 10],
    label: [40, 66, 48, 32],
  },
  broad: {
    body: 'M53 14H75V36Q77 42 92 46Q102 50 102 62V102Q102 112 92 112H36Q26 112 26 102V62Q26 50 36 46Q51 42 53 36Z',
    shine: 'M35 62V98',
    cap: [50, 6, 28, 13],
    label: [26, 62, 76, 34],
  },
  wine: {
    body: 'M56 10H72V40Q73 48 82 56Q87 61 87 70V104Q87 112 79 112H49Q41 112 41 104V70Q41 61 46 56Q55 48 56 40Z',
    shine: 'M49 70V100',
    cap: [55, 6, 18, 20],
    label: [41, 70, 46, 28],
  },
  round: {
    body: 'M54 14H74V36Q104 46 104 76Q104 112 74 112H54Q24 112 24 76Q24 46 54 36Z',
    shine: 'M34 76Q33 60 46 52',
    cap: [50, 6, 28, 12],
    label: [32, 66, 64, 30],
  },
  tall: {
    body: 'M55 8H73V30Q74 36 82 40Q84 42 84 48V104Q84 112 76 112H52Q44 112 44 104V48Q44 42 46 40Q54 36 55 30Z',
    shine: 'M51 52V100',
    cap: [53, 5, 22, 12],
    label: [44, 58, 40, 38],
  },
  flask: {
    body: 'M56 14H72V30Q72 38 80 48Q98 72 98 92Q98 112 82 112H46Q30 112 30 92Q30 72 48 48Q56 38 56 30Z',
    shine: 'M39 92Q39 76 50 60',
    cap: [53, 6, 22, 11],
    label: [37, 76, 54, 26],
  },
  square: {
    body: 'M54 14H74V32Q76 38 90 38Q96 38 96 45V105Q96 112 89 112H39Q32 112 32 105V45Q32 38 38 38Q52 38 54 32Z',
    shine: 'M40 50V100',
    cap: [51, 6, 26, 12],
    label: [32, 60, 64, 34],
  },
  jug: {
    body: 'M52 16H76V34Q78 40 90 50Q104 62 100 84Q97 104 88 112H40Q31 104 28 84Q24 62 38 50Q50 40 52 34Z',
    shine: 'M38 84Q35 68 46 56',
    cap: [49, 8, 30, 13],
    label: [31, 68, 66, 28],
  },
  /** Slender, for white wine from along the rivers. */
  hock: {
    body: 'M57 6H71V28Q72 46 80 62Q83 68 83 76V104Q83 112 76 112H52Q45 112 45 104V76Q45 68 48 62Q56 46 57 28Z',
    shine: 'M52 76V100',
    cap: [56, 4, 16, 20],
    label: [45, 76, 38, 26],
  },
  /** Of porcelain, in which rice wine is warmed. */
  flagon: {
    body: 'M52 22Q50 17 56 17H72Q78 17 76 22Q72 32 74 40Q96 50 96 78Q96 112 80 112H48Q32 112 32 78Q32 50 54 40Q56 32 52 22Z',
    shine: 'M41 80Q40 62 52 52',
    cap: [54, 14, 20, 6],
    label: [32, 72, 64, 14],
  },
  /** A jar of clay under a cloth. */
  urn: {
    body: 'M44 30H84Q112 44 110 74Q108 112 84 112H44Q20 112 18 74Q16 44 44 30Z',
    shine: 'M29 76Q28 58 42 48',
    cap: [42, 14, 44, 8],
    label: [46, 60, 36, 34],
  },
} satisfies Record<string, Outline>;

/** Jars are covered with a cloth instead of a cork. */
const CLOTHS: Partial<Record<BottleShape, string>> = {
  urn: 'M42 18Q64 10 86 18Q86 26 98 38Q90 48 80 41Q72 50 62 42Q50 50 44 40Q36 46 30 38Q42 26 42 18Z',
};

export type BottleShape = keyof typeof BOTTLES;

export interface BottleLook {
  shape?: BottleShape;
  /** What shows through the glass; dark glass hides it. */
  liquid: Color;
  label?: Color;
  cap?: Color;
  /** Drawn around 0, 0 on the label. */
  mark?: (sketch: Sketch) => string;
}

export function bottle({ shape = 'slim', liquid, label = '#fff8ec', cap = '#c98b4e', mark }: BottleLook) {
  const { body, shine, cap: capBox, label: labelBox }: Outline = BOTTLES[shape];
  return (sketch: Sketch): string => {
    const outline = sketch.outline(body);
    const [x, y, width, height] = labelBox;
    const lidFill = sketch.linear([lighten(cap, 0.35), cap, darken(cap, 0.25)], 'right');
    const cloth = CLOTHS[shape];
    return (
      shadow(65, 113, 32) +
      fillOutline(outline, sketch.linear([lighten(liquid, 0.42), liquid, darken(liquid, 0.3)], 'right')) +
      `<g ${sketch.clip(outline)}>${box(x, y, width, height, 2, sketch.linear([lighten(label, 0.5), label, darken(label, 0.14)], 'right'))}${box(x, y + height - 5, width, 2.4, 0, lighten(liquid, 0.1))}</g>` +
      line(shine, '#ffffff', 4.6, "opacity='.65'") +
      (cloth
        ? path(cloth, lidFill) + line('M42 25Q64 33 86 25', lighten(cap, 0.65), 3)
        : box(...capBox, 3.5, lidFill)) +
      (mark ? place(mark(sketch), x + width / 2, y + height / 2 - 1.5, Math.min(1.15, height / 27)) : '')
    );
  };
}
