/*
 * Builds one figure of the crowd: the picture hangs under a motion node, so it can be moved apart
 * from the root.
 */
import { GameNode, Prefab, Sprite } from '@engine';
import { box } from '@loader/kit';
import { FoodStreetNpc } from '../../Script/prefab/foodStreet/crowd/FoodStreetNpc';

export default new Prefab('foodStreetNpc', () => {
  const root = new GameNode();
  const motionNode = box(root, { name: 'motionNode' });
  root.addComponent(FoodStreetNpc, { motionNode, roleSprite: box(motionNode, { name: 'role' }).addComponent(Sprite) });
  return root;
});
