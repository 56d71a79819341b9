import { type GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { captionName, card, emptyPicture, listItem, TapOnly } from '@loader/kit';
import {
  DRINKS_IN_ROW,
  FoodStreetBanquetItem,
  PartyDrinkCell,
} from '../../../Script/prefab/foodStreet/party/FoodStreetBanquetItem';
import { chosenMark } from './chosenMark';

const CELL = { width: 168, height: 190 };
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
  const iconNode = emptyPicture(node, { name: 'icon', y: 36, width: 104, height: 104 }).node;
  const nameLabel = captionName(node, { name: 'nameLabel', y: -52, size: 30, width: 152 });
  const markNode = chosenMark(node, '已选');
  return node.addComponent(PartyDrinkCell, { iconNode, nameLabel, markNode, button: node.addComponent(BaseButton) });
}
