import type { GameNode } from '@engine';

/** Distance from the screen's upper edge. */
const FROM_TOP: Readonly<Record<string, number>> = {
  'TopStatusLayer/CoinNode/CoinItem': 124,
  'TopStatusLayer/CoinNode/HintTicketItem': 124,
  'LeftShortcutLayer/SettingButton': 128,
  'LeftShortcutLayer/CollectBtn': 253,
  'LeftShortcutLayer/DestTopButton': 253,
  'LeftShortcutLayer/SubscribeBtn': 503,
  OpeningGiftEntryBtn: 110,
  BarJournalEntryBtn: 244,
};
/**
 * Above the entries and below the tip that much of the screen is free; a camera that reaches lower pushes them down, and a
 * phone's own bar that reaches higher lifts the drawer's foot.
 */
const FREE = { above: 72, below: 9 };
/** Distance from the screen's lower edge. */
const FROM_BOTTOM: Readonly<Record<string, number>> = {
  'IngredientDrawerLayer/DrawerPanel/DrawerFooter': 117,
  // Below the filters, where it covers no card.
  'IngredientDrawerLayer/TipNode': 36,
};
/** On lower screens the desktop entry would touch the first slot; it moves under the entry beside it. */
const DESKTOP_BESIDE_FROM = 2260;
const DESKTOP_BELOW_FROM_TOP = 378;
const DESKTOP_BESIDE_X = -318;
/** On lower screens the counters move apart, so that what hangs from the ceiling shows between them. */
export const COUNTERS_TOGETHER_FROM = 2120;
const COUNTER_X = { together: 136, apart: 250 };

/** On lower screens the entries at the right edge would hang over the bottles on the shelf. */
const BOTTLES_SHOW_FROM = 2200;

const LIST_TOP = -78;
const HALF_FOOTER = 48;
const SMALLEST_LIST = 240;

/**
 * Keeps the board's edges at those of a screen that is `height` units high, and lets the element list fill the rest.
 * `covered` units at either end belong to the phone.
 */
export function layOutBoard(board: GameNode, height: number, covered = { above: 0, below: 0 }): void {
  const top = height / 2 - Math.max(0, covered.above - FREE.above);
  const bottom = Math.max(0, covered.below - FREE.below) - height / 2;
  for (const [path, distance] of Object.entries(FROM_TOP)) moveTo(board, path, top - distance);
  for (const [path, distance] of Object.entries(FROM_BOTTOM)) moveTo(board, path, bottom + distance);
  const desktop = board.findByPath('LeftShortcutLayer/DestTopButton');
  const collect = board.findByPath('LeftShortcutLayer/CollectBtn');
  if (desktop && collect) {
    if (top < DESKTOP_BESIDE_FROM / 2) desktop.setPosition(collect.x, top - DESKTOP_BELOW_FROM_TOP);
    else desktop.x = DESKTOP_BESIDE_X;
  }
  const counterX = height < COUNTERS_TOGETHER_FROM ? COUNTER_X.apart : COUNTER_X.together;
  board.findByPath('TopStatusLayer/CoinNode')?.children.forEach((counter, index) => {
    counter.x = index === 0 ? -counterX : counterX;
  });
  const bottles = board.findByPath('KitchenRenderings/Bottles');
  if (bottles) bottles.active = height >= BOTTLES_SHOW_FROM;
  const list = board.findByPath('IngredientDrawerLayer/DrawerPanel/DrawerContent/ElementScroll');
  const footerTop = bottom + FROM_BOTTOM['IngredientDrawerLayer/DrawerPanel/DrawerFooter']! + HALF_FOOTER;
  if (list) list.height = Math.max(SMALLEST_LIST, LIST_TOP - footerTop);
}

function moveTo(board: GameNode, path: string, y: number): void {
  const node = board.findByPath(path);
  if (node) node.y = y;
}
