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
  board.findByPath(COLLECT)!.x = -458;
  board.findByPath(DESKTOP)!.x = -334;
  layOutBoard(board, height);
  const { x, y } = board.findByPath(DESKTOP)!;
  expect(Object.values(board.findByPath(COIN)!.position)).toEqual(coin);
  expect([x, y]).toEqual(desktop);
  expect(board.findByPath(FOOTER)!.y).toBe(footer);
  expect(board.findByPath(LIST)!.height).toBe(list);
});

it('moves the upper entries out from under a camera, but not for a narrow status bar', () => {
  const board = boardWith(COIN, LIST);
  const coinAt = (covered: number) => {
    layOutBoard(board, 2400, covered);
    return board.findByPath(COIN)!.y;
  };
  expect([coinAt(60), coinAt(132)]).toEqual([1076, 1016]);
  expect(board.findByPath(LIST)!.height).toBe(957);
});
