import { drawHead } from '../drink/contents.ts';
import { type Color, darken, lighten, mix, paleEdge } from '../svg/color.ts';
import { box, circle, ellipse, glint, line, path, place, shadow, use } from '../svg/shapes.ts';
import type { Emblem, Picture } from './Picture.ts';

/** Three cubes, two below and one on top; white ones need a `shade` to be seen. */
export function cubeStack(color: Color, shade = darken(color, 0.32)): Picture {
  return (sketch) => {
    const cube = sketch.shape(
      path(
        'M-22 -12L2 -22L24 -12V14L0 25L-22 14Z',
        mix(color, shade, 0.55),
        `stroke='${shade}' stroke-width='3' stroke-linejoin='round'`,
      ) +
        path('M-22 -12L2 -22L24 -12L0 -2Z', lighten(color, 0.6)) +
        path('M-22 -12L0 -2V25L-22 14Z', sketch.linear([lighten(color, 0.3), mix(color, shade, 0.2)])),
    );
    return shadow(64, 112, 46) + use(cube, 39, 86) + use(cube, 88, 87) + use(cube, 63, 48);
  };
}

/** Bricks of raw sugar with round edges, one across the others. */
export const sugarBricks =
  (color: Color): Picture =>
  (sketch) => {
    const brick = sketch.shape(
      box(-29, -19, 58, 40, 13, sketch.linear([color, darken(color, 0.4)])) +
        box(-29, -21, 58, 25, 12, sketch.linear([lighten(color, 0.42), lighten(color, 0.14)])) +
        line('M-14 -12v.1M2 -7v.1M15 -13v.1M-18 11v.1M6 13v.1', darken(color, 0.3), 4.4),
    );
    return shadow(64, 111, 56) + use(brick, 34, 89, -3) + use(brick, 95, 90, 3) + use(brick, 62, 55, -7);
  };

/** A bar or slice; `layers` from top to bottom. */
export function slab(
  layers: readonly Color[],
  { specks, glossy = false }: { specks?: Color; glossy?: boolean } = {},
): Picture {
  return (sketch) => {
    const height = 46 / layers.length;
    const front = layers
      .map(
        (color, i) =>
          path(
            `M12 ${58 + i * height}L76 ${72 + i * height}V${72 + (i + 1) * height}L12 ${58 + (i + 1) * height}Z`,
            color,
          ) +
          path(
            `M76 ${72 + i * height}L116 ${50 + i * height}V${50 + (i + 1) * height}L76 ${72 + (i + 1) * height}Z`,
            darken(color, 0.2),
          ),
      )
      .join('');
    const dots = specks
      ? [
          [24, 72],
          [40, 84],
          [58, 80],
          [30, 94],
          [66, 98],
          [48, 98],
          [90, 74],
          [104, 70],
          [88, 92],
          [60, 48],
          [44, 52],
          [78, 56],
          [74, 42],
        ]
          .map(([x, y]) => ellipse(x!, y!, 4, 2.8, specks))
          .join('')
      : '';
    return (
      shadow(64, 112, 50) +
      front +
      path('M12 58L54 36L116 50L76 72Z', sketch.linear([lighten(layers[0]!, 0.5), lighten(layers[0]!, 0.12)])) +
      dots +
      (glossy
        ? line('M28 57L54 43', '#ffffff', 4, "opacity='.75'") + line('M20 68V92', '#ffffff', 3, "opacity='.45'")
        : '')
    );
  };
}

/** Clear trembling cubes of jelly on a plate. */
export function jelly(color: Color, plate: Color = '#ffffff'): Picture {
  return (sketch) => {
    const cube = sketch.shape(
      box(
        -17,
        -17,
        34,
        34,
        7,
        sketch.linear(
          [
            [lighten(color, 0.5), 0, 0.95],
            [color, 1, 0.92],
          ],
          'diagonal',
        ),
        paleEdge(color, 2.4),
      ) + line('M-10 2V-8Q-10 -10 -8 -10H2', '#ffffff', 3.4, "opacity='.85'"),
    );
    return (
      shadow(64, 112, 46) +
      ellipse(64, 100, 54, 12, sketch.linear([lighten(plate, 0.4), darken(plate, 0.14)])) +
      use(cube, 34, 84, -8) +
      use(cube, 94, 84, 9) +
      use(cube, 64, 88, 2) +
      use(cube, 48, 54, 6) +
      use(cube, 82, 55, -10)
    );
  };
}

/** Something soft in a bowl, drawn up to a peak. */
export function swirl(
  color: Color,
  bowl: Color,
  { dust, mark, kind = 'cream' }: { dust?: Color; mark?: Emblem; kind?: 'cream' | 'scoop' | 'cap' } = {},
): Picture {
  return (sketch) =>
    shadow(64, 112, 30) +
    place(drawHead(sketch, { kind, color, dust }, 0, 0, 24, 0.2), 64, 62, 1.85) +
    path(
      'M16 64Q64 84 112 64C110 92 92 110 64 110S18 92 16 64Z',
      sketch.linear([lighten(bowl, 0.4), bowl, darken(bowl, 0.26)], 'right'),
    ) +
    line('M17 65Q64 84 111 65', lighten(bowl, 0.55), 2.6) +
    line('M28 80Q32 92 42 99', '#ffffff', 4.4, "opacity='.55'") +
    (mark ? place(mark(sketch), 92, 98, 1.4) : '');
}

/** A comb with honey running out. */
export function honeycomb(wax: Color, honey: Color): Picture {
  return (sketch) => {
    const cell = sketch.shape(
      path('M0 -13L11.3 -6.5V6.5L0 13L-11.3 6.5V-6.5Z', darken(wax, 0.1)) +
        path('M0 -9.6L8.4 -4.8V4.8L0 9.6L-8.4 4.8V-4.8Z', sketch.linear([lighten(honey, 0.35), honey], 'diagonal')),
    );
    const rows = [
      [4, 28],
      [5, 48],
      [4, 68],
      [3, 88],
    ] as const;
    return (
      shadow(64, 113, 44) +
      path('M22 18L104 14L116 52L100 100L40 104L12 56Z', sketch.linear([lighten(wax, 0.25), wax])) +
      rows
        .map(([count, y]) =>
          Array.from({ length: count }, (_, i) => use(cell, 64 + (i - (count - 1) / 2) * 22.6, y)).join(''),
        )
        .join('') +
      path('M44 96Q44 116 52 116T58 98Q70 108 78 96Q62 92 44 96Z', honey) +
      glint(38, 40, 5, 3)
    );
  };
}

/** Small sweets: stars, drops or sticks of many colours. */
export function confetti(form: 'star' | 'stick' | 'ball', colors: readonly Color[]): Picture {
  return (sketch) => {
    const shapes = colors.map((color) =>
      sketch.shape(
        form === 'star'
          ? circle(0, 0, 9, sketch.ball([lighten(color, 0.5), color])) +
              [0, 60, 120, 180, 240, 300]
                .map((turn) => `<circle cy='-9' r='3.6' fill='${lighten(color, 0.2)}' transform='rotate(${turn})'/>`)
                .join('')
          : form === 'ball'
            ? circle(0, 0, 10, sketch.ball([lighten(color, 0.5), color, darken(color, 0.2)])) + glint(-3, -4, 2.6, 1.6)
            : line('M-8 0H8', color, 6.4) + line('M-7 -1H5', lighten(color, 0.55), 1.8),
      ),
    );
    const places = [
      [24, 92],
      [44, 98],
      [66, 96],
      [88, 98],
      [106, 92],
      [34, 76],
      [56, 79],
      [78, 78],
      [98, 75],
      [46, 60],
      [68, 61],
      [88, 59],
      [57, 43],
      [76, 43],
    ];
    return (
      shadow(64, 108, 50) +
      places.map(([x, y], i) => use(shapes[(i * 3) % shapes.length]!, x!, y!, (i * 53) % 90)).join('')
    );
  };
}

/** Thin glassy sheets. */
export function sheets(color: Color, shine: Color): Picture {
  return (sketch) =>
    shadow(64, 110, 48) +
    path(
      'M14 96L34 34L78 42L66 106Z',
      sketch.linear(
        [
          [lighten(shine, 0.5), 0, 0.95],
          [color, 1, 0.95],
        ],
        'diagonal',
      ),
    ) +
    path(
      'M48 102L62 24L112 40L106 98Z',
      sketch.linear(
        [
          [lighten(shine, 0.4), 0, 0.85],
          [darken(color, 0.1), 1, 0.9],
        ],
        'diagonal',
      ),
    ) +
    line('M72 36L64 84M86 38L82 62', '#ffffff', 4, "opacity='.8'") +
    line('M40 46L32 72', '#ffffff', 3.4, "opacity='.7'");
}

/** A dark bar in a red paper band with a gold seal. */
export const bandedBar =
  (color: Color): Picture =>
  (sketch) =>
    slab([color], { glossy: true })(sketch) +
    path('M30 62L72 40L96 45.5L56 67.6V113.6L30 108Z', '#c4202e') +
    path('M30 62L72 40L96 45.5L56 67.6Z', '#f0564a') +
    circle(43, 88, 8.6, '#ffd868');

/** Cocoons of sugar, spun into threads as fine as hair. */
export const sugarCocoons: Picture = (sketch) => {
  const cocoon = sketch.shape(
    box(-33, -20, 66, 40, 19, sketch.linear(['#ffffff', '#fff4e4', '#e3cdbb']), "stroke='#a88fb5' stroke-width='2.2'") +
      line('M-27 -9Q0 -17 27 -9M-30 0Q0 -8 30 0M-28 9Q0 3 28 9', '#c9a58f', 2.2),
  );
  return (
    shadow(64, 111, 52) +
    ellipse(64, 99, 58, 13, '#a81c3a') +
    ellipse(64, 95, 58, 13, '#e0405a') +
    use(cocoon, 40, 78, -5) +
    use(cocoon, 88, 80, 6) +
    use(cocoon, 64, 46, -3)
  );
};

/** A sweet in twisted paper. */
export const wrappedSweet =
  (color: Color, paper: Color, mark?: Emblem): Picture =>
  (sketch) => {
    const fan = sketch.shape(
      path('M0 0L36 -25L30 -8L40 0L30 8L36 25Z', sketch.linear([lighten(paper, 0.3), darken(paper, 0.12)])),
    );
    return (
      shadow(64, 110, 46) +
      place(
        use(fan, 26, 0) +
          use(fan, -26, 0, 180) +
          ellipse(0, 0, 35, 29, sketch.ball([lighten(color, 0.5), color, darken(color, 0.2)])) +
          (mark ? place(mark(sketch), 0, 0, 1.5, 24) : '') +
          glint(-14, -16, 7, 3.6),
        64,
        66,
        0.92,
        -24,
      )
    );
  };
