/*
 * Draws the small shapes that fly from the cup and sets them moving. Each spawn function makes its
 * nodes in the given layer, draws them once and leaves the rest to tweens, which also destroy
 * them, so callers get no reference back. Crystals, bubbles and sparks share growAndFade(), while
 * the ring, the steam and the sweat drop have steps of their own.
 */
import { type Color, engine, type GameNode, Graphics, tween } from '@engine';
import { anyOf } from '@loader/common/anyOf';
import { type BoxOptions, box, drawFourPointStar, drawGlint, drawMiniHeart, palette } from '@loader/kit';
import { playAndDestroy, tweenOf } from '../../../commPre/moves';
import { CUP_CENTER, CUP_INK } from './faces';

// What flies from the cup. `layer` has the board's origin, and every node leaves it by itself.

/** Without it, ice and steam have the colour of the day's sky. */
const RIM_COLOR = '#4FA9D6';
const TIPSY_COLORS: readonly Color[] = ['#FFA6CE', '#FFDC8E', '#DAB2FF'];
const SPARK_COLORS: readonly Color[] = ['#FF98C2', '#9CDEFF', '#FFE892', '#B2F2CE'];

export function playElasticRing(layer: GameNode): void {
  const g = canvas(layer, { name: 'CupPokeRing', ...CUP_CENTER, scale: 0.72, opacity: 210 });
  withStroke(g, palette.white, 235, 6).ellipse(0, 0, 146, 138).stroke();
  withStroke(g, '#FFC6E0', 180, 3).ellipse(0, 0, 136, 128).stroke();
  playAndDestroy(g.node, [[0.42, { scale: 1.24, opacity: 0 }, 'sineOut']]);
}

export function spawnIceCrystals(layer: GameNode, count: number): void {
  for (let index = 0; index < count; index++) {
    // Spreads the row from -82 to 88 before the shift of up to 10: the second of five crystals is
    // at 170 * 0.25 - 82 = -39.5. A single one would stand at the left end.
    const place = { x: 170 * shareOf(index, count) - 82 + anyOf([-10, 10]), y: anyOf([712, 747]) };
    const g = canvas(layer, { name: `IceCrystal_${index}`, ...place, scale: 0.4, opacity: 240 });
    // Three lines through the middle, 60 degrees apart, make a crystal of six arms.
    for (const turn of [0, Math.PI / 3, (2 * Math.PI) / 3]) {
      const [x, y] = [11 * Math.cos(turn), 11 * Math.sin(turn)];
      g.moveTo(-x, -y).lineTo(x, y);
    }
    // The same path is stroked twice; the second line, half as wide, leaves 1.6 of the rim visible
    // on either side.
    withStroke(g, RIM_COLOR, 200, 6.4).stroke();
    withStroke(g, '#BAF4FF', 245, 3.2).stroke();
    growAndFade(g.node, { y: 78, angle: 65 }, { seconds: anyOf([0.72, 0.97]), growShare: 0.3, peak: 1.05, end: 0.5 });
  }
}

export function spawnSteamPlumes(layer: GameNode, count: number): void {
  for (let index = 0; index < count; index++) {
    const g = canvas(layer, { name: `SteamPlume_${index}`, x: 36 * index - 52, y: 739, scale: 0.65, opacity: 0 });
    g.moveTo(0, 0).quadraticCurveTo(-12, 22, 2, 42).quadraticCurveTo(14, 62, -2, 84);
    withStroke(g, RIM_COLOR, 70, 11).stroke();
    withStroke(g, palette.white, 210, 7).stroke();
    // A step without changes only waits. Both tweens need the same wait and the same length, 1.05
    // = 0.25 + 0.8 s, or the node would be destroyed before its rise ends. The last of four plumes
    // starts after 0.27 s and is gone at 1.32 s.
    const wait = [0.09 * index, {}] as const;
    tweenOf(g.node, [wait, [1.05, { y: 814, scale: 1.15 }, 'sineOut']]).start();
    playAndDestroy(g.node, [wait, [0.25, { opacity: 195 }, 'sineOut'], [0.8, { opacity: 0 }, 'sineIn']]);
  }
}

export function spawnTipsyBubbles(layer: GameNode, count: number): void {
  for (let index = 0; index < count; index++) {
    const place = { x: anyOf([-77, 83]), y: anyOf([715, 750]) };
    const g = canvas(layer, { name: `TipsyBubble_${index}`, ...place, scale: 0.4, opacity: 235 });
    const color = TIPSY_COLORS[index % TIPSY_COLORS.length]!;
    Object.assign(withStroke(g, color, 235, 2.5), { fillColor: color, fillAlpha: 120 });
    // The radii go 7, 10, 13 and round again.
    g.circle(0, 0, 7 + (index % 3) * 3)
      .fill()
      .stroke();
    const way = { x: (index % 2 === 0 ? 1 : -1) * anyOf([18, 34]), y: 95 };
    growAndFade(g.node, way, { seconds: anyOf([0.85, 1.2]), growShare: 0.3, peak: 1.08, end: 0.6 });
  }
}

/**
 * The tip is at the top and an arc of radius 8 rounds the bottom. The drop pops out, sinks from
 * 683 to 639 and is gone after 0.18 + 0.55 + 0.25 = 0.98 s.
 */
export function spawnSweatDrop(layer: GameNode): void {
  const g = canvas(layer, { name: 'CupSweatDrop', x: 97, y: 683, scale: 0.5, opacity: 0 });
  Object.assign(withStroke(g, CUP_INK, 255, 3), { fillColor: '#98DEFF', fillAlpha: 245 });
  g.moveTo(0, 16).quadraticCurveTo(12, -2, 8, -10).arc(0, -10, 8, 0, -180, false).quadraticCurveTo(-12, -2, 0, 16);
  g.close().fill().stroke();
  playAndDestroy(g.node, [
    [0.18, { y: 675, scale: 1, opacity: 255 }, 'backOut'],
    [0.55, { y: 651 }, 'sineIn'],
    [0.25, { y: 639, opacity: 0 }, 'sineIn'],
  ]);
}

export function spawnBurstParticles(layer: GameNode, count: number, withHearts: boolean): void {
  for (let index = 0; index < count; index++) {
    const place = { x: CUP_CENTER.x + anyOf([-70, 70]), y: anyOf([722, 762]) };
    const g = canvas(layer, { name: `PokeSpark_${index}`, ...place, scale: 0.35, opacity: 245 });
    drawSpark(g, index, withHearts);
    // Fans the sparks from 27 to 153 degrees, give or take about 8, so the middle one of seven
    // goes nearly straight up. `side` mirrors a spark at random, and the 45 added to the height
    // below makes even the flattest one rise.
    const angle = Math.PI * (0.15 + 0.7 * shareOf(index, count)) + anyOf([-0.14, 0.14]);
    const distance = anyOf([75, 160]);
    const side = engine.random.next() < 0.5 ? 1 : -1;
    const way = { x: 0.9 * side * distance * Math.cos(angle), y: 45 + distance * Math.abs(Math.sin(angle)) };
    growAndFade(g.node, way, { seconds: anyOf([0.55, 0.87]), growShare: 0.35, peak: 1.08, end: 0.45 });
  }
}

/**
 * With hearts, six sparks are heart, disc, star, heart, star, disc; without them, stars and discs
 * take turns.
 */
function drawSpark(g: Graphics, index: number, withHearts: boolean): void {
  const look = { color: SPARK_COLORS[index % SPARK_COLORS.length]!, alpha: 240 };
  if (withHearts && index % 3 === 0) {
    drawMiniHeart(g, { size: 9, ...look });
  } else if (index % 2 === 0) {
    drawFourPointStar(g, { size: 10, ...look });
  } else {
    Object.assign(g, { fillColor: look.color, fillAlpha: look.alpha }).circle(0, 0, 8).fill();
    drawGlint(g, { size: 2.5, offset: 2.5, alpha: 230 });
  }
}

interface Life {
  seconds: number;
  /** The share of its life in which it grows to the scale `peak`; then it fades and shrinks to `end`. */
  growShare: number;
  peak: number;
  end: number;
}

/**
 * `way` is an offset from where the node stands, not a goal. The two scale steps add up to
 * `seconds`, so the node goes when its flight ends: 1.2 s with a share of 0.3 gives 0.36 s of
 * growing and 0.84 s of fading.
 */
function growAndFade(node: GameNode, way: { x?: number; y: number; angle?: number }, life: Life): void {
  const { seconds, growShare, peak, end } = life;
  tween(node).by(seconds, way, { easing: 'sineOut' }).start();
  playAndDestroy(node, [
    [seconds * growShare, { scale: peak }, 'backOut'],
    [seconds * (1 - growShare), { scale: end, opacity: 0 }, 'sineIn'],
  ]);
}

/** 0 for the first of a row, 1 for the last. */
const shareOf = (index: number, count: number) => index / Math.max(1, count - 1);

function canvas(layer: GameNode, options: BoxOptions): Graphics {
  return box(layer, options).addComponent(Graphics, { lineCap: 'round', lineJoin: 'round' });
}

function withStroke(g: Graphics, strokeColor: Color, strokeAlpha: number, lineWidth: number): Graphics {
  return Object.assign(g, { strokeColor, strokeAlpha, lineWidth });
}
