import type { RenderedImage } from '@resvg/resvg-js';
import sharp, { type WebpOptions } from 'sharp';

const SETTINGS = {
  /** Half as large as a PNG, and fit to be stretched: colours are off by an amount that nobody can see. */
  crisp: { nearLossless: true, quality: 40, effort: 5 },
  /** A quarter of that again, for scenes and figures, whose soft gradients hide the loss. */
  painted: { quality: 88, alphaQuality: 90, smartSubsample: true, effort: 4 },
  /** For thousands of small pictures, which must be quick to make. */
  icon: { quality: 78, alphaQuality: 85, effort: 3 },
} satisfies Record<string, WebpOptions>;

export type Look = keyof typeof SETTINGS;

/** Makes a WebP file. */
export function compress(image: RenderedImage, look: Look): Promise<Uint8Array> {
  return sharp(image.asPng()).webp(SETTINGS[look]).toBuffer();
}
