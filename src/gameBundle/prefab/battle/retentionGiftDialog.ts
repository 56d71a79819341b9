/*
 * Builds a gift dialog with two alternative pages under one banner: an opening page with a normal
 * and a double claim button, and a legacy page with a running total and a single confirm button.
 * Both lie in the same place and start hidden, so the dialog has to turn one on. Each page is
 * returned as a plain object with its node, day cards and buttons, and both make their cards
 * through the same helpers.
 */
import { type GameNode, Prefab } from '@engine';
import { box, bundlePicture, button, drawings, listRow, note, palette, panelDialog, picture, title } from '@loader/kit';
import { OPENING_GIFT_DAY_SPECS } from '@loader/service/daily/openingGifts';
import { GIFT_DAYS } from '@loader/service/daily/retentionState';
import { GiftDayCard } from '../../Script/prefab/battle/daily/GiftDayCard';
import { RetentionGiftDialog } from '../../Script/prefab/battle/daily/RetentionGiftDialog';

const PAGE = { y: -146, width: 840, height: 988 };
const PAGE_TINT = '#FFE9F1';
const TEXT_WIDTH = 800;
/** Six days stand in two columns, the last one below them over the whole width. */
const DAY = { width: 394, height: 128, x: 203, pitch: 140 };
/**
 * The width equals both columns with the gap between them: 2 × 203 + 394 = 800.
 */
const LAST_DAY = { width: 800, height: 176 };
const BUTTON = { width: 392, height: 100, size: 36 };

export default new Prefab('retentionGiftDialog', () => {
  const { root, dialog, panel, titleLabel } = panelDialog(RetentionGiftDialog, {
    name: 'retentionGiftDialog',
    title: '7 日开张礼',
    titleWidth: 560,
    width: 920,
    height: 1360,
    blankClose: true,
  });
  dialog.headerTextLabel = titleLabel!;
  bundlePicture(panel, { name: 'Banner', ...drawings.bar('banner_opening'), y: 490, width: 840, height: 260 });
  dialog.openingPage = openingPage(panel);
  dialog.legacyPage = legacyPage(panel);
  return root;
});

/**
 * Both pages share this frame, so a change to PAGE moves them together.
 */
function page(panel: GameNode, name: string): GameNode {
  return picture(panel, 'inner-card', { name, ...PAGE, color: PAGE_TINT, active: false }).node;
}

function openingPage(panel: GameNode): RetentionGiftDialog['openingPage'] {
  const node = page(panel, 'OpeningGiftCard');
  const rule = '按累计登录解锁开张好礼（断登不清零）；\n每日可看 1 次广告让当天双倍到账！';
  note(node, { name: 'SubDesc', text: rule, y: 438, width: TEXT_WIDTH, height: 76 });
  // The cards keep the order of the specs, one for each entry.
  const cards = OPENING_GIFT_DAY_SPECS.map(({ day, hintTickets }) => {
    const name = `OpenDayCard_${day}`;
    // This card brings its own place and picture, so it must leave before placeOf puts it in the
    // left column.
    if (day === GIFT_DAYS) return lastDayCard(node, name);
    // A day with hint tickets shows the recipe card, and any other day the coin.
    return dayCard(node, { name, ...placeOf(day, 312) }, hintTickets > 0 ? 'icon-recipe-card' : 'icon-coin');
  });
  note(node, { name: 'FootNote', text: '新老店长均可完整领满 7 天！', y: -430, width: TEXT_WIDTH, height: 76 });
  // The buttons use the x of the day columns, so each stands under one of them.
  const place = { ...BUTTON, text: '', y: -312 };
  return {
    node,
    cards,
    claimButton: button(node, { name: 'OpenNormalClaimBtn', ...place, x: -DAY.x, look: 'highlight' }),
    doubleButton: button(node, { name: 'OpenAdDoubleBtn', ...place, x: DAY.x, look: 'rewarded' }),
  };
}

function legacyPage(panel: GameNode): RetentionGiftDialog['legacyPage'] {
  const node = page(panel, 'LegacyGiftCard');
  const { node: strip } = picture(node, 'note-green', { y: 430, width: TEXT_WIDTH, height: 72 });
  const rule =
    '感谢老店长一路支持！\n前 3 个登录日每天发 2 份，第 4–7 个登录日每天发 1 份；\n登录自动到账无需看广告，漏登顺延不作废。';
  note(node, { name: 'RuleDesc', text: rule, y: 322, width: TEXT_WIDTH, height: 120, lineHeight: 39 });
  const cards = Array.from({ length: GIFT_DAYS }, (_, index) => {
    const day = index + 1;
    // The last day keeps its row, 182 - 3 × 140 = -238, but is centred and widened. The overrides
    // must follow the spread, or the left column's x and width would win.
    const place = day < GIFT_DAYS ? placeOf(day, 182) : { ...placeOf(day, 182), x: 0, width: LAST_DAY.width };
    return dayCard(node, { name: `LDay_${day}`, ...place }, 'icon-red-envelope');
  });
  return {
    node,
    cards,
    totalLabel: title(strip, { name: 'TotalStat', color: palette.green, width: TEXT_WIDTH - 40, height: 56 }),
    okButton: button(node, { name: 'LegacyOkBtn', text: '我知道了', look: 'main', ...BUTTON, size: 42, y: -398 }),
  };
}

/**
 * Days count from 1: odd ones go left, even ones right, and each pair moves one pitch down. With
 * firstY 312, days 1 and 2 stand at 312, day 3 at 172 on the left and day 6 at 32 on the right.
 */
function placeOf(day: number, firstY: number) {
  const y = firstY - Math.floor((day - 1) / 2) * DAY.pitch;
  return { x: day % 2 === 1 ? -DAY.x : DAY.x, y, width: DAY.width, height: DAY.height };
}

function dayCard(
  page: GameNode,
  place: ReturnType<typeof placeOf> & { name: string },
  icon: 'icon-coin' | 'icon-recipe-card' | 'icon-red-envelope',
): GiftDayCard {
  const { node } = listRow(page, place);
  // Icon and text are measured from the left edge, so the same code serves both widths. At 394 the
  // text runs from -109 to 187, at 800 from -312 to 390, each time ending 10 before the right
  // edge.
  const left = -node.width / 2;
  picture(node, icon, { name: 'Icon', x: left + 46, y: 2, width: 64, height: 64 });
  return giftDayCard(node, { x: left + 88, width: node.width - 98, size: 32 });
}

function lastDayCard(page: GameNode, name: string): GiftDayCard {
  // The card is 176 high, so it cannot use the regular fourth row at -108, where it would reach up
  // to -20 and into the third row, which ends at -32. At -134 its upper edge is -46.
  const node = box(page, { name, y: -134, ...LAST_DAY });
  bundlePicture(node, { name: 'Night', ...drawings.daily('last_day_card'), ...LAST_DAY });
  picture(node, 'icon-coin', { name: 'Icon', x: -300, width: 132, height: 132 });
  const card = giftDayCard(node, { x: -204, width: 584, size: 38 });
  card.isOnNightSky = true;
  return card;
}

/** Two lines to the right of the icon. */
function giftDayCard(node: GameNode, text: { x: number; width: number; size: number }): GiftDayCard {
  // The offsets follow the text size, so a larger reward text pushes both lines apart: at 32 they
  // stand at 24 and -22.4, at 38 at 28.5 and -26.6.
  const { x, width, size } = text;
  return node.addComponent(GiftDayCard, {
    rewardLabel: title(node, { name: 'DayReward', align: 'left', x, y: size * 0.75, width, height: size + 12, size }),
    stateLabel: note(node, { name: 'DayState', align: 'left', x, y: -size * 0.7, width, height: 40 }),
    glow: picture(node, 'glow', { width: node.width, height: node.height, zIndex: -1 }).node,
  });
}
