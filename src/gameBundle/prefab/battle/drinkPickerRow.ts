import { type GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  captionName,
  emptyPicture,
  listItem,
  note,
  picture,
  selectionRing,
  TapOnly,
  tile,
  xInRow,
} from '@loader/kit';
import { DRINK_PICKER_COLS, DrinkPickerRow, DrinkTile } from '../../Script/prefab/battle/guest/DrinkPickerRow';

export const PICKER_WIDTH = 840;
const TILE = { width: 198, height: 206 };
const TILE_PITCH = 206;

export default new Prefab('drinkPickerRow', () => {
  const { root, content } = listItem('drinkPickerRow', PICKER_WIDTH, TILE.height);
  const tiles = Array.from({ length: DRINK_PICKER_COLS }, (_, index) =>
    drinkTile(content, `Tile${index}`, xInRow(index, DRINK_PICKER_COLS, TILE_PITCH)),
  );
  root.addComponent(DrinkPickerRow, { tiles });
  return root;
});

function drinkTile(row: GameNode, name: string, x: number): DrinkTile {
  const background = tile(row, { name, x, ...TILE });
  const { node } = background;
  const selectedMark = box(node, { name: 'Selected', ...TILE, active: false });
  selectionRing(selectedMark).node.active = true;
  picture(selectedMark, 'icon-tick', { x: 70, y: 74, width: 40, height: 40 });
  const parts = {
    background,
    selectedMark,
    icon: emptyPicture(node, { name: 'Icon', y: 51, width: 88, height: 88 }).node,
    nameLabel: captionName(node, { name: 'Name', y: -28, size: 30, width: TILE.width - 6 }),
    tagLabel: note(node, { name: 'Tag', y: -80, size: 30, width: TILE.width - 14, height: 32 }),
    button: node.addComponent(BaseButton),
  };
  node.addComponent(TapOnly);
  return node.addComponent(DrinkTile, parts);
}
