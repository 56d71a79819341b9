import { Resvg } from '@resvg/resvg-js';

export type Box = [x: number, y: number, width: number, height: number];

/** Fainter pixels, such as the rim of a shadow, don't count as part of the picture. */
const VISIBLE = 24;

/** The part of a picture that shows something, in units from its top left. */
export function visibleBox(svg: string, width: number): Box {
  const image = new Resvg(svg, { fitTo: { mode: 'width', value: width }, font: { loadSystemFonts: false } }).render();
  const { pixels, height } = image;
  let [left, top, right, bottom] = [width, height, -1, -1];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (pixels[(y * width + x) * 4 + 3]! < VISIBLE) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = y;
    }
  }
  if (right < 0) throw new Error('The picture is empty');
  return [left, top, right - left + 1, bottom - top + 1];
}
