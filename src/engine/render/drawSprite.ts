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
  const { border } = frame;
  cut(columns, frame.originalWidth, frame.trimX, frame.width, border[0], border[2], box.right - box.left);
  cut(rows, frame.originalHeight, frame.trimY, frame.height, border[1], border[3], box.top - box.bottom);
  const across = region.u1 - region.u0;
  const down = region.v1 - region.v0;
  const part = { ...region };
  for (let row = 0; row < 3; row++) {
    const top = box.top - rows.inBox[row]!;
    const bottom = box.top - rows.inBox[row + 1]!;
    if (bottom >= top) continue;
    part.v0 = region.v0 + down * rows.inPicture[row]!;
    part.v1 = region.v0 + down * rows.inPicture[row + 1]!;
    for (let column = 0; column < 3; column++) {
      const left = box.left + columns.inBox[column]!;
      const right = box.left + columns.inBox[column + 1]!;
      if (right <= left) continue;
      part.u0 = region.u0 + across * columns.inPicture[column]!;
      part.u1 = region.u0 + across * columns.inPicture[column + 1]!;
      batch.quad(matrix, left, bottom, right, top, part, color, flags);
    }
  }
}

/** The four cuts along one side: in the visible part of the picture (0 to 1), and in the box (units from its start). */
class Cuts {
  readonly inPicture = Float64Array.of(0, 0, 0, 1);
  readonly inBox = new Float64Array(4);
}

/** Filled anew for each sprite: a frame slices a hundred of them. */
const columns = new Cuts();
const rows = new Cuts();

function cut(
  cuts: Cuts,
  full: number,
  trimStart: number,
  visible: number,
  start: number,
  end: number,
  length: number,
): void {
  // Margins that have no room shrink together.
  const squeeze = Math.min(1, length / Math.max(start + end, 1e-6));
  cuts.inPicture[1] = (start - trimStart) / visible;
  cuts.inPicture[2] = (full - end - trimStart) / visible;
  cuts.inBox[0] = trimStart * squeeze;
  cuts.inBox[1] = start * squeeze;
  cuts.inBox[2] = length - end * squeeze;
  cuts.inBox[3] = length - (full - trimStart - visible) * squeeze;
}
