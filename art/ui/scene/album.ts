import { box, circle, ellipse, line, path, place } from '../../icons/svg/shapes.ts';
import type { Frame, Frames } from '../Frame.ts';
import { edged } from '../svg/compose.ts';
import { fading } from '../svg/light.ts';
import { INK, type UiSketch } from '../svg/UiSketch.ts';

const WIDTH = 446;
const HEIGHT = 376;
/** Where the spine ends and the lid begins. */
const JOINT = 54;

/** Room for the shadows around a picture. */
const AROUND = 16;

/** A picture in the middle of a box with that room. */
const withRoom = (width: number, height: number, draw: Frame['draw']): Frame => ({
  width: width + 2 * AROUND,
  height: height + 2 * AROUND,
  draw: (s) => place(draw(s), AROUND, AROUND),
});

const GOLD = ['#FFF0B8', '#FFD05C', '#E39A2C'];

/** A closed book without a colour of its own: near white, since code tints it. */
const cover = withRoom(WIDTH, HEIGHT, (s) => {
  const face = s.linear(['#FFFFFF', '#F6F1F9', '#E4DAEC'], 'diagonal');
  const spine = s.linear(
    [
      [INK, 0, 0.34],
      [INK, 0.45, 0.1],
      [INK, 1, 0.26],
    ],
    'right',
  );
  const gloss = fading(s, '#fff', 0.75);
  const stitches =
    "stroke='#fff' stroke-opacity='.8' stroke-width='3.5' stroke-dasharray='12 9' stroke-linecap='round'";
  return (
    box(0, 0, WIDTH, HEIGHT, 28, INK, s.shadow(7, 6, 0.3)) +
    box(4, 4, WIDTH - 8, HEIGHT - 8, 24, face) +
    path(`M${JOINT} 4V${HEIGHT - 4}H28A24 24 0 0 1 4 ${HEIGHT - 28}V28A24 24 0 0 1 28 4Z`, spine) +
    line(`M${JOINT + 3} 6V${HEIGHT - 6}`, '#fff', 3, "opacity='.6'") +
    box(JOINT + 14, 16, WIDTH - JOINT - 30, HEIGHT - 32, 16, 'none', stitches) +
    box(JOINT + 8, 8, WIDTH - JOINT - 18, 60, 16, gloss)
  );
});

/** A gold corner on the lid, by the corner's place and the way it points. */
function corner(s: UiSketch, x: number, y: number, up: 1 | -1): string {
  const paint = s.linear(GOLD, 'diagonal');
  const rim = edged(INK, 3.5);
  const tip = `M${x} ${y + 58 * up}V${y + 24 * up}Q${x} ${y} ${x - 24} ${y}H${x - 58}Q${x - 26} ${y + 26 * up} ${x} ${y + 58 * up}Z`;
  return path(tip, paint, rim) + circle(x - 17, y + 17 * up, 4, '#fff', "opacity='.85'");
}

/** What lies on the cover in its own colours: the window with the drink and the gold corners. */
const coverFront = withRoom(WIDTH, HEIGHT, (s) => {
  const [x, y, width, height] = [88, 30, 322, 212];
  const light = s.glow(
    [
      ['#FFFFFF', 0, 1],
      ['#FFFFFF', 1, 0],
    ],
    x + width / 2,
    y + height * 0.45,
    150,
  );
  return (
    corner(s, WIDTH - 2, 2, 1) +
    corner(s, WIDTH - 2, HEIGHT - 2, -1) +
    box(x, y, width, height, 34, INK, s.shadow(3, 3, 0.22)) +
    box(x + 3.5, y + 3.5, width - 7, height - 7, 30.5, s.linear(GOLD, 'diagonal')) +
    box(x + 11, y + 11, width - 22, height - 22, 24, s.linear(['#FFF6E6', '#FFE6CC'])) +
    box(x + 11, y + 11, width - 22, height - 22, 24, light)
  );
});

/** The rosette for something that is complete; its face is free for two letters. */
const medal = withRoom(132, 148, (s) => {
  const rim = edged(INK, 4);
  const ribbon = (d: string) => path(d, s.linear(['#2FA566', '#1F7F4C']), rim);
  const petals = 14;
  const edge = Array.from({ length: petals * 2 }, (_, i) => {
    const turn = (Math.PI * i) / petals;
    const reach = i % 2 === 0 ? 62 : 54;
    return `${(66 + reach * Math.sin(turn)).toFixed(1)} ${(62 - reach * Math.cos(turn)).toFixed(1)}`;
  });
  return (
    ribbon('M34 90L18 142L42 134L56 146L68 98Z') +
    ribbon('M98 90L114 142L90 134L76 146L64 98Z') +
    path(`M${edge.join('L')}Z`, s.linear(GOLD, 'diagonal'), `${rim} ${s.shadow(4, 4, 0.25)}`) +
    circle(66, 62, 45, '#fff', "opacity='.55'") +
    circle(66, 62, 41, s.linear(['#5CCB8D', '#23955B']), `stroke='${INK}' stroke-width='3'`) +
    ellipse(54, 42, 20, 9, '#fff', "opacity='.35' transform='rotate(-28 54 42)'")
  );
});

/** The collection book. */
export const album: Frames = { cover, cover_front: coverFront, medal };
