import { type GameNode, Prefab } from '@engine';
import {
  box,
  card,
  categoryChip,
  emptyPicture,
  gainBadge,
  label,
  listItem,
  newBadge,
  palette,
  picture,
  priceButton,
  selectionRing,
  starButton,
  title,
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
    elementCard(content, `item${index + 1}`, (index - (CARDS_IN_ROW - 1) / 2) * CARD_PITCH),
  );
  root.addComponent(ElementScrollRow, { cards });
  return root;
});

function elementCard(row: GameNode, name: string, x: number): ElementItem {
  const node = box(row, { name, x, ...CARD });
  const background = card(node, { name: 'ItemBackground', ...CARD });
  const highlight = selectionRing(node).node;
  const icon = emptyPicture(node, { name: 'ElementIcon' });
  // Turns the black shape of a locked element into lilac.
  const veil = picture(node, 'tile-fill', { name: 'Veil', width: 185, height: 216, color: '#DBCAEC', opacity: 128 });
  const titleLabel = title(node, { name: 'TitleLabel', size: 29, width: 172, height: 38 });
  const lockLabel = label(node, { name: 'LockLab', text: '未调制', y: -86, size: 24, color: palette.muted });
  const buyButton = priceButton(node, { y: -74 });
  buyButton.enabled = false;
  // The area to tap reaches out of the corner, so that little of the card is lost to it.
  const favorite = starButton(node, { x: 82, y: 96 });
  favorite.node.getChildByName('Picture')!.setPosition(-13, -12);
  return node.addComponent(ElementItem, {
    background,
    highlight,
    icon,
    veil: veil.node,
    newBadge: newBadge(node, { x: -64, y: 88 }).node,
    favorite,
    categoryChip: categoryChip(node, 'ingredient', { x: -70 }),
    titleLabel,
    lockLabel,
    buyButton,
    gainLabel: gainBadge(node, { x: -27, y: 81 }),
    touch: node.addComponent(TapOrHold),
  });
}
