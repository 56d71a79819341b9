import { type GameNode, Prefab } from '@engine';
import { LARGEST_RECIPE } from '@loader/config/recipeSize';
import { box, captionName, emptyPicture, listItem, palette, row, rowGround, tile, title } from '@loader/kit';
import { ElementRecipeItem } from '../../../Script/prefab/battle/drawer/ElementRecipeItem';

export const RECIPE_ROW_WIDTH = 892;
const CELL_WIDTH = 152;

/** A recipe in the detail dialog. */
export const elementRecipeItem = new Prefab('elementRecipeItem', () => {
  const { root, content } = listItem('elementRecipeItem', RECIPE_ROW_WIDTH, 220);
  rowGround(root);
  const cells = row(content, { name: 'itemNode', y: 3, spacing: 2 });
  const inputs: GameNode[] = [];
  const pluses: GameNode[] = [];
  for (let i = 0; i < LARGEST_RECIPE; i++) {
    if (i > 0) pluses.push(sign(cells, '+'));
    inputs.push(element(cells, `input${i + 1}`));
  }
  sign(cells, '=');
  root.addComponent(ElementRecipeItem, { inputs, pluses, result: element(cells, 'result') });
  return root;
});

function element(parent: GameNode, name: string): GameNode {
  const cell = box(parent, { name, width: CELL_WIDTH, height: 156 });
  const { node } = tile(cell, { name: 'tile', y: 36, width: 116, height: 116 });
  emptyPicture(node, { name: 'icon', width: 94, height: 94 });
  captionName(cell, { name: 'elementNameLabel', y: -62, size: 32, width: CELL_WIDTH + 14 });
  return cell;
}

function sign(parent: GameNode, text: string): GameNode {
  const node = box(parent, { name: 'label', width: 26, height: 156 });
  title(node, { text, y: 38, size: 44, color: palette.pink });
  return node;
}
