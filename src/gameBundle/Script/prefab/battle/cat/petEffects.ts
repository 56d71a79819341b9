import { type Color, engine, type GameNode, Graphics, type Point } from '@engine';
import { box, type PictureName, palette, picture, title } from '@loader/kit';
import { SUPER_COMBO } from '@loader/service/cat/petNaigai';
import { playAndDestroy } from '../../commPre/moves';

const { pink, amber } = palette;
const GOLDEN_SIGNS = ['★', '✦'];

/** What flies from a touch, by the length of the combo. */
const SHOWERS = [
  { fromCombo: SUPER_COMBO, signs: ['♥', '★', '♪', '♥', '✦'], across: 190, rise: 80, size: 32, ripple: amber },
  { fromCombo: 3, signs: ['♥', '♪', '♥'], across: 120, rise: 45, size: 28, ripple: pink },
  { fromCombo: 0, signs: ['♥', '♪'], across: 120, rise: 45, size: 28, ripple: pink },
];
const LEAST_RISE = 70;

type Burst = readonly [size: number, fromY: number, across: number, up: number];
const STARS: readonly Burst[] = [
  [34, 36, -92, 108],
  [34, 36, 92, 108],
];
const COINS: readonly Burst[] = [
  [38, 22, -64, 110],
  [40, 28, 0, 128],
  [38, 22, 64, 110],
];

/** All places are in `layer`, whose origin lies at the cat. */
export function showTouch(layer: GameNode, at: Point, combo: number): void {
  const { signs, across, rise, size, ripple } = SHOWERS.find(({ fromCombo }) => combo >= fromCombo)!;
  const ring = box(layer, { name: 'TouchRipple', ...at, scale: 0.35, opacity: 210 });
  ring.addComponent(Graphics, { strokeColor: ripple, lineWidth: 4 }).circle(0, 0, 26).stroke();
  playAndDestroy(ring, [[0.36, { scale: 1.65, opacity: 0 }, 'quadOut']]);
  for (const text of signs) {
    const way = { x: (engine.random.next() - 0.5) * across, y: LEAST_RISE + engine.random.next() * rise };
    flyText(layer, { text, size, color: GOLDEN_SIGNS.includes(text) ? amber : pink, x: at.x, y: at.y + 24 }, way);
  }
}

export function showStars(layer: GameNode): void {
  for (const star of STARS) throwPicture(layer, 'star-on', star);
}

export function showCoins(layer: GameNode, coins: number): void {
  for (const coin of COINS) throwPicture(layer, 'icon-coin', coin);
  flyText(layer, { text: `+${coins} 金币`, size: 34, color: amber, x: 0, y: 92 }, { x: 0, y: 68 });
}

function flyText(layer: GameNode, text: Point & { text: string; size: number; color: Color }, way: Point): void {
  const { x, y } = text;
  playAndDestroy(title(layer, { name: 'PetFx', scale: 0.55, outline: palette.white, outlineWidth: 3, ...text }).node, [
    [0.22, { x: x + way.x * 0.45, y: y + way.y * 0.65, scale: 1.15 }, 'quadOut'],
    [0.52, { x: x + way.x, y: y + way.y, scale: 0.78, opacity: 0 }, 'quadIn'],
  ]);
}

function throwPicture(layer: GameNode, name: PictureName, [size, y, across, up]: Burst): void {
  const turn = across > 0 ? -18 : 18;
  playAndDestroy(picture(layer, name, { name: 'PetSpriteFx', y, width: size, height: size, scale: 0.5 }).node, [
    [0.24, { x: across / 2, y: y + up * 0.8, scale: 1.12, angle: turn }, 'quadOut'],
    [0.46, { x: across, y: y + up * 0.35, scale: 0.7, opacity: 0, angle: 2 * turn }, 'quadIn'],
  ]);
}
