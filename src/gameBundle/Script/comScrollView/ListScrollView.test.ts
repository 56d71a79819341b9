import { Component, GameNode, Prefab } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { beforeEach, describe, expect, test } from 'vitest';
import { ListScrollBar } from './ListScrollBar';
import type { ListItem, ListItemView } from './ListScrollItem';
import { ListScrollView, TemplateType } from './ListScrollView';
import { scrollViewExecuteOreFrame } from './scrollViewExecuteOreFrame';

class Row extends Component implements ListItemView<string> {
  text = '';
  wasPlayed = false;
  initItem({ data, isPlayed, itemNode }: ListItem<string>): void {
    this.text = data ?? 'nothing';
    this.wasPlayed = isPlayed;
    // Rows of lists that measure are as high as their text is long.
    if (data?.startsWith('|')) itemNode.height = data.length * 10;
  }
}

const row = new Prefab('row', () => {
  const node = new GameNode('row', { width: 300, height: 100 });
  node.addComponent(Row);
  return node;
});

let game: HeadlessGame;
let records: string[];

beforeEach(() => {
  game = startHeadless();
  records = ['a', 'b', 'c', 'd', 'e'];
});

function makeList(props: Partial<ListScrollView> = {}): ListScrollView {
  const node = game.scene.addChild(new GameNode('list', { width: 300, height: 250, anchorX: 0, anchorY: 1 }));
  return node.addComponent(ListScrollView, {
    templateType: TemplateType.Prefab,
    itemPrefabTemplate: row,
    spacing: 10,
    topPadding: 20,
    bottomPadding: 30,
    ...props,
  });
}

const start = (list: ListScrollView) => {
  list.init({ getListData: () => records });
  return list;
};
const rowsOf = (list: ListScrollView) => list.getItemsInScroll().map((node) => node.getComponent(Row)!);
const shown = (list: ListScrollView) =>
  rowsOf(list)
    .sort((a, b) => b.node.y - a.node.y)
    .map(({ text }) => text)
    .join('');
const scrollTo = (list: ListScrollView, y: number) => list.scrollToPos({ x: 0, y }, 0);

test('a reload that keeps the sizes shows the first rows again', async () => {
  const list = start(makeList());
  list.frameLoad = list.node.addComponent(scrollViewExecuteOreFrame);
  records = ['v', 'w', 'x', 'y', 'z'];
  list.reload(false, null, false);
  await game.run(0.2);
  expect([shown(list), list.getMaxScrollOffY()]).toEqual(['vwx', 340]);
});

test('only the rows in view exist, and one before them', () => {
  const list = start(makeList());
  expect([shown(list), list.content!.height, list.getMaxScrollOffY()]).toEqual(['abc', 590, 340]);
  expect(rowsOf(list).map(({ node }) => node.y)).toEqual([-20, -130, -240]);
  scrollTo(list, 200);
  expect(shown(list)).toBe('abcd');
  scrollTo(list, 340);
  expect(shown(list)).toBe('bcde');
});

test('an emptied list has no scroll bar', () => {
  const list = makeList();
  list.scrollBar = list.node.addChild(new GameNode('bar', { height: 250 })).addComponent(ListScrollBar);
  const isShown = () => list.scrollBar!.node.active;
  start(list);
  expect(isShown()).toBe(true);
  records = [];
  list.reload();
  expect(isShown()).toBe(false);
});

test('a long list keeps a handful of nodes however far it is scrolled, and leaves none behind', async () => {
  records = Array.from({ length: 480 }, (_, i) => `${i}`);
  const before = game.counts();
  const list = start(makeList());
  for (let y = 0; y <= list.getMaxScrollOffY() + 330; y += 330) {
    scrollTo(list, y);
    expect(game.counts().nodes - before.nodes).toBeLessThan(8);
  }
  expect(shown(list)).toMatch(/479$/);
  list.node.destroy();
  await game.run(0.1);
  expect(game.counts()).toEqual(before);
});

test('a drag that begins on a row scrolls the list', async () => {
  const list = start(makeList());
  await game.drag('list', 0, 200);
  expect(list.getScrollOffY()).toBeGreaterThan(150);
  expect(shown(list)).toContain('d');
});

describe('new data', () => {
  test('a shorter list moves back to its end and reports the end of loading once', () => {
    const list = start(makeList());
    scrollTo(list, 340);
    records = ['a', 'b', 'c'];
    let ends = 0;
    list.reload(true, () => ends++);
    expect([shown(list), list.getScrollOffY(), ends]).toEqual(['abc', 120, 1]);
    records = [];
    list.reload(true, () => ends++);
    expect([shown(list), ends]).toEqual(['', 1]);
  });

  test('a list that was swiped while it was empty shows its first rows again', async () => {
    const list = start(makeList());
    const all = records;
    records = [];
    list.reload(true);
    await game.drag('list', 0, 200);
    records = all;
    list.reload(true);
    await game.run(0.2);
    expect([shown(list), list.getScrollOffY()]).toEqual(['abc', 0]);
  });

  test('the visible rows take new records in place', () => {
    const list = start(makeList());
    const nodes = [...list.getItemsInScroll()];
    records = ['A', 'B', 'C', 'D', 'E'];
    list.refresh();
    expect(shown(list)).toBe('ABC');
    expect(list.getItemsInScroll()).toEqual(nodes);
  });

  test.each([
    { change: 'added below', records: 'abcdefgh', apply: 'scrollToBottomAfterAddItem', rows: 'efgh', y: 670 },
    { change: 'added above', records: '0abcde', apply: 'scrollToHeadAfterAddItem', rows: '0ab', y: 0 },
    { change: 'removed', records: 'abcd', apply: 'refreshAfterRemoveItem', rows: 'abcd', y: 230 },
    { change: 'added', records: 'abcdef', apply: 'refreshAfterAddItem', rows: 'bcdef', y: 340 },
  ] as const)('a record is $change', ({ records: next, apply, rows, y }) => {
    const list = start(makeList());
    scrollTo(list, 340);
    records = [...next];
    list[apply]();
    expect([shown(list), list.getScrollOffY()]).toEqual([rows, y]);
  });
});

test('a row plays its entry animation in the first view only', () => {
  const list = start(makeList());
  const played = () => rowsOf(list).map(({ text, wasPlayed }) => `${text}${wasPlayed ? '' : '!'}`);
  expect(played()).toEqual(['a!', 'b!', 'c!']);
  scrollTo(list, 340);
  expect(played()).toContain('e');
  scrollTo(list, 0);
  expect(played().sort()).toEqual(['a', 'b!', 'c!']);
});

test('only the rows of a given range play their entry animation', () => {
  const list = makeList();
  list.defaultShowRange(1, 1);
  expect(rowsOf(start(list)).flatMap(({ text, wasPlayed }) => (wasPlayed ? [] : text))).toEqual(['b']);
});

test('after a change of template no row of the old one is used again', () => {
  const list = start(makeList());
  const pale = new Prefab('pale', () => Object.assign(row.instantiate(), { opacity: 99 }));
  list.changeTemplate(TemplateType.Prefab, pale);
  list.reload();
  scrollTo(list, 340);
  expect(rowsOf(list).map(({ node }) => node.opacity)).toEqual([99, 99, 99, 99]);
});

test("the list's owner hears a drag from its start to its end, and can hold the list still", async () => {
  const list = start(makeList());
  const heard = new Set<string>();
  list.setOnCustomTouchStart(() => heard.add('start'));
  list.setOnCustomTouchMoving(() => heard.add('move'));
  list.setOnCustomTouchEndOrCancel(() => heard.add('end'));
  list.setOnCustomScrolling(() => heard.add('scrolling'));
  list.setOnCustomScrollEnd(() => heard.add('rest'));
  list.setScrollMove(false);
  await game.drag('list', 0, 100);
  expect([list.getScrollOffY(), ...heard]).toEqual([0, 'start', 'move', 'end']);
  list.setScrollMove(true);
  await game.drag('list', 0, 100);
  await game.run(3);
  expect([...heard].slice(3)).toEqual(['scrolling', 'rest']);
});

test('operations before init do nothing, a cleaned list can be filled again', () => {
  const list = makeList();
  list.refresh();
  expect(game.logs.map(({ text }) => text)).toContain('ListScrollView没有调用init初始化');
  start(list);
  list.cleanScroll();
  expect(list.getItemsInScroll()).toHaveLength(0);
  list.reload();
  expect(shown(list)).toBe('abc');
});

test('rows of different heights are measured first', async () => {
  records = ['|'.repeat(10), '|'.repeat(20), '|'.repeat(5)];
  const list = start(makeList({ isItemFixed: false }));
  await game.run(0.1);
  expect(list.content!.height).toBe(20 + 100 + 10 + 200 + 10 + 50 + 30);
  expect(rowsOf(list).map(({ node }) => [node.y, node.height])).toEqual([
    [-20, 100],
    [-130, 200],
  ]);
});

describe('loading over frames', () => {
  let now = 0;
  /** Takes longer to make than the 10 ms that a frame may spend. */
  const slowRow = new Prefab('slow', () => {
    now += 11;
    return row.instantiate();
  });

  beforeEach(() => {
    game = startHeadless({ host: { clock: { nowMs: () => now, deviceNowMs: () => now } } });
  });

  function slowList(): ListScrollView {
    const list = makeList({ itemPrefabTemplate: slowRow });
    list.frameLoad = list.node.addComponent(scrollViewExecuteOreFrame);
    return start(list);
  }

  test('the first rows appear a few in each frame', () => {
    const list = slowList();
    expect(shown(list)).toBe('ab');
    game.step();
    expect(shown(list)).toBe('abc');
  });

  test('scrolling or hiding the list meanwhile leaves no gap', () => {
    const list = slowList();
    scrollTo(list, 200);
    expect(shown(list)).toBe('abcd');

    const hidden = slowList();
    hidden.node.active = false;
    hidden.node.active = true;
    expect(shown(hidden)).toBe('abc');
  });
});
