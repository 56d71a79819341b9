import { type GameNode, Prefab } from '@engine';
import { emptyPicture, label, listItem, listRow, note, palette, row, title } from '@loader/kit';
import {
  CARDS_PER_ROW,
  CulinaryEffectRow,
  type EffectCardNodes,
} from '../../Script/prefab/encounter/CulinaryEffectRow';

export const ROW_WIDTH = 840;
export const ROW_HEIGHT = 392;
const CARD_WIDTH = 270;
const CARD_GAP = (ROW_WIDTH - CARDS_PER_ROW * CARD_WIDTH) / (CARDS_PER_ROW - 1);

export default new Prefab('culinaryEffectRow', () => {
  const { root, content } = listItem('culinaryEffectRow', ROW_WIDTH, ROW_HEIGHT);
  // Fewer cards than a row holds stand in its middle.
  const shelf = row(content, { name: 'cards', height: ROW_HEIGHT, spacing: CARD_GAP });
  const cards = Array.from({ length: CARDS_PER_ROW }, (_, index) => effectCard(shelf, index));
  root.addComponent(CulinaryEffectRow, { cards });
  return root;
});

function effectCard(parent: GameNode, index: number): EffectCardNodes {
  const place = { width: CARD_WIDTH, height: ROW_HEIGHT };
  const { node } = listRow(parent, { name: `card${index + 1}`, ...place });
  return {
    node,
    icon: emptyPicture(node, { name: 'icon', y: 120, width: 120, height: 120 }),
    titleLabel: title(node, { name: 'titleLabel', y: 32, size: 36, width: 240, height: 48 }),
    descLabel: label(node, { name: 'descLabel', y: -56, size: 28, lineHeight: 38, width: 254, height: 118 }),
    countLabel: note(node, { name: 'countLabel', y: -148, size: 30, color: palette.green }),
  };
}
