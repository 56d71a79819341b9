/*
 * Covers where nodes stand and in which order they are drawn and touched, using small trees in the
 * scene of a headless game. Positions are compared with results worked out by hand, sibling and
 * drawing orders as strings of one-letter node names.
 */
import { GameNode, type Point } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

/**
 * Three decimals are kept, as turns and inverse matrices leave tiny floating-point errors.
 */
const rounded = ({ x, y }: Point) => ({ x: Math.round(x * 1000) / 1000, y: Math.round(y * 1000) / 1000 });

describe('places and order', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  it('draws by z-order, then by sibling, and touches the other way round', () => {
    const touched: string[] = [];
    const nodes = [
      ['a', 0],
      ['b', 10],
      ['c', 0],
      ['d', -120],
    ].map(([name, z]) => {
      const node = game.scene.addChild(new GameNode(String(name), { width: 50, height: 50 }), Number(z));
      node.on('touchend', () => touched.push(node.name));
      return node;
    });
    const drawn = () => game.scene.drawOrder.map((node) => node.name).join('');
    expect(drawn()).toBe('dacb');
    // All four boxes lie over the centre, so only the one drawn last, `b`, hears the tap.
    game.tapAt(0, 0);
    nodes[0]!.zIndex = 10;
    // `a` and `b` now share z 10, and `a` is the earlier sibling, so it is drawn below `b` until
    // it moves to the end.
    expect(drawn()).toBe('dcab');
    nodes[0]!.setAsLastSibling();
    expect(drawn()).toBe('dcba');
    game.tapAt(0, 0);
    expect(touched).toEqual(['b', 'a']);
  });

  it('keeps the anchor in place when a node grows', () => {
    const node = game.scene.addChild(
      new GameNode('list', { x: 10, y: -20, width: 100, height: 50, anchorX: 0, anchorY: 1 }),
    );
    // Anchor (0, 1) is the top left corner: the box reaches from y -20 down to -70. With height 80
    // it ends at -100, and a padding of 5 makes that -105.
    expect(node.boxIn(game.scene)).toEqual({ x: 10, y: -70, width: 100, height: 50 });
    node.height = 80;
    expect(node.boxIn(game.scene, 5)).toEqual({ x: 5, y: -105, width: 110, height: 90 });
  });

  it('converts places in the call that moved an ancestor', () => {
    const parent = game.scene.addChild(new GameNode('parent', { x: 100, y: 50, angle: 90, scale: 2 }));
    const child = parent.addChild(new GameNode('child', { x: 10 }));
    // The child's 10 is doubled to 20 and turned a quarter to point up: 50 + 20 = 70. This reading
    // also stores the matrices, so the next one shows that moving the parent makes the child's
    // matrix stale.
    expect(rounded(child.worldPosition())).toEqual({ x: 100, y: 70 });
    parent.x = 200;
    expect(rounded(child.worldPosition())).toEqual({ x: 200, y: 70 });
    const other = game.scene.addChild(new GameNode('other', { x: -30, scaleX: -1, angle: 30 }));
    child.parent = other;
    const point = { x: 7, y: -3 };
    expect(rounded(child.worldToLocal(child.localToWorld(point)))).toEqual(point);
  });

  it('lets opacity run down the tree, but no colour', () => {
    const parent = game.scene.addChild(new GameNode('card', { color: '#FF0000', opacity: 128 }));
    const child = parent.addChild(new GameNode('title', { opacity: 128 }));
    // 128 * 128 / 255 is about 64.25.
    expect([Math.round(child.shownOpacity), child.color]).toEqual([64, '#FFFFFF']);
  });

  it('puts nodes at a sibling index, and survives a loop that destroys what it visits', () => {
    const names = () => game.scene.children.map((node) => node.name).join('');
    for (const name of 'abc') game.scene.addChild(new GameNode(name));
    game.scene.insertChild(new GameNode('x'), 1);
    // Inserting `x` gave "axbc"; moving `c` to the front makes "caxb".
    game.find('c').setSiblingIndex(0);
    expect(names()).toBe('caxb');
    // If the list shrank in place during the loop, every second node would be skipped and "ab"
    // would remain.
    for (const child of game.scene.children) child.destroy();
    expect(names()).toBe('');
  });

  it('refuses to put a node below itself', () => {
    const top = game.scene.addChild(new GameNode('top'));
    const below = top.addChild(new GameNode('below'));
    // A cycle would leave walks up the parents, such as `shownOpacity`, without an end.
    expect(() => below.addChild(top)).toThrow('below itself');
    expect(top.parent).toBe(game.scene);
  });
});
