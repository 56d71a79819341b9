/*
 * Builds the sign of one shop: a board with the name and a red point on its upper right corner.
 * The board's sprite gets no picture here.
 */
import { GameNode, Prefab, Sprite } from '@engine';
import { box, redDot, title } from '@loader/kit';
import { FoodStreetSignboard } from '../../Script/prefab/foodStreet/scene/FoodStreetSignboard';

export default new Prefab('foodStreetSignboard', () => {
  const root = new GameNode();
  const board = box(root, { name: 'board', width: 216, height: 62 });
  root.addComponent(FoodStreetSignboard, {
    boardSprite: board.addComponent(Sprite),
    titleLabel: title(board, { name: 'title', y: 1, size: 38, width: 180, height: 52 }),
    redPointNode: redDot(board, { x: 102, y: 26 }).node,
  });
  return root;
});
