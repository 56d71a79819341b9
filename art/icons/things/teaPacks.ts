import { type Color, darken, lighten } from '../svg/color.ts';
import type { Sketch } from '../svg/Sketch.ts';
import { box, circle, ellipse, line, path, place, shadow, use } from '../svg/shapes.ts';
import type { Picture } from './Picture.ts';
import { roundSide } from './roundSide.ts';

/** How teas are sold. Each has an outline of its own, since the drawer shows no more of what is not bought yet. */

/** The tea merchant's mark: two leaves and a bud. */
const teaMark = (color: Color, x: number, y: number, size = 1): string =>
  place(path('M0 10Q-14 8 -14 -5Q-2 -4 0 10ZM0 10Q14 8 14 -5Q2 -4 0 10ZM0 4Q-6 -5 0 -14Q6 -5 0 4Z', color), x, y, size);

/** Pressed leaves that lie every which way, sown from the middle of a disc outwards. */
function pressedLeaves(sketch: Sketch, color: Color, radius: number, count: number): string {
  const leaves = [lighten(color, 0.42), darken(color, 0.34), lighten(color, 0.2)].map((tone) =>
    sketch.shape(path('M-8 1Q-2 -5 8 -1Q2 4 -8 1Z', tone)),
  );
  return Array.from({ length: count }, (_, i) => {
    const [reach, angle] = [radius * Math.sqrt((i + 0.5) / count), i * 2.4];
    return use(leaves[i % 3]!, reach * Math.cos(angle), reach * Math.sin(angle), (i * 71) % 180);
  }).join('');
}

/** A disc of pressed leaves that stands on its edge. */
export const bareCake =
  (color: Color): Picture =>
  (sketch) =>
    circle(68, 56, 46, darken(color, 0.42)) +
    circle(62, 55, 46, sketch.ball([lighten(color, 0.16), color, darken(color, 0.22)])) +
    place(pressedLeaves(sketch, color, 39, 60), 62, 55);

/** A round cake of tea, half out of its paper, on a wooden stand. */
export function teaCake(color: Color, paper: Color, ink: Color): Picture {
  return (sketch) =>
    shadow(64, 112, 42) +
    bareCake(color)(sketch) +
    path(
      'M10 58L26 66L38 58L54 68L70 60L86 68L100 56L118 60Q116 100 64 104Q14 100 10 58Z',
      sketch.linear([lighten(paper, 0.45), paper, darken(paper, 0.16)], 'diagonal'),
    ) +
    line('M26 68L36 90M100 60L94 90', darken(paper, 0.2), 1.8) +
    teaMark(ink, 64, 85) +
    path('M22 113L32 94L42 102H86L96 94L106 113H92L88 109H40L36 113Z', roundSide(sketch, '#a9683a'));
}

/** Cakes of tea that lie on each other; the uppermost is unwrapped. */
export function teaCakeStack(color: Color, paper: Color, ink: Color): Picture {
  return (sketch) => {
    const side = (x: number, y: number, tone: Color) =>
      path(`M${x - 48} ${y}v9a48 17 0 0 0 96 0v-9a48 17 0 0 0 -96 0Z`, roundSide(sketch, tone));
    const wrapped = (x: number, y: number) => side(x, y, darken(paper, 0.1)) + ellipse(x, y, 48, 17, paper);
    return (
      shadow(64, 110, 52) +
      wrapped(60, 85) +
      wrapped(70, 68) +
      teaMark(ink, 60, 102, 0.6) +
      side(58, 50, darken(color, 0.3)) +
      ellipse(58, 46, 48, 22, color) +
      `<g transform='translate(58 46)scale(1 .46)'>${pressedLeaves(sketch, color, 41, 54)}</g>`
    );
  };
}

/** A slab of pressed leaves, scored for breaking, half out of its paper; `flowers` are golden specks in it. */
export function teaBrick(color: Color, paper: Color, ink: Color, flowers?: Color): Picture {
  return (sketch) => {
    const face = sketch.outline('M-34 -48H14L18 -38L26 -36L34 -26V46H-34Z');
    const specks = flowers
      ? line('M-24 -38v.1M-6 -30v.1M8 -40v.1M22 -18v.1M-20 -14v.1M2 -8v.1M-12 0v.1M24 -2v.1', flowers, 4.4)
      : '';
    return (
      shadow(64, 112, 48) +
      place(
        path('M34 -26L43 -21V50H-26L-34 46Z', darken(color, 0.42)) +
          `<g ${sketch.clip(face)}>${box(-34, -48, 68, 94, 0, color)}${place(pressedLeaves(sketch, color, 42, 56), 0, -18)}</g>` +
          line('M0 -46V8M-32 -20H32', darken(color, 0.5), 2.4) +
          specks +
          path('M-37 4L-20 10L-6 3L12 11L36 4L45 9V52H-28L-37 48Z', roundSide(sketch, paper)) +
          teaMark(ink, 0, 31, 1.1),
        60,
        60,
        1,
        -8,
      )
    );
  };
}

/** A tall tin. */
export const caddy =
  (color: Color): Picture =>
  (sketch) =>
    shadow(44, 112, 30) +
    box(18, 22, 52, 90, 8, roundSide(sketch, color)) +
    box(15, 10, 58, 22, 6, roundSide(sketch, darken(color, 0.22))) +
    box(29, 46, 30, 44, 5, '#fffaf0') +
    teaMark('#3f8a4a', 44, 69, 0.9);

/** A round jar of porcelain with a knob on its lid. */
export const teaJar =
  (glaze: Color): Picture =>
  (sketch) =>
    shadow(54, 112, 30) +
    path('M38 34H70Q100 48 92 80Q86 102 74 112H34Q22 102 16 80Q8 48 38 34Z', roundSide(sketch, glaze)) +
    path('M30 36Q54 10 78 36Z', darken(glaze, 0.2)) +
    circle(54, 17, 7, darken(glaze, 0.3)) +
    circle(52, 70, 19, '#fffaf0') +
    teaMark('#4f8a4c', 52, 71);

/** A paper parcel, wide below, tied with a loop to carry it by. */
export const parcel =
  (paper: Color): Picture =>
  (sketch) =>
    shadow(64, 112, 52) +
    line('M60 50Q36 12 60 12T60 50', '#a9683a', 4) +
    path('M28 48H92L112 106Q112 112 106 112H14Q8 112 8 106Z', roundSide(sketch, paper)) +
    line('M60 48V112M19 80H101', '#a9683a', 3) +
    place(box(-18, -18, 36, 36, 3, '#e5503f'), 60, 80, 1, 45) +
    teaMark('#fffaf0', 60, 81);

/** A wooden chest with its lid thrown back. */
export const teaChest =
  (leaves: Picture): Picture =>
  (sketch) =>
    shadow(64, 112, 52) +
    place(box(-6, -56, 10, 60, 3, '#a9683a'), 18, 66, 1, -8) +
    place(leaves(sketch), 2, -24) +
    box(16, 66, 98, 46, 4, roundSide(sketch, '#dd9c5d')) +
    line('M20 81H110M20 97H110', '#a9683a', 1.8) +
    circle(65, 89, 16, '#fffaf0') +
    teaMark('#b5481b', 65, 90, 0.85);

/** A bag on its string. */
export const teaBag =
  (leaves: Color, tag: Color): Picture =>
  (sketch) =>
    shadow(50, 112, 36) +
    line('M48 34Q54 4 80 12T102 52', '#a9683a', 3) +
    path('M34 30H62L78 48V106Q78 112 72 112H24Q18 112 18 106V48Z', roundSide(sketch, '#f2d9b0')) +
    box(24, 62, 48, 44, 6, leaves) +
    place(pressedLeaves(sketch, leaves, 15, 12), 48, 84) +
    box(88, 50, 30, 32, 4, tag) +
    teaMark('#fffaf0', 103, 67, 0.8);
