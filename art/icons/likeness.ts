import { Resvg } from '@resvg/resvg-js';

const SIDE = 24;
const CARD = [253, 226, 236];

/** An icon as the eye takes it in at a glance: a few hundred pixels on the colour of a drink's card. */
export type Glance = Uint8Array;

export function glance(svg: string): Glance {
  const { pixels } = new Resvg(svg, {
    fitTo: { mode: 'width', value: SIDE },
    font: { loadSystemFonts: false },
  }).render();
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
