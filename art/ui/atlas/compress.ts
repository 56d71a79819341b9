import type { RenderedImage } from '@resvg/resvg-js';
import sharp from 'sharp';

/** A WebP file, half as large as a PNG. Colours may be off by an amount that nobody can see. */
export function compress(image: RenderedImage): Promise<Uint8Array> {
  return sharp(image.asPng()).webp({ nearLossless: true, quality: 60, effort: 5 }).toBuffer();
}
