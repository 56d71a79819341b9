import type { GameNode } from '@engine';
import { box, palette, picture } from '@loader/kit';
import type { Journal } from './Journal';
import { JournalColumn } from './JournalColumn';

const CARD_WIDTH = 808;
const CARD_PADDING = 16;
const CARD_GAP = 16;
const HALF_CARD_WIDTH = (CARD_WIDTH - CARD_GAP) / 2;

type Fill = (card: JournalColumn) => void;

/**
 * One draw of a tab: cards, each as high as what is written on it.
 *
 *     page.card('Console', (card) => {
 *       card.heading('当前营业增益与氛围控制台', 'lilac');
 *       card.buttons([{ name: 'PeriodBtn', text: '时段:黄昏', onTap: cycle }]);
 *     });
 */
export class JournalPage extends JournalColumn {
  constructor(host: GameNode, journal: Journal) {
    super(box(host, { name: 'JournalPage' }), journal, CARD_WIDTH, CARD_GAP);
    this.take(0);
  }

  card(name: string, fill: Fill): GameNode {
    const card = this.fillCard(name, 0, CARD_WIDTH, fill);
    this.take(card.height);
    return card;
  }

  /** Two cards side by side, both as high as the higher one. */
  cardPair(cards: readonly [name: string, fill: Fill][]): GameNode[] {
    const x = (HALF_CARD_WIDTH + CARD_GAP) / 2;
    const nodes = cards.map(([name, fill], index) => this.fillCard(name, index === 0 ? -x : x, HALF_CARD_WIDTH, fill));
    const height = Math.max(...nodes.map((node) => node.height));
    for (const node of nodes) node.height = height;
    this.take(height);
    return nodes;
  }

  private fillCard(name: string, x: number, width: number, fill: Fill): GameNode {
    const { node } = picture(this.node, 'inner-card', {
      name,
      x,
      y: -this.depth,
      anchorY: 1,
      width,
      color: palette.card,
    });
    const card = new JournalColumn(node, this.journal, width - 2 * CARD_PADDING);
    card.depth = CARD_PADDING;
    fill(card);
    node.height = card.depth + CARD_PADDING / 2;
    return node;
  }
}
