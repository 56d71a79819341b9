import { FlipBook, GameNode, Prefab } from '@engine';
import { box, screenSized } from '@loader/kit';
import { MergeEffect } from '../../Script/prefab/battle/merge/MergeEffect';

/** The animation of a successful merge, over the whole board. */
export default new Prefab('mergeEffect', () => {
  const root = screenSized(new GameNode('mergeEffect'));
  // Around the cup's coaster.
  const fireSpineNode = box(root, { name: 'fireSpine', x: 3, y: 528, width: 420, height: 190 });
  root.addComponent(MergeEffect, { fireSpineNode, fireSpine: fireSpineNode.addComponent(FlipBook) });
  return root;
});
