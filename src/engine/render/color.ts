/** '#RRGGBB' as 0xBBGGRR, the order in which the bytes of a vertex lie. */
export function parseColor(color: string): number {
  const cached = known.get(color);
  if (cached !== undefined) return cached;
  const rgb = Number.parseInt(color.slice(1, 7), 16) || 0;
  const bgr = ((rgb & 0xff) << 16) | (rgb & 0xff00) | (rgb >>> 16);
  // A fading colour makes a new text every frame.
  if (known.size > 2000) known.clear();
  known.set(color, bgr);
  return bgr;
}

const known = new Map<string, number>();

/** A premultiplied vertex colour from 0xBBGGRR and an opacity of 0 to 1. */
export function packColor(bgr: number, alpha: number): number {
  const opacity = Math.min(Math.max(alpha, 0), 1);
  if (opacity === 1) return (bgr | 0xff000000) >>> 0;
  const red = ((bgr & 0xff) * opacity + 0.5) | 0;
  const green = (((bgr >>> 8) & 0xff) * opacity + 0.5) | 0;
  const blue = (((bgr >>> 16) & 0xff) * opacity + 0.5) | 0;
  return (((opacity * 255 + 0.5) << 24) | (blue << 16) | (green << 8) | red) >>> 0;
}

/** A premultiplied colour made fainter. */
export function fade(color: number, alpha: number): number {
  if (alpha >= 1 || color === 0) return color;
  const red = ((color & 0xff) * alpha + 0.5) | 0;
  const green = (((color >>> 8) & 0xff) * alpha + 0.5) | 0;
  const blue = (((color >>> 16) & 0xff) * alpha + 0.5) | 0;
  const opacity = ((color >>> 24) * alpha + 0.5) | 0;
  return ((opacity << 24) | (blue << 16) | (green << 8) | red) >>> 0;
}
