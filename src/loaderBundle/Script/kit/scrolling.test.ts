import { GameNode } from '@engine';
import { startHeadless } from '@engine/testing';
import { expect, test } from 'vitest';
import { keepTouchedEntry, scrollArea } from '.';

const ENTRY_HEIGHT = 100;
const NAMES = ['first', 'note', 'second', 'note', 'third', 'last'];

/** Entries below each other. */
function makePage(names: readonly string[]): GameNode {
  const page = new GameNode('page');
  for (const [index, name] of names.entries())
    page.addChild(new GameNode(name, { y: -index * ENTRY_HEIGHT, anchorY: 1, height: ENTRY_HEIGHT }));
  return page;
}

test.each([
  { finger: 'on the third entry in view', y: -50, gone: 'second', offset: 100 },
  { finger: 'on the second of two entries with one name', y: 50, gone: 'first', offset: 100 },
  { finger: 'above the page', y: 700, gone: 'first', offset: 100 },
  { finger: 'below the page', y: -700, gone: 'third', offset: 200 },
])('a finger $finger leaves the page at $offset when "$gone" goes', ({ y, gone, offset }) => {
  const game = startHeadless();
  const scroll = scrollArea(game.scene, { name: 'list', width: 100, height: 400 });
  scroll.content.height = 2000;
  scroll.scrollToOffset({ y: 200 });
  const [before, after] = [NAMES, NAMES.filter((name) => name !== gone)].map((names) =>
    scroll.content.addChild(makePage(names)),
  );
  game.tapAt(0, y);
  keepTouchedEntry(scroll, before!, after!);
  expect(scroll.getScrollOffset().y).toBe(offset);
});
