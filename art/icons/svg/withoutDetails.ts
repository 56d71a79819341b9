import { Resvg } from '@resvg/resvg-js';

const SIDE = 48;
const WINDOW = 6;
/** Less than this, 0 to 255, is not seen in any place of a picture that is half as large as a card. */
const SEEN = 7;

const render = (body: string): Buffer =>
  new Resvg(`<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 32 32'>${body}</svg>`, {
    fitTo: { mode: 'width', value: SIDE },
    font: { loadSystemFonts: false },
  }).render().pixels;

/** Whether two pictures differ in any place. */
function differ(a: Buffer, b: Buffer): boolean {
  const sums = new Float64Array((SIDE / WINDOW) ** 2);
  for (let i = 0; i < a.length; i++) {
    const pixel = i >> 2;
    const place = Math.floor(Math.floor(pixel / SIDE) / WINDOW) * (SIDE / WINDOW) + Math.floor((pixel % SIDE) / WINDOW);
    sums[place]! += Math.abs(a[i]! - b[i]!);
  }
  return sums.some((sum) => sum > SEEN * 4 * WINDOW ** 2);
}

/** A ready-made picture, drawn in a box of 32, without whatever does not show once it is small. */
export function withoutDetails(body: string): string {
  const whole = render(body);
  let left = body;
  // What was drawn last are glints and shades.
  for (const [part] of [...body.matchAll(/<(?:path|ellipse|circle|rect)\b[^>]*\/>/g)].reverse()) {
    const at = left.lastIndexOf(part);
    const fewer = left.slice(0, at) + left.slice(at + part.length);
    if (!differ(whole, render(fewer))) left = fewer;
  }
  return left
    .replace(/<g[^>]*><\/g>/g, '')
    .replace(
      /<(linearGradient|radialGradient|mask|clipPath)\b[^>]*? id="([^"]+)"[\s\S]*?<\/\1>/g,
      (definition, _, id) => (left.includes(`#${id})`) || left.includes(`"#${id}"`) ? definition : ''),
    );
}
