import type { GameNode } from '@engine';
import { box } from '@loader/kit';
import type { BoardMergeLayer } from '../../../Script/prefab/battle/BoardMergeLayer';

/** Above the board's entries, so that the input blocker covers them too; below speech bubbles and dialogs. */
const MERGE_LAYER_Z = 100;

/** Slots, merge button and input blocker; places are those of the board. */
export function mergeLayer(parent: GameNode): BoardMergeLayer | null {
  box(parent, { name: 'MergeLayer', zIndex: MERGE_LAYER_Z });
  return null;
}
