/*
 * Builds the dialog that lists the bonuses for shops run together: a summary with a progress bar
 * on top, and below it a scrolling list with one card for each entry of STREET_COMBO_SPECS. The
 * height of the list comes from the tall panel, so the distance between cards is worked out from
 * it before any card is placed. The same pitch then sets the content's height and each card's size
 * and position, which keeps the three in step. The cards are handed to the dialog in the order of
 * the specs.
 */
import { type GameNode, Prefab } from '@engine';
import {
  box,
  label,
  listRow,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  richText,
  scrollArea,
  title,
} from '@loader/kit';
import { STREET_COMBO_MAX_BONUS_PERCENT, STREET_COMBO_SPECS } from '@loader/service/street/week/streetCombos';
import { ComboCard } from '../../Script/prefab/foodStreet/week/ComboCard';
import { FoodStreetComboView } from '../../Script/prefab/foodStreet/week/FoodStreetComboView';
import { tallPanel } from './parts/tallPanel';

const WIDTH = 912;
const CARD_WIDTH = WIDTH - 28;
const CARD_GAP = 12;
/**
 * The smallest distance from one card to the next, gap included: a card is then 244 high.
 */
const LEAST_PITCH = 256;
/** The list's edge cuts at least this share off a card, or lets as much be seen: that tells of more below. */
const LEAST_CUT = 0.25;
const LIST_PADDING = 14;

export default new Prefab('foodStreetComboView', () => {
  const { size, fromTop, stretched } = tallPanel();
  const { root, dialog, panel } = panelDialog(FoodStreetComboView, {
    name: 'foodStreetComboView',
    ...size,
    title: '饮品街 · 跨店联名羁绊',
    titleWidth: 600,
    blankHint: '点击空白处关闭',
  });
  const summary = picture(panel, 'inner-card', {
    name: 'summary',
    y: fromTop(212),
    width: WIDTH,
    height: 288,
    color: palette.card,
  }).node;
  dialog.summaryLabel = title(summary, { name: 'summaryLabel', y: 96, size: 40, width: WIDTH - 48, height: 54 });
  // The cap is read from the constant of the rules, so the sentence follows a change there.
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

  const list = { ...stretched(372, 1596), width: WIDTH };
  picture(panel, 'section', { name: 'listGround', ...list });
  dialog.scrollView = scrollArea(panel, { name: 'comboList', ...list });
  const { content } = dialog.scrollView;
  // The first card starts below the padding, so only the rest of the height counts for how many
  // cards show.
  const pitch = pitchIn(list.height - LIST_PADDING);
  // The last pitch includes a gap of 12, which serves as the margin at the lower end.
  content.height = LIST_PADDING + STREET_COMBO_SPECS.length * pitch;
  dialog.cards = STREET_COMBO_SPECS.map((_, index) => comboCard(content, index, pitch));
  return root;
});

/**
 * Picks a pitch at which the list's lower edge cuts visibly through a card. The height must hold
 * about one card or more, or `whole` becomes 0 and the divisor negative.
 */
function pitchIn(height: number): number {
  const cards = height / LEAST_PITCH;
  const whole = Math.round(cards);
  // Height 1280 holds exactly 5 cards of 256, so the cut would be invisible; 1280 / 4.75 = 269.5
  // becomes 270, and about 4.74 cards show. Height 1180 holds 4.61 and keeps 256. Halving before
  // rounding makes the result even, so half a card's height stays a whole number.
  return Math.abs(cards - whole) < LEAST_CUT ? 2 * Math.round(height / (whole - LEAST_CUT) / 2) : LEAST_PITCH;
}

function comboCard(list: GameNode, index: number, pitch: number): ComboCard {
  const height = pitch - CARD_GAP;
  const y = -LIST_PADDING - height / 2 - index * pitch;
  const { node } = listRow(list, { name: `combo${index + 1}`, y, width: CARD_WIDTH, height });
  // The texts run from x -132 to 424, the same right edge as the badge. The badge stays below the
  // tagline, so the two do not meet.
  const besideHouses = { x: -132, align: 'left', width: 556 } as const;
  const badge = picture(node, 'note-amber', { name: 'badgePlate', x: 346, y: -58, width: 156, height: 88 });
  return node.addComponent(ComboCard, {
    houseNode: box(node, { name: 'houses', x: -286, y: 46 }),
    nameLabel: nameLabel(node, { name: 'name', ...besideHouses, y: 72, height: 46 }),
    taglineLabel: label(node, { name: 'tagline', ...besideHouses, y: 22, size: 30, height: 42, color: palette.muted }),
    shopsLabel: richText(node, {
      name: 'shops',
      x: 24 - CARD_WIDTH / 2,
      y: -66,
      align: 'left',
      size: 28,
      lineHeight: 36,
    }),
    badge,
    badgeLabel: note(badge.node, { name: 'badge', size: 28, lineHeight: 35, width: 140, height: 76 }),
  });
}
