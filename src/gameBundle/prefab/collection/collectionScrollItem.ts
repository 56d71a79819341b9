/*
 * Builds one row of the dish list with a fixed number of cells. Each cell gathers its picture,
 * veil, labels and button into a component, and the row's component receives the cells from first
 * to last.
 */
import { type GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  captionName,
  card,
  categoryChip,
  emptyPicture,
  listItem,
  TapOnly,
  unmadeMark,
  veil,
  xInRow,
} from '@loader/kit';
import { CollectionScrollItem, DISHES_IN_ROW } from '../../Script/prefab/collection/CollectionScrollItem';
import { DishCell } from '../../Script/prefab/collection/DishCell';

const ROW_WIDTH = 960;
const CELL = { width: 182, height: 226 };
/**
 * Leaves a gap of 11 between cells. Five of them take 4 × 193 + 182 = 954 of the row's 960, so a
 * larger DISHES_IN_ROW needs narrower cells.
 */
const CELL_PITCH = 193;

export default new Prefab('collectionScrollItem', () => {
  const { root, content } = listItem('collectionScrollItem', ROW_WIDTH, CELL.height);
  const cells = Array.from({ length: DISHES_IN_ROW }, (_, index) =>
    dishCell(content, `item${index + 1}`, xInRow(index, DISHES_IN_ROW, CELL_PITCH)),
  );
  root.addComponent(CollectionScrollItem, { cells });
  return root;
});

function dishCell(row: GameNode, name: string, x: number): DishCell {
  const background = card(row, { name, x, ...CELL });
  const { node } = background;
  const icon = emptyPicture(node, { name: 'icon', y: 32, width: 116, height: 116 });
  const cell = {
    background,
    icon,
    veil: veil(node),
    nameLabel: captionName(node, { name: 'tagLab', y: -70, width: 168 }),
    lockLabel: unmadeMark(node, 86),
    button: node.addComponent(BaseButton),
  };
  categoryChip(node, 'dish', { name: 'tagNode', x: -64, y: -10 });
  node.addComponent(TapOnly);
  return node.addComponent(DishCell, cell);
}
