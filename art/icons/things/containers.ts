import { type Color, darken, lighten } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, fillOutline, line, path, place, shadow } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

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
} as const;

export type BottleShape = keyof typeof BOTTLES;

export interface BottleLook {
  shape?: BottleShape;
  /** What shows through the glass; dark glass hides it. */
  liquid: Color;
  label?: Color;
  cap?: Color;
  mark?: Emblem;
}

export function bottle({ shape = 'slim', liquid, label = '#fff8ec', cap = '#c98b4e', mark }: BottleLook): Picture {
  const { body, shine, cap: capBox, label: labelBox } = BOTTLES[shape];
  return (sketch) => {
    const outline = sketch.outline(body);
    const [x, y, width, height] = labelBox;
    return (
      shadow(65, 113, 32) +
      fillOutline(outline, sketch.linear([lighten(liquid, 0.42), liquid, darken(liquid, 0.3)], 'right')) +
      `<g ${sketch.clip(outline)}>${box(x, y, width, height, 2, sketch.linear([lighten(label, 0.5), label, darken(label, 0.14)], 'right'))}${box(x, y + height - 5, width, 2.4, 0, lighten(liquid, 0.1))}</g>` +
      line(shine, '#ffffff', 4.6, "opacity='.65'") +
      box(
        ...(capBox as unknown as [number, number, number, number]),
        3.5,
        sketch.linear([lighten(cap, 0.35), cap, darken(cap, 0.25)], 'right'),
      ) +
      (mark ? place(mark(sketch), x + width / 2, y + height / 2 - 1.5, Math.min(1.15, height / 27)) : '')
    );
  };
}

export interface JarLook {
  content: Color;
  lid?: Color;
  mark?: Emblem;
  /** Stops below the shoulder, for thick pastes and powders. */
  cloth?: boolean;
}

/** A squat glass with a lid; a cloth cover marks what is home-made. */
export function jar({ content, lid = '#e8a25a', mark, cloth }: JarLook): Picture {
  return (sketch) => {
    const body = sketch.outline('M34 32H94Q108 38 108 54V98Q108 112 94 112H34Q20 112 20 98V54Q20 38 34 32Z');
    return (
      shadow(65, 113, 44) +
      fillOutline(body, '#e2f3fb') +
      `<g ${sketch.clip(body)}>${path('M16 46Q40 40 64 46T112 46V114H16Z', sketch.linear([lighten(content, 0.3), content, darken(content, 0.14)]))}</g>` +
      fillOutline(
        body,
        sketch.linear(
          [
            ['#ffffff', 0, 0.35],
            ['#3a1638', 0.45, 0],
            ['#3a1638', 1, 0.24],
          ],
          'right',
        ),
      ) +
      line('M31 54V96', '#ffffff', 5, "opacity='.7'") +
      (cloth
        ? path(
            'M30 14Q64 4 98 14Q100 24 108 36Q98 44 88 37Q76 46 64 38Q52 46 40 37Q30 44 20 36Q28 24 30 14Z',
            sketch.linear([lighten(lid, 0.4), lid, darken(lid, 0.12)], 'right'),
          ) + line('M30 26Q64 33 98 26', '#fff6e4', 3)
        : box(27, 14, 74, 20, 7, sketch.linear([lighten(lid, 0.35), lid, darken(lid, 0.22)], 'right')) +
          line('M34 20H74', '#ffffff', 3, "opacity='.5'")) +
      (mark ? ellipse(66, 78, 26, 22, '#fffaf0') + place(mark(sketch), 66, 78, 1.25) : '')
    );
  };
}

/** A milk bottle of old, with a paper cap. */
export function milkBottle(content: Color, band: Color, mark?: Emblem): Picture {
  return (sketch) => {
    const body = sketch.outline(
      'M48 16H80V34Q80 42 90 52Q98 60 98 72V102Q98 112 88 112H40Q30 112 30 102V72Q30 60 38 52Q48 42 48 34Z',
    );
    return (
      shadow(65, 113, 38) +
      fillOutline(body, sketch.linear([lighten(content, 0.5), content, darken(content, 0.14)], 'right')) +
      `<g ${sketch.clip(body)}>${box(28, 70, 72, 28, 0, sketch.linear([lighten(band, 0.2), band, darken(band, 0.14)], 'right'))}${box(44, 14, 40, 13, 0, '#e6f4fb')}</g>` +
      line('M39 62Q38 66 38 104', '#ffffff', 4.6, "opacity='.75'") +
      box(44, 8, 40, 12, 5, sketch.linear([lighten(band, 0.3), darken(band, 0.1)])) +
      (mark
        ? place(mark(sketch), 65, 84, 0.95)
        : path('M65 94C54 86 56 77 61 77Q64 77 65 80Q66 77 69 77C74 77 76 86 65 94Z', '#ffffff'))
    );
  };
}

/** A drink carton with a gable top. */
export function carton(color: Color, mark: Emblem): Picture {
  return (sketch) =>
    shadow(64, 113, 36) +
    path(
      'M34 42L46 20H82L94 42V106Q94 112 88 112H40Q34 112 34 106Z',
      sketch.linear([lighten(color, 0.55), lighten(color, 0.25), color], 'right'),
    ) +
    path('M34 42L46 20H82L94 42Z', sketch.linear([lighten(color, 0.25), color])) +
    box(44, 10, 40, 12, 3, darken(color, 0.16)) +
    path('M34 92Q49 84 64 92T94 92V106Q94 112 88 112H40Q34 112 34 106Z', color) +
    circle(64, 67, 20, '#ffffff', "opacity='.9'") +
    place(mark(sketch), 64, 67, 1.1);
}

/** A tin with a paper label. */
export function tin(color: Color, mark: Emblem | undefined, content: Color): Picture {
  return (sketch) =>
    shadow(65, 112, 40) +
    path('M26 34V100A38 10 0 0 0 102 100V34Z', sketch.linear(['#f4f1fb', '#cfc6de', '#a498bc'], 'right')) +
    path(
      'M26 46A38 10 0 0 0 102 46V90A38 10 0 0 1 26 90Z',
      sketch.linear([lighten(color, 0.3), color, darken(color, 0.24)], 'right'),
    ) +
    ellipse(64, 34, 38, 10, '#d8d0e6') +
    ellipse(64, 34.6, 32, 7.4, sketch.linear([darken(content, 0.12), lighten(content, 0.2)])) +
    line('M34 54V86', '#ffffff', 4, "opacity='.5'") +
    ellipse(66, 76, 21, 17, '#fffaf0') +
    (mark ? place(mark(sketch), 66, 76, 0.95) : '');
}

/** A glass jug with something brewed or pressed in it. */
export function pitcher(content: Color, mark?: Emblem, light = lighten(content, 0.3)): Picture {
  return (sketch) => {
    const inside = sketch.outline('M31 54Q62 62 93 54L90 100Q88 107 80 107H44Q36 107 34 100Z');
    return (
      shadow(62, 113, 38) +
      line('M92 44q22 -4 20 16t-24 24', '#b5dcef', 8) +
      line('M93 42q18 -2 17 13', '#ffffff', 2.6, "opacity='.9'") +
      path(
        'M22 18Q28 24 28 34L32 102Q33 112 43 112H81Q91 112 92 102L97 26Q62 32 22 18Z',
        sketch.linear(
          [
            ['#f4fcff', 0, 0.95],
            ['#dbf1fb', 0.5, 0.7],
            ['#b4dbee', 1, 0.9],
          ],
          'right',
        ),
        "stroke='#86b9d4' stroke-opacity='.6' stroke-width='1.5'",
      ) +
      fillOutline(inside, sketch.linear([light, content])) +
      ellipse(62, 55, 31, 5.6, lighten(light, 0.35)) +
      line('M40 66L42 98', '#ffffff', 5, "opacity='.6'") +
      (mark ? place(mark(sketch), 68, 84, 1.5) : '')
    );
  };
}

/** A cup of clay with something warm in it, seen a little from above. */
function basin(sketch: Sketch, color: Color, content: Color): string {
  return (
    ellipse(64, 58, 46, 14, lighten(color, 0.45)) +
    ellipse(64, 59, 41, 11, darken(color, 0.25)) +
    ellipse(64, 61, 39, 9.6, sketch.linear([darken(content, 0.08), lighten(content, 0.25)], 'diagonal')) +
    path(
      'M18 58A46 14 0 0 0 110 58C110 84 94 108 64 108S18 84 18 58Z',
      sketch.linear([lighten(color, 0.4), color, darken(color, 0.26)], 'right'),
    ) +
    line('M28 74Q31 88 41 96', '#ffffff', 4.6, "opacity='.6'")
  );
}

/** A bowl of something soft or liquid, with a mark before it. */
export function bowlOf(content: Color, bowl: Color, mark?: Emblem): Picture {
  return (sketch) =>
    shadow(64, 110, 30) + basin(sketch, bowl, content) + (mark ? place(mark(sketch), 92, 94, 1.45) : '');
}
