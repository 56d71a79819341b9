/*
 * Builds the board of the day's activities: stamps on a slate, a progress bar, chest buttons for
 * the reward tiers, a bonus button and one row for each activity. Counts, tiers and texts come
 * from the specs, so the board follows them without changes here, as long as the fixed card has
 * room. The dialog receives the stamps, chests and rows in spec order.
 */
import { type GameNode, Prefab } from '@engine';
import {
  bundlePicture,
  button,
  drawings,
  listRow,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  stampRow,
  title,
  USUAL_PANEL_HEIGHT,
  xInRow,
} from '@loader/kit';
import {
  type BusinessActivitySpec,
  type ChestTierSpec,
  TODAY_BOARD_FULL_AD_BONUS_COINS,
  TODAY_BUSINESS_ACTIVITIES,
  TODAY_BUSINESS_CHEST_TIERS,
} from '@loader/service/daily/todayBusinessSpecs';
import { ActivityRow } from '../../Script/prefab/battle/daily/ActivityRow';
import { TodayBusinessBoardDialog } from '../../Script/prefab/battle/daily/TodayBusinessBoardDialog';

const CARD = { y: -102, width: 840, height: 1356 };
const TIER = { y: 458, width: 258, height: 92, pitch: 272 };
/**
 * Rows leave a gap of 9. The seventh stands at 226 - 6 × 135 = -584 and ends at -647, inside the
 * card's lower edge at -678; an eighth would run past it.
 */
const ROW = { firstY: 226, width: 808, height: 126, pitch: 135 };
/**
 * The text spans -276 to 214, and the button at the row's end begins at 306 - 78 = 228.
 */
const ROW_TEXT = { x: -276, width: 490, align: 'left' } as const;
const ROW_END_X = 306;

export default new Prefab('todayBusinessBoardDialog', () => {
  const { root, dialog, panel, titleLabel } = panelDialog(TodayBusinessBoardDialog, {
    name: 'todayBusinessBoardDialog',
    title: '今日营业看板',
    titleWidth: 540,
    width: 920,
    height: USUAL_PANEL_HEIGHT,
    blankClose: true,
  });
  dialog.headerTextLabel = titleLabel!;
  const banner = { name: 'Banner', y: 674, width: 840, height: 172 };
  const { node: slate } = bundlePicture(panel, { ...banner, ...drawings.bar('banner_board') });
  dialog.stamps = stampRow(slate, { count: TODAY_BUSINESS_ACTIVITIES.length, size: 68, y: -18 });

  const { node: card } = picture(panel, 'inner-card', { name: 'BoardCard', ...CARD, color: palette.card });
  // Joins the required counts for the hint, so the text cannot differ from the tiers that get a
  // button.
  const tiers = TODAY_BUSINESS_CHEST_TIERS.map(({ requiredCount }) => requiredCount).join(' / ');
  const bonus = `满 ${TODAY_BUSINESS_ACTIVITIES.length} 项可看广告加领 +${TODAY_BOARD_FULL_AD_BONUS_COINS} 金币`;
  note(card, {
    name: 'SubHint',
    text: `完成日常营业项目解锁 ${tiers} 档奖励\n（${bonus}）`,
    y: 624,
    size: 30,
    width: 790,
    height: 76,
  });
  dialog.progressBar = progressBar(card, { name: 'TodayBoardCapsuleBar', y: 562, width: 780, height: 28 });
  // Inside the callback, tiers is the array of specs and hides the joined string of the same name
  // above; the length needed here is the number of tiers.
  dialog.tierButtons = TODAY_BUSINESS_CHEST_TIERS.map((tier, index, tiers) =>
    chest(card, tier, xInRow(index, tiers.length, TIER.pitch)),
  );
  dialog.bonusButton = button(card, {
    name: 'BoardFullAdBtn',
    text: '',
    look: 'rewarded',
    y: 352,
    width: 720,
    height: 88,
    size: 34,
  });
  dialog.rows = TODAY_BUSINESS_ACTIVITIES.map((spec, index) => activityRow(card, spec, ROW.firstY - index * ROW.pitch));
  return root;
});

/** What is in it peeps over the button's upper edge. */
function chest(card: GameNode, { tierId, label, coins }: ChestTierSpec, x: number) {
  const { y, width, height } = TIER;
  const chest = button(card, { name: `Tier_${tierId}`, text: label, x, y, width, height, size: 34 });
  // The centre is at 46 + 4 = 50, so 32 of the icon's 56 stand above the button. A tier without
  // coins shows the recipe card instead.
  picture(chest.node, coins > 0 ? 'icon-coin' : 'icon-recipe-card', { y: height / 2 + 4, width: 56, height: 56 });
  return chest;
}

function activityRow(card: GameNode, { id, desc }: BusinessActivitySpec, y: number): ActivityRow {
  const { node } = listRow(card, { name: `ActRow_${id}`, y, width: ROW.width, height: ROW.height });
  // The id also selects the drawing, so a new activity needs a picture under its own id.
  bundlePicture(node, { name: 'Icon', ...drawings.daily(id), x: -338, y: 2, width: 92, height: 92 });
  note(node, { name: 'ActDesc', text: desc, ...ROW_TEXT, y: -22, size: 30, height: 40 });
  return node.addComponent(ActivityRow, {
    titleLabel: title(node, { name: 'ActTitle', ...ROW_TEXT, y: 25, height: 48, size: 36 }),
    doneMark: title(node, { name: 'Done', text: '✓ 已完成', x: ROW_END_X, y: 2, size: 34, color: palette.green }).node,
    goButton: button(node, {
      name: 'GoBtn',
      text: '前往',
      look: 'highlight',
      x: ROW_END_X,
      y: 3,
      width: 156,
      height: 84,
      size: 36,
    }),
  });
}
