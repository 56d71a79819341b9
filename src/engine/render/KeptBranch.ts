import type { SpriteFrame } from '../core/assets/SpriteFrame';
import type { Stretch } from './Batch';
import type { TextRun } from './Glyphs';
import { isSameMatrix, type Matrix2D } from './Matrix2D';
import { REST_FRAMES } from './PaintedAtlas';
import { isSameBox, type PixelBox } from './PixelBox';

/** A branch is walked again in time to tell the atlas which of its passing pictures are still drawn. */
const MOST_REPEATS = REST_FRAMES / 2;

/** What a branch's ancestors make of it. */
export interface Surroundings {
  matrix: Matrix2D;
  alpha: number;
  clip: PixelBox;
}

/**
 * What a masked node and all below it have drawn. A list at rest is often half of a screen's nodes, and is copied from
 * the last frame while something else moves. Whoever changes one of its nodes forgets it.
 */
export class KeptBranch {
  private repeats = 0;

  constructor(
    private readonly surroundings: Surroundings,
    readonly stretch: Stretch,
    readonly frames: readonly SpriteFrame[],
    readonly texts: readonly TextRun[],
  ) {}

  /** Asked once in a frame: whether the branch would draw just the same again. */
  takeRepeat({ matrix, alpha, clip }: Surroundings): boolean {
    const before = this.surroundings;
    return (
      this.repeats++ < MOST_REPEATS &&
      alpha === before.alpha &&
      isSameMatrix(matrix, before.matrix) &&
      isSameBox(clip, before.clip) &&
      this.frames.every((frame) => frame.isValid)
    );
  }
}
