import type { Label } from '../core/draw/Label';
import { type Batch, GREY } from './Batch';
import { packColor, parseColor } from './color';
import type { TextRun } from './Glyphs';
import { identity, isUpright, type Matrix2D } from './Matrix2D';

const PIXELS = identity();

/** Draws a text whose top left corner lies at a point of the node's own space. */
export function drawText(
  batch: Batch,
  matrix: Matrix2D,
  x: number,
  top: number,
  run: TextRun,
  label: Label,
  alpha: number,
): void {
  const ink = packColor(parseColor(label.node.color), alpha);
  const outline = packColor(parseColor(label.outlineColor), alpha);
  const white = packColor(0xffffff, alpha);
  const flags = label.grayscale ? GREY : 0;
  const { density } = run;
  // Whole pixels keep the letters as sharp as they were painted.
  const isSharp = isUpright(matrix) && Math.abs(matrix.a - density) < 0.001 && Math.abs(matrix.d + density) < 0.001;
  const pixelX = Math.round(matrix.a * x + matrix.tx);
  const pixelY = Math.round(matrix.d * top + matrix.ty);
  for (const { glyph, x: glyphX, y: glyphY, isOutline } of run.glyphs) {
    const { region, width, height } = glyph.painted;
    const color = isOutline ? outline : glyph.hasOwnColors ? white : ink;
    if (isSharp) {
      const left = pixelX + glyphX;
      const upper = pixelY + glyphY;
      batch.quad(PIXELS, left, upper + height, left + width, upper, region, color, flags);
    } else {
      const left = x + glyphX / density;
      const upper = top - glyphY / density;
      batch.quad(matrix, left, upper - height / density, left + width / density, upper, region, color, flags);
    }
  }
}
