import type { Color, Graphics } from '@engine';

export interface ShapeLook {
  /** From the middle to a tip. */
  size: number;
  color: Color;
  /** 0 to 255. */
  alpha: number;
}

/** Around the node's origin. */
export function drawFourPointStar(g: Graphics, { size, color, alpha }: ShapeLook): void {
  const waist = 0.34 * size;
  g.fillColor = color;
  g.fillAlpha = alpha;
  g.moveTo(0, size).lineTo(waist, waist).lineTo(size, 0).lineTo(waist, -waist);
  g.lineTo(0, -size).lineTo(-waist, -waist).lineTo(-size, 0).lineTo(-waist, waist);
  g.close().fill();
}

/** Around the node's origin. */
export function drawMiniHeart(g: Graphics, { size, color, alpha }: ShapeLook): void {
  g.fillColor = color;
  g.fillAlpha = alpha;
  for (const side of [-1, 1]) g.circle(side * 0.42 * size, 0.22 * size, 0.5 * size).fill();
  g.moveTo(-0.88 * size, 0.08 * size).lineTo(0, -0.95 * size);
  g.lineTo(0.88 * size, 0.08 * size)
    .close()
    .fill();
}
