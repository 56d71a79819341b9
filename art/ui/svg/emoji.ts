import { emojiBody } from '../../icons/svg/emojiBody.ts';
import { pngUrl } from './png.ts';

/** Goes into every bundle that holds such pictures. */
export const emojiLicense = new URL('../../icons/things/emoji-license.txt', import.meta.url);

const drawn = new Map<string, string>();

/**
 * A ready-made picture, `size` wide, centred on (x, y). It is painted at four times its size and put in as pixels: at
 * other scales the renderer fails on the soft shadows of some of these pictures.
 */
export function emoji(name: string, x: number, y: number, size: number): string {
  let url = drawn.get(name);
  if (!url) {
    url = pngUrl(
      `<svg xmlns='http://www.w3.org/2000/svg' width='128' height='128' viewBox='0 0 32 32'>${emojiBody(name)}</svg>`,
    );
    drawn.set(name, url);
  }
  return `<image x='${x - size / 2}' y='${y - size / 2}' width='${size}' height='${size}' href='${url}'/>`;
}
