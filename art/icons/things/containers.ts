import { type Color, darken, isPale, lighten, paleEdge } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, fillOutline, line, path, place, shadow } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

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
      fillOutline(
        body,
        sketch.linear([lighten(content, 0.5), content, darken(content, 0.14)], 'right'),
        paleEdge(content),
      ) +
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
      line('M92 44q22 -4 20 16t-24 24', isPale(content) ? '#5b9cc9' : '#b5dcef', 8) +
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
        isPale(content)
          ? "stroke='#5b9cc9' stroke-width='3'"
          : "stroke='#86b9d4' stroke-opacity='.6' stroke-width='1.5'",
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

/** A small paper bag, closed at the top. */
export function pouch(color: Color, mark: Emblem): Picture {
  return (sketch) =>
    shadow(65, 112, 40) +
    path(
      'M28 28H100L104 100Q104 112 92 112H36Q24 112 24 100Z',
      sketch.linear([lighten(color, 0.4), color, darken(color, 0.18)], 'right'),
    ) +
    path(
      'M26 12L32 16L38 12L44 16L50 12L56 16L62 12L68 16L74 12L80 16L86 12L92 16L102 12V32H26Z',
      darken(color, 0.14),
    ) +
    line('M28 26H100', lighten(color, 0.5), 2.4, "stroke-dasharray='4 5'") +
    line('M35 42V98', '#ffffff', 4.4, "opacity='.5'") +
    circle(65, 70, 26, '#fffaf0') +
    place(mark(sketch), 65, 70, 1.5);
}
