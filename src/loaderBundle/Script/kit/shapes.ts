import type { Color, Graphics, Point } from '@engine';
import { palette } from './theme';

export interface ShapeLook {
  /** From the middle to a tip. */
  size: number;
  color: Color;
  /** 0 to 255. */
  alpha: number;
}

export function drawFourPointStar(
  g: Graphics,
  { size, color, alpha }: ShapeLook,
  { x, y }: Point = { x: 0, y: 0 },
): void {
  const waist = 0.34 * size;
  g.fillColor = color;
  g.fillAlpha = alpha;
  g.moveTo(x, y + size).lineTo(x + waist, y + waist);
  g.lineTo(x + size, y).lineTo(x + waist, y - waist);
  g.lineTo(x, y - size).lineTo(x - waist, y - waist);
  g.lineTo(x - size, y).lineTo(x - waist, y + waist);
  g.close().fill();
}

/** The white dot by which a ball or a bubble shines, at the upper left of the node's origin. */
export function drawGlint(g: Graphics, { size, offset, alpha }: { size: number; offset: number; alpha: number }): void {
  g.fillColor = palette.white;
  g.fillAlpha = alpha;
  g.circle(-offset, offset, size).fill();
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
