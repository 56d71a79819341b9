/*
 * Checks the board's layout on bare node trees that hold just the nodes a case needs. The first
 * table varies the screen height, the second covers parts of a fixed height of 2400. The expected
 * numbers are written out, not computed from the constants of the layout.
 */
import { GameNode } from '@engine';
import { expect, it } from 'vitest';
import { layOutBoard } from './layOutBoard';

const COIN = 'TopStatusLayer/CoinNode/CoinItem';
const COLLECT = 'LeftShortcutLayer/CollectBtn';
const DESKTOP = 'LeftShortcutLayer/DestTopButton';
const FOOTER = 'IngredientDrawerLayer/DrawerPanel/DrawerFooter';
const LIST = 'IngredientDrawerLayer/DrawerPanel/DrawerContent/ElementScroll';

function boardWith(...paths: readonly string[]): GameNode {
  const board = new GameNode('battleMain');
  for (const path of paths) {
    let parent = board;
    // Paths that begin alike share their parents, so COIN and COLLECT get separate layers while
    // FOOTER and LIST hang from one DrawerPanel.
    for (const name of path.split('/')) parent = parent.getChildByName(name) ?? parent.addChild(new GameNode(name));
  }
  return board;
}

it.each([
  { height: 2400, coin: [-136, 1076], desktop: [-318, 947], footer: -1083, list: 957 },
  { height: 2120, coin: [-136, 936], desktop: [-458, 682], footer: -943, list: 817 },
  { height: 1920, coin: [-250, 836], desktop: [-458, 582], footer: -843, list: 717 },
  { height: 700, coin: [-250, 226], desktop: [-458, -28], footer: -233, list: 240 },
])('holds the edges of a screen $height high', ({ height, coin, desktop, footer, list }) => {
  const board = boardWith(COIN, COLLECT, DESKTOP, FOOTER, LIST);
  // The two entries start at different x, which shows whether the desktop entry took over the x of
  // its neighbour.
  board.findByPath(COLLECT)!.x = -458;
  board.findByPath(DESKTOP)!.x = -334;
  layOutBoard(board, height);
  const { x, y } = board.findByPath(DESKTOP)!;
  expect(Object.values(board.findByPath(COIN)!.position)).toEqual(coin);
  expect([x, y]).toEqual(desktop);
  expect(board.findByPath(FOOTER)!.y).toBe(footer);
  expect(board.findByPath(LIST)!.height).toBe(list);
});

// The free margin absorbs 60 units. Of 132 units, 72 are free and 60 push down: 1200 - 60 - 124 =
// 1016. Below, 93 - 9 = 84 lifts the footer from -1083 to -999 and shortens the list by as much.
it.each([
  ['a narrow status bar', { above: 60, below: 0 }, { coin: 1076, footer: -1083, list: 957 }],
  ['a camera', { above: 132, below: 0 }, { coin: 1016, footer: -1083, list: 957 }],
  ["the phone's own bar", { above: 0, below: 93 }, { coin: 1076, footer: -999, list: 873 }],
])('moves out from under %s', (_cover, covered, { coin, footer, list }) => {
  const board = boardWith(COIN, FOOTER, LIST);
  layOutBoard(board, 2400, covered);
  const y = [COIN, FOOTER].map((path) => board.findByPath(path)!.y);
  expect([...y, board.findByPath(LIST)!.height]).toEqual([coin, footer, list]);
});
