import type { SpriteFrame } from '../core/assets/SpriteFrame';
import type { Sprite } from '../core/draw/Sprite';
import { ADDITIVE, type Batch, GREY } from './Batch';
import type { Box } from './Box';
import { type Matrix2D, scaleOf } from './Matrix2D';
import type { Picture } from './Picture';
import type { Region } from './Region';

/** Fills the node's box with the sprite's picture. */
export function drawSprite(
  batch: Batch,
  matrix: Matrix2D,
  box: Box,
  sprite: Sprite,
  picture: Picture,
  color: number,
): void {
  const frame = sprite.spriteFrame!;
  const flags = (sprite.grayscale ? GREY : 0) | (sprite.blend === 'additive' ? ADDITIVE : 0);
  const width = box.right - box.left;
  const height = box.top - box.bottom;
  if (width <= 0 || height <= 0) return;
  if (sprite.type === 'sliced' && frame.border.some((margin) => margin > 0)) {
    const region = picture.regionFor(frame.width * scaleOf(matrix));
    drawSliced(batch, matrix, box, frame, region, color, flags);
    return;
  }
  const shown = sprite.fit === 'contain' ? containedBox(box, frame) : visibleBox(box, frame);
  const region = picture.regionFor((shown.right - shown.left) * scaleOf(matrix));
  batch.quad(matrix, shown.left, shown.bottom, shown.right, shown.top, region, color, flags);
}

/** The visible part, as large as it can be without changing its proportions, in the middle of the box. */
function containedBox(box: Box, frame: SpriteFrame): Box {
  const factor = Math.min((box.right - box.left) / frame.width, (box.top - box.bottom) / frame.height);
  const x = (box.left + box.right) / 2;
  const y = (box.bottom + box.top) / 2;
  const halfWidth = (frame.width * factor) / 2;
  const halfHeight = (frame.height * factor) / 2;
  return { left: x - halfWidth, bottom: y - halfHeight, right: x + halfWidth, top: y + halfHeight };
}

/** Where the visible part lies when the box holds the full picture. */
function visibleBox(box: Box, frame: SpriteFrame): Box {
  const scaleX = (box.right - box.left) / frame.originalWidth;
  const scaleY = (box.top - box.bottom) / frame.originalHeight;
  const left = box.left + frame.trimX * scaleX;
  const top = box.top - frame.trimY * scaleY;
  return { left, top, right: left + frame.width * scaleX, bottom: top - frame.height * scaleY };
}

function drawSliced(
  batch: Batch,
  matrix: Matrix2D,
  box: Box,
  frame: SpriteFrame,
  region: Region,
  color: number,
  flags: number,
): void {
  const [left, top, right, bottom] = frame.border;
  const columns = stops(frame.originalWidth, frame.trimX, frame.width, left, right, box.right - box.left);
  const rows = stops(frame.originalHeight, frame.trimY, frame.height, top, bottom, box.top - box.bottom);
  const across = region.u1 - region.u0;
  const down = region.v1 - region.v0;
  for (let row = 0; row < 3; row++) {
    const above = rows[row]!;
    const below = rows[row + 1]!;
    if (below.target <= above.target) continue;
    for (let column = 0; column < 3; column++) {
      const from = columns[column]!;
      const to = columns[column + 1]!;
      if (to.target <= from.target) continue;
      const part: Region = {
        ...region,
        u0: region.u0 + across * from.source,
        v0: region.v0 + down * above.source,
        u1: region.u0 + across * to.source,
        v1: region.v0 + down * below.source,
      };
      const [x0, x1] = [box.left + from.target, box.left + to.target];
      batch.quad(matrix, x0, box.top - below.target, x1, box.top - above.target, part, color, flags);
    }
  }
}

/** Where the cuts lie: in the visible part of the picture (0 to 1), and in the box (units from its start). */
function stops(full: number, trimStart: number, visible: number, start: number, end: number, length: number) {
  // Margins that have no room shrink together.
  const squeeze = Math.min(1, length / Math.max(start + end, 1e-6));
  const trimEnd = full - trimStart - visible;
  return [
    { source: 0, target: trimStart * squeeze },
    { source: (start - trimStart) / visible, target: start * squeeze },
    { source: (full - end - trimStart) / visible, target: length - end * squeeze },
    { source: 1, target: length - trimEnd * squeeze },
  ];
}
