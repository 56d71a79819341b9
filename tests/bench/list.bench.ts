import { Component, type Label, Prefab, type Sprite } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import type { ListItem, ListItemView } from '@game/Script/comScrollView/ListScrollItem';
import type { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import { virtualList } from '@game/Script/comScrollView/virtualList';
import type { BaseButton } from '@loader/component/BaseButton';
import {
  type CardTone,
  card,
  categoryChip,
  emptyPicture,
  listItem,
  loadKitPictures,
  priceButton,
  setCardTone,
  setPrice,
  starButton,
  title,
} from '@loader/kit';
import type { Benchmark } from './Benchmark';

const rowCount = 480;
const cardsInRow = 5;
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
    emptyPicture(node, { name: 'icon', y: 24, width: 126, height: 126 });
    categoryChip(node, 'dish', { x: -70 });
    starButton(node, { x: 70, y: 84 });
    const name = title(node, { name: 'TitleLabel', y: -40, width: 170, height: 36, size: 28 });
    row.cards.push({ ground, name, price: priceButton(node, { y: -74 }) });
  }
  return root;
});

let game: HeadlessGame;
let list: ListScrollView;
let offset = 0;
let step = rowHeight * 0.9;

/** Each run is one frame in which almost a whole row comes into view. */
const flungList: Benchmark = {
  name: `frame of a list of ${rowCount} rows with ${cardsInRow} cards, flung end to end`,
  unit: 'ms',
  runs: 1000,
  limit: 4,
  async setup() {
    game = startHeadless({ frame: { width: 1080, height: 2400 } });
    await loadKitPictures();
    list = virtualList(game.scene, { name: 'list', width: 1080, height: 957, sides: 24, spacing: 0, row: cardRow });
    list.switchFrameLoad(false);
    list.init({ getListData: () => Array.from({ length: rowCount }, (_, i) => i) });
    game.step();
    return () => game.dispose();
  },
  run() {
    offset += step;
    if (offset <= 0 || offset >= list.getMaxScrollOffY()) step = -step;
    list.scrollToPos({ x: 0, y: offset }, 0);
    game.step();
  },
};

export default flungList;
