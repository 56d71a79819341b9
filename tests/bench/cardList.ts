import { Component, type GameNode, type Label, Prefab, type Sprite } from '@engine';
import type { ListItem, ListItemView } from '@game/Script/comScrollView/ListScrollItem';
import type { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import { virtualList } from '@game/Script/comScrollView/virtualList';
import type { BaseButton } from '@loader/component/BaseButton';
import {
  type CardTone,
  card,
  categoryChip,
  listItem,
  picture,
  priceButton,
  setCardTone,
  setPrice,
  starButton,
  title,
} from '@loader/kit';

export const rowCount = 480;
export const cardsInRow = 5;
const rowHeight = 239;
const tones: readonly CardTone[] = ['ingredient', 'seasoning', 'method', 'flavor', 'dish', 'locked'];

interface Card {
  ground: Sprite;
  name: Label;
  price: BaseButton;
}

class CardRow extends Component implements ListItemView<number> {
  cards: Card[] = [];

  initItem({ data = 0 }: ListItem<number>): void {
    for (const [i, { ground, name, price }] of this.cards.entries()) {
      const number = data * cardsInRow + i;
      setCardTone(ground, tones[number % tones.length]!);
      name.string = `饮品${number}`;
      setPrice(price, `${number}`, number % 3 === 0);
    }
  }
}

const cardRow = new Prefab('cardRow', () => {
  const { root, content } = listItem('cardRow', 1032, rowHeight);
  const row = root.addComponent(CardRow);
  for (let i = 0; i < cardsInRow; i++) {
    const ground = card(content, { name: `item${i + 1}`, x: (i - 2) * 209 });
    const { node } = ground;
    picture(node, 'icon-recipe-card', { y: 24, width: 126, height: 126 });
    categoryChip(node, 'dish', { x: -70 });
    starButton(node, { x: 70, y: 84 });
    const name = title(node, { name: 'TitleLabel', y: -40, width: 170, height: 36, size: 28 });
    row.cards.push({ ground, name, price: priceButton(node, { y: -74 }) });
  }
  return root;
});

/** A list as long as the drawer, and a way to move it by almost a whole row with each call, to and fro. */
export function cardList(parent: GameNode): { list: ListScrollView; fling: () => void } {
  const list = virtualList(parent, { name: 'list', width: 1080, height: 957, sides: 24, spacing: 0, row: cardRow });
  list.switchFrameLoad(false);
  list.init({ getListData: () => Array.from({ length: rowCount }, (_, i) => i) });
  let offset = 0;
  let step = rowHeight * 0.9;
  const fling = () => {
    offset += step;
    if (offset <= 0 || offset >= list.getMaxScrollOffY()) step = -step;
    list.scrollToPos({ x: 0, y: offset }, 0);
  };
  return { list, fling };
}
