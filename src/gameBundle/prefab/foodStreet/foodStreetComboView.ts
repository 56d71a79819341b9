import { type GameNode, Prefab } from '@engine';
import {
  belowTopOf,
  label,
  listRow,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  scrollArea,
  title,
} from '@loader/kit';
import { STREET_COMBO_MAX_BONUS_PERCENT, STREET_COMBO_SPECS } from '@loader/service/street/week/streetCombos';
import { ComboCard } from '../../Script/prefab/foodStreet/week/ComboCard';
import { FoodStreetComboView } from '../../Script/prefab/foodStreet/week/FoodStreetComboView';

const HEIGHT = 1560;
const WIDTH = 912;
const CARD = { width: WIDTH - 28, height: 200 };
/** The list's edge cuts through a card, which tells that there are more below. */
const CARD_PITCH = 210;
const LIST_PADDING = 14;

const fromTop = belowTopOf(HEIGHT);

const SUMMARY = { y: fromTop(212), width: WIDTH, height: 288 };
const LIST = { y: fromTop(944), width: WIDTH, height: 1144 };

export default new Prefab('foodStreetComboView', () => {
  const { root, dialog, panel } = panelDialog(FoodStreetComboView, {
    name: 'foodStreetComboView',
    width: 1000,
    height: HEIGHT,
    title: '饮品街 · 跨店联名羁绊',
    titleWidth: 600,
    blankHint: '点击空白处关闭',
  });
  const summary = picture(panel, 'inner-card', { name: 'summary', ...SUMMARY, color: palette.card }).node;
  dialog.summaryLabel = title(summary, { name: 'summaryLabel', y: 96, size: 40, width: WIDTH - 48, height: 54 });
  label(summary, {
    text: `只要同时开张并升到指定星级的联动店铺，\n全街每小时挂机口碑立即永久叠加加成（最高封顶 +${STREET_COMBO_MAX_BONUS_PERCENT}%）`,
    y: 22,
    size: 28,
    width: WIDTH - 48,
    height: 84,
    color: palette.muted,
  });
  dialog.bonusBar = progressBar(summary, { name: 'bonusBar', y: -50, width: 756, height: 36, color: 'green' });
  dialog.bonusLabel = note(summary, { name: 'bonusLabel', y: -100, size: 30, color: palette.ink });

  picture(panel, 'section', { name: 'listGround', ...LIST });
  dialog.scrollView = scrollArea(panel, { name: 'comboList', ...LIST });
  const { content } = dialog.scrollView;
  content.height = LIST_PADDING + STREET_COMBO_SPECS.length * CARD_PITCH;
  dialog.cards = STREET_COMBO_SPECS.map((_, index) => comboCard(content, index));
  return root;
});

function comboCard(list: GameNode, index: number): ComboCard {
  const y = -LIST_PADDING - CARD.height / 2 - index * CARD_PITCH;
  const { node } = listRow(list, { name: `combo${index + 1}`, y, ...CARD });
  const left = { x: 28 - CARD.width / 2, align: 'left', width: 672 } as const;
  const badge = picture(node, 'note-amber', { name: 'badgePlate', x: 346, y: 2, width: 156, height: 104 });
  return node.addComponent(ComboCard, {
    nameLabel: nameLabel(node, { name: 'name', ...left, y: 64, height: 46 }),
    taglineLabel: label(node, { name: 'tagline', ...left, y: 19, size: 30, height: 42, color: palette.muted }),
    shopsLabel: nameLabel(node, { name: 'shops', ...left, y: -42, size: 28, lineHeight: 36, height: 76 }),
    badge,
    badgeLabel: note(badge.node, { name: 'badge', size: 29, lineHeight: 38, width: 140, height: 84 }),
  });
}
