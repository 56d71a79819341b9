import { type Color, darken, lighten } from '../../icons/svg/color.ts';
import { box, circle, ellipse, line, path, place } from '../../icons/svg/shapes.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const standing = (s: UiSketch, x: number, y: number, half: number) =>
  ellipse(x, y, half, 5, INK, `opacity='.22' ${s.blur(3)}`);

function bottle(s: UiSketch, x: number, height: number, color: Color, cap: Color = '#C98650'): string {
  const foot = 560;
  const top = foot - height;
  const half = 17;
  const neck = 6.8;
  const shoulder = top + height * 0.36;
  const glass = s.linear([lighten(color, 0.45), color, darken(color, 0.28)], 'right');
  const shape =
    `M${x - neck} ${top}H${x + neck}V${top + height * 0.22}Q${x + half} ${top + height * 0.29} ${x + half} ${shoulder + height * 0.09}` +
    `V${foot - 7}Q${x + half} ${foot} ${x + half - 7} ${foot}H${x - half + 7}Q${x - half} ${foot} ${x - half} ${foot - 7}` +
    `V${shoulder + height * 0.09}Q${x - half} ${top + height * 0.29} ${x - neck} ${top + height * 0.22}Z`;
  return (
    standing(s, x, foot, 21) +
    path(shape, glass) +
    box(x - neck - 2, top - 5, neck * 2 + 4, 11, 3.5, cap) +
    box(x - half, foot - height * 0.48, half * 2, height * 0.26, 2, s.linear(['#FFFDF4', '#F4E2C8'], 'right')) +
    circle(x, foot - height * 0.35, height * 0.065, color) +
    line(`M${x - half + 6} ${shoulder + height * 0.15}V${foot - 12}`, '#fff', 4, "opacity='.6'")
  );
}

function jar(s: UiSketch, x: number, height: number, content: Color, beans: Color): string {
  const foot = 716;
  const top = foot - height;
  const inside = s.cut(box(x - 24, foot - height * 0.74, 48, height * 0.74 - 4, 7, '#000'));
  const grains: string[] = [];
  for (let row = 0; row < 5; row++) {
    for (let i = 0; i < 6; i++) {
      const [gx, gy] = [x - 22 + i * 9 + (row % 2) * 4, foot - height * 0.7 + row * 13];
      grains.push(ellipse(gx, gy, 5, 4, beans, `transform='rotate(${(i * 37 + row * 50) % 180} ${gx} ${gy})'`));
    }
  }
  const glass = s.linear(
    [
      ['#F5FCFF', 0, 0.95],
      ['#D3EBF5', 0.6, 0.8],
      ['#A9CFE0', 1, 0.95],
    ],
    'right',
  );
  return (
    standing(s, x, foot, 31) +
    box(x - 28, top, 56, height, 10, glass) +
    `<g ${inside}>${box(x - 28, foot - height * 0.74, 56, height, 0, content)}${grains.join('')}</g>` +
    box(x - 30, top - 11, 60, 15, 6, s.linear(['#F3C48E', '#B87440'])) +
    line(`M${x - 20} ${top + 10}V${foot - 14}`, '#fff', 4.5, "opacity='.8'")
  );
}

function plantPot(s: UiSketch, x: number, y: number, size: number): string {
  const leaf = path('M0 4C-10 -8 -8 -30 0 -40C8 -30 10 -8 0 4Z', s.linear(['#8FDE9A', '#3F9E62'], 'diagonal'));
  const leaves = [-38, 38, -14, 16, 0].map((turn) => `<g transform='translate(0 -32) rotate(${turn})'>${leaf}</g>`);
  return place(
    standing(s, 0, 0, 24) +
      leaves.join('') +
      path('M-22 -34H22L17 -3Q16 0 12 0H-12Q-16 0 -17 -3Z', s.linear(['#FFD9C2', '#F59A78', '#D9704F'], 'right')) +
      box(-25, -39, 50, 10, 5, s.linear(['#FFE3D0', '#E98A66'], 'right')),
    x,
    y,
    size,
  );
}

function paperCups(s: UiSketch, x: number, y: number): string {
  const tints: readonly [Color, Color][] = [
    ['#FFD3DF', '#F08FAE'],
    ['#CDEBF7', '#7FBEDB'],
    ['#FFE7B5', '#EDB655'],
  ];
  return tints
    .map(([light, deep], i) =>
      place(
        path('M-23 -28H23L18 -2Q17 0 13 0H-13Q-17 0 -18 -2Z', s.linear(['#FFFFFF', light, deep], 'right')) +
          box(-24, -31, 48, 6, 3, '#fff'),
        x,
        y - i * 21,
      ),
    )
    .join('');
}

/** Two boards between two posts. */
function rack(s: UiSketch, left: number, right: number): string {
  const posts = [left, right - 16].map((x) => box(x, 532, 16, 190, 5, s.linear(['#E9B57C', '#B87440'], 'right')));
  const boards = [560, 728].map(
    (y) =>
      box(left - 8, y, right - left + 16, 20, 7, s.linear(['#FAD5A2', '#DD9C5D', '#B06C39']), s.shadow(7, 6, 0.28)) +
      box(left, y + 3, right - left, 4, 2, '#fff', "opacity='.5'"),
  );
  return posts.join('') + boards.join('');
}

export const shelves = (s: UiSketch): string =>
  rack(s, 34, 366) +
  // On short screens the name of the settings button hangs over them.
  bottle(s, 62, 100, '#E0627E') +
  bottle(s, 104, 111, '#5FB98A', '#7A4A2C') +
  bottle(s, 147, 92, '#F0A23C') +
  rack(s, 720, 1046);

/** On the right shelf; short screens leave them out, since the entries hang there. */
export const rightBottles = (s: UiSketch): string =>
  bottle(s, 932, 108, '#8E7BE0') + bottle(s, 974, 130, '#C96A3C', '#F3C48E') + bottle(s, 1016, 114, '#4FA9D6');

/** What stands at the back of the counter. */
export const counterThings = (s: UiSketch): string =>
  jar(s, 70, 88, '#8A5230', '#4A2511') +
  plantPot(s, 142, 716, 1.2) +
  paperCups(s, 936, 716) +
  jar(s, 1004, 92, '#F7E7C4', '#E8CF9C');
