import type { GameNode, Point, SpriteFrame } from '@engine';

/** An element as it lay in its slot when the merge began. */
export interface MergeMaterialSource {
  /** The slot's icon. */
  sourceNode: GameNode;
  spriteFrame: SpriteFrame | null;
  sourceWorldPosition: Point;
}
