import { type GameNode, Graphics, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, captionName, card, emptyPicture, listItem, note, palette, selectionRing } from '@loader/kit';
import { TapOnly } from '../../../Script/prefab/collection/TapOnly';
import {
  DRINKS_IN_ROW,
  FoodStreetBanquetItem,
  PartyDrinkCell,
} from '../../../Script/prefab/foodStreet/party/FoodStreetBanquetItem';

const CELL = { width: 168, height: 184 };
const PITCH = 179;
const ROW_WIDTH = 912;

export const partyDrinkRow = new Prefab('foodStreetBanquetItem', () => {
  const { root, content } = listItem('foodStreetBanquetItem', ROW_WIDTH, CELL.height);
  const cells = Array.from({ length: DRINKS_IN_ROW }, (_, index) => drinkCell(content, index));
  root.addComponent(FoodStreetBanquetItem, { cells });
  return root;
});

function drinkCell(row: GameNode, index: number): PartyDrinkCell {
  const x = (index - (DRINKS_IN_ROW - 1) / 2) * PITCH;
  const { node } = card(row, { name: `item${index + 1}`, x, tone: 'dish', ...CELL });
  node.addComponent(TapOnly);
  const iconNode = emptyPicture(node, { name: 'icon', y: 31, width: 108, height: 108 }).node;
  const nameLabel = captionName(node, { name: 'nameLabel', y: -53, size: 30, width: 156 });
  const markNode = selectionRing(node, 'markNode').node;
  const word = box(markNode, { name: 'Plate', x: -46, y: 74 });
  word
    .addComponent(Graphics, { fillColor: palette.green, strokeColor: palette.white, lineWidth: 3 })
    .roundRect(-38, -19, 76, 38, 19)
    .fill()
    .stroke();
  note(word, { text: '已选', size: 26, color: palette.white });
  return node.addComponent(PartyDrinkCell, { iconNode, nameLabel, markNode, button: node.addComponent(BaseButton) });
}
