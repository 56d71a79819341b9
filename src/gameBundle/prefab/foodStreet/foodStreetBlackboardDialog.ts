/*
 * Builds the dialog of the street's daily blackboard: a search field above a framed board in which
 * three cards scroll. The prefab function lays out the frame and hangs the cards at fixed depths,
 * and a helper then fills each card. Labels and buttons are stored on `dialog` as they are made,
 * so its script gets them without searching the tree. The trend rows come back as an array
 * instead, and the drink button goes as a template to a BlackboardPicker that sits on the last
 * card.
 */
import { type GameNode, Prefab, type ScrollView } from '@engine';
import {
  box,
  bundlePicture,
  button,
  buttonLabel,
  drawings,
  emptyPicture,
  inputField,
  label,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  scrollArea,
  TapOnly,
  title,
} from '@loader/kit';
import { BlackboardPicker } from '../../Script/prefab/foodStreet/blackboard/BlackboardPicker';
import { TREND_COUNT } from '../../Script/prefab/foodStreet/blackboard/blackboardTexts';
import { FoodStreetBlackboardDialog } from '../../Script/prefab/foodStreet/blackboard/FoodStreetBlackboardDialog';
import { TrendRow } from '../../Script/prefab/foodStreet/blackboard/TrendRow';
import { tallPanel } from './parts/tallPanel';

const BOARD_WIDTH = 936;
/** The wooden frame, behind which the cards scroll away. */
const FRAME = 18;
const CARD_WIDTH = 876;
const TEXT_WIDTH = CARD_WIDTH - 40;
const TREND_WIDTH = CARD_WIDTH - 60;
/**
 * From the middle of one trend row to the next. The tile is 8 less, which leaves that much space
 * between rows.
 */
const TREND_PITCH = 120;

export default new Prefab('foodStreetBlackboardDialog', () => {
  const { size, fromTop, stretched } = tallPanel();
  const { root, dialog, panel, titleLabel } = panelDialog(FoodStreetBlackboardDialog, {
    name: 'foodStreetBlackboardDialog',
    ...size,
    title: '今日主推黑板',
    titleWidth: 600,
    blankClose: true,
  });
  dialog.headerTextLabel = titleLabel!;
  const searchY = fromTop(120);
  dialog.searchEditBox = inputField(panel, {
    name: 'searchEditBox',
    y: searchY,
    width: BOARD_WIDTH,
    height: 80,
    icon: 'search',
    buttonRoom: 146,
    placeholder: '搜索饮品名称，快速找到想推荐的那一杯',
  });
  // The button spans x 330 to 458, inside the field's right end at 468. The field's `buttonRoom`
  // of 146 covers those last 138 units, so a change of place or width here has to be matched
  // there.
  const clearPlace = { x: 394, y: searchY, width: 128, height: 62 };
  dialog.clearSearchBtn = button(panel, { name: 'clearSearchBtn', text: '清空', ...clearPlace });

  const place = { ...stretched(180, 1604), width: BOARD_WIDTH };
  const board = bundlePicture(panel, { name: 'blackboard', ...drawings.street('blackboard'), ...place }).node;
  // The frame is taken off on both sides: 936 - 36 = 900 wide, so a card of 876 keeps 12 free to
  // its left and right.
  const inner = { width: board.width - 2 * FRAME, height: board.height - 2 * FRAME };
  const page = scrollArea(board, { name: 'contentScrollView', ...inner });
  // The depths follow from the heights: the first card ends at 14 + 260 = 274 and the second at
  // 292 + 462 = 754, each with 18 before the next. A card that changes height moves the ones below
  // it.
  summaryCard(hangCard(page, 'summaryCard', 14, 260), dialog);
  dialog.trendRows = trendsCard(hangCard(page, 'trendsCard', 292, 462));
  // Hung last and with height 0, so nothing below it depends on its size. Its contents are placed
  // from the upper edge and need no height either.
  pickerCard(hangCard(page, 'pickerCard', 772, 0), page, dialog);
  return root;
});

/** Its origin is the middle of its upper edge. */
function hangCard(page: ScrollView, name: string, top: number, height: number): GameNode {
  // With the anchor at the upper edge, a later change of height moves only the lower edge. That is
  // also why the contents of the cards have negative y values.
  const place = { y: -top, anchorY: 1, width: CARD_WIDTH, height };
  return picture(page.content, 'inner-card', { name, ...place, color: palette.card }).node;
}

function summaryCard(card: GameNode, dialog: FoodStreetBlackboardDialog): void {
  dialog.starsLabel = title(card, { name: 'starsLabel', y: -48, size: 36, width: TEXT_WIDTH, height: 50 });
  dialog.featuredLabel = note(card, { name: 'featuredLabel', y: -102, width: TEXT_WIDTH + 16, height: 40 });
  // Shared by both buttons so that they stay level. They span -416 to -92 and -76 to 416, which
  // leaves 16 between them.
  const action = { y: -184, height: 96, size: 36 };
  dialog.autoPickButton = button(card, {
    name: 'autoPickButton',
    text: '一键智能选品',
    look: 'highlight',
    x: -254,
    width: 324,
    ...action,
  });
  dialog.hotSaleButton = button(card, {
    name: 'hotSaleButton',
    text: '',
    look: 'rewarded',
    x: 170,
    width: 492,
    ...action,
  });
}

function trendsCard(card: GameNode): TrendRow[] {
  const heading = '今日街区市场风向（每命中 1 条不同趋势 +1 星）';
  title(card, { text: heading, y: -44, size: 36, width: TEXT_WIDTH, height: 50, color: '#EB568A' });
  return Array.from({ length: TREND_COUNT }, (_, index) => {
    // The middles lie at -136, -256, -376 and so on. A third row ends at 376 + 56 = 432, within
    // the card's 462; a larger TREND_COUNT needs a higher card and a lower picker card.
    const row = box(card, { name: `trend${index + 1}`, y: -136 - index * TREND_PITCH });
    picture(row, 'tile', { name: 'ground', width: CARD_WIDTH - 24, height: TREND_PITCH - 8 });
    // The left edge of the texts, -408. Description (470) and hit note (330) share a line from
    // opposite ends and together take 800 of the 816, so neither can grow much.
    const left = { x: -TREND_WIDTH / 2, align: 'left' } as const;
    return row.addComponent(TrendRow, {
      nameLabel: nameLabel(row, { name: 'name', ...left, y: 21, size: 32, width: TREND_WIDTH, height: 44 }),
      descLabel: label(row, { name: 'desc', ...left, y: -23, size: 27, width: 470, height: 40, color: palette.muted }),
      hitLabel: note(row, { name: 'hit', x: TREND_WIDTH / 2, y: -23, align: 'right', width: 330, height: 40 }),
    });
  });
}

function pickerCard(card: GameNode, scroll: ScrollView, dialog: FoodStreetBlackboardDialog): void {
  dialog.pickerTitleLabel = title(card, { name: 'pickerTitle', y: -46, size: 36, width: TEXT_WIDTH, height: 50 });
  dialog.notFoundLabel = label(card, {
    name: 'notFound',
    y: -134,
    width: TEXT_WIDTH,
    height: 92,
    color: palette.muted,
  });

  // Inactive, because it is only the pattern handed to the picker below and should not be seen
  // itself.
  const drink = button(card, { name: 'drinkTemplate', text: '', width: 272, height: 92, size: 30, active: false });
  emptyPicture(drink.node, { name: 'icon', x: -92, y: 5, width: 62, height: 62 });
  // A drink's name is set in bold body letters, on two lines when it is long.
  const caption = Object.assign(buttonLabel(drink), { font: 'body', bold: true, lineHeight: 32, wrap: false });
  // The icon ends at x -61 and the caption starts at -60 and ends at 124, inside the button's half
  // width of 136. Two lines of 32 fit the height of 70.
  Object.assign(caption.node, { x: 32, width: 184, height: 70 });
  drink.node.addComponent(TapOnly);
  dialog.picker = card.addComponent(BlackboardPicker, { scroll, buttonTemplate: drink.node });
}
