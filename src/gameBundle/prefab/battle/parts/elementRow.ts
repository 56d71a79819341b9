import { type GameNode, Prefab } from '@engine';
import {
  box,
  captionName,
  card,
  categoryChip,
  emptyPicture,
  gainBadge,
  listItem,
  newBadge,
  note,
  palette,
  picture,
  priceButton,
  selectionRing,
  starButton,
  unmadeMark,
  veil,
  xInRow,
} from '@loader/kit';
import { ElementItem } from '../../../Script/prefab/battle/drawer/ElementItem';
import { CARDS_IN_ROW, ElementScrollRow } from '../../../Script/prefab/battle/drawer/ElementScrollRow';
import { TapOrHold } from '../../../Script/prefab/battle/drawer/TapOrHold';

const ROW_WIDTH = 1032;
const CARD = { width: 195, height: 226 };
const CARD_PITCH = 209;

/** A row of the element grid. */
export const elementRow = new Prefab('elementRow', () => {
  const { root, content } = listItem('elementRow', ROW_WIDTH, CARD.height);
  const cards = Array.from({ length: CARDS_IN_ROW }, (_, index) =>
    elementCard(content, `item${index + 1}`, xInRow(index, CARDS_IN_ROW, CARD_PITCH)),
  );
  root.addComponent(ElementScrollRow, { cards });
  return root;
});

function elementCard(row: GameNode, name: string, x: number): ElementItem {
  const node = box(row, { name, x, ...CARD });
  const background = card(node, { name: 'ItemBackground', ...CARD });
  const highlight = selectionRing(node).node;
  const icon = emptyPicture(node, { name: 'ElementIcon' });
  const overIcon = veil(node, { color: '#DBCAEC' });
  const titleLabel = captionName(node, { name: 'TitleLabel', width: 178 });
  const buyButton = priceButton(node, { y: -74, height: 58 });
  buyButton.enabled = false;
  // The area to tap ends halfway to the cards above and beside.
  const favorite = starButton(node, { x: 60, y: 75 });
  favorite.node.getChildByName('Picture')!.setPosition(11, 12);
  favorite.clickProtectTime = 0;
  return node.addComponent(ElementItem, {
    background,
    highlight,
    icon,
    veil: overIcon,
    newBadge: newBadge(node, { x: -70, y: 96 }).node,
    favorite,
    categoryChip: categoryChip(node, 'ingredient', { x: -70 }),
    titleLabel,
    lockLabel: unmadeMark(node, 84),
    holdHint: note(node, { name: 'HoldHint', text: '长按看配方', y: -44, size: 26, color: palette.amber }).node,
    selectedMark: chosenMark(node),
    buyButton,
    gainLabel: gainBadge(node, { x: -27, y: 81 }),
    buyTouch: buyButton.node.addComponent(TapOrHold),
    touch: node.addComponent(TapOrHold),
  });
}

function chosenMark(node: GameNode): GameNode {
  const mark = box(node, { name: 'SelectedMark' });
  picture(mark, 'card-chosen', { width: CARD.width + 10, height: CARD.height + 10 });
  picture(mark, 'icon-tick', { x: 66, y: -12, width: 52, height: 52 });
  return mark;
}
