import { Resvg } from '@resvg/resvg-js';
import { type Color, channels } from './svg/color.ts';
import type { Box } from './visibleBox.ts';

const SIDE = 24;
const BOX = 128;
/** Colours that lie closer than this melt into each other on a small screen. */
const LEAST_DISTANCE = 60;

/** The cards on which elements stand, by category. */
export const CARDS: Readonly<Record<string, Color>> = {
  ingredient: '#defcec',
  seasoning: '#eee9fe',
  method: '#dcf1fd',
  flavor: '#ffe9dc',
  dish: '#fde2ec',
};
const CARD = channels(CARDS.dish!);

const render = (svg: string, side: number): Buffer =>
  new Resvg(svg, { fitTo: { mode: 'width', value: side }, font: { loadSystemFonts: false } }).render().pixels;

/** An icon as the eye takes it in at a glance: a few hundred pixels on the colour of a drink's card. */
export type Glance = Uint8Array;

export function glance(svg: string): Glance {
  const pixels = render(svg, SIDE);
  const seen = new Uint8Array(SIDE * SIDE * 3);
  for (let i = 0; i < SIDE * SIDE; i++) {
    // The renderer answers colours already multiplied by their opacity.
    const uncovered = 1 - pixels[i * 4 + 3]! / 255;
    for (let part = 0; part < 3; part++) seen[i * 3 + part] = pixels[i * 4 + part]! + CARD[part]! * uncovered;
  }
  return seen;
}

/** Mean difference of two glances per colour, 0 to 255. */
export function difference(a: Glance, b: Glance): number {
  let sum = 0;
  for (let i = 0; i < a.length; i++) sum += Math.abs(a[i]! - b[i]!);
  return sum / a.length;
}

/** How much of an icon's area stands out from the colour of its card, 0 to 1. */
export function contrast(svg: string, card: Color): number {
  const ground = channels(card);
  const pixels = render(svg, 2 * SIDE);
  let [covered, distinct] = [0, 0];
  for (let at = 0; at < pixels.length; at += 4) {
    const opacity = pixels[at + 3]! / 255;
    if (opacity < 0.5) continue;
    covered++;
    if (Math.hypot(...ground.map((part, i) => pixels[at + i]! - part * opacity)) > LEAST_DISTANCE) distinct++;
  }
  return distinct / covered;
}

/** What the drawer shows of a good that is not bought yet: where it covers the card, once it is scaled to its place. */
export function outline(svg: string, [x, y, width, height]: Box): boolean[] {
  const pixels = render(svg, BOX);
  const step = Math.max(width, height) / SIDE;
  return Array.from({ length: SIDE * SIDE }, (_, i) => {
    const column = Math.floor(x + width / 2 + ((i % SIDE) + 0.5 - SIDE / 2) * step);
    const row = Math.floor(y + height / 2 + (Math.floor(i / SIDE) + 0.5 - SIDE / 2) * step);
    return column >= 0 && column < BOX && (pixels[(row * BOX + column) * 4 + 3] ?? 0) > 127;
  });
}

/** Of all that two outlines cover, the share that only one of them does. */
export const outlineDifference = (a: readonly boolean[], b: readonly boolean[]): number =>
  a.filter((covers, i) => covers !== b[i]).length / a.filter((covers, i) => covers || b[i]).length;
