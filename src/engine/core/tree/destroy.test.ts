/*
 * Pins down the order and the limits of destroying nodes, mostly through a component that writes
 * each of its lifecycle hooks to one shared log. The cases build small trees, destroy them and
 * compare the log, or look at what is left of the nodes: repeated calls, nodes that were never
 * placed, hooks that destroy again, and writes to dead nodes.
 */
import { Component, GameNode } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

const calls: string[] = [];

class Witness extends Component {
  override onLoad(): void {
    calls.push(`load ${this.node.name}`);
  }
  override onEnable(): void {
    calls.push(`enable ${this.node.name}`);
  }
  override onDisable(): void {
    calls.push(`disable ${this.node.name}`);
  }
  override onDestroy(): void {
    // Child count and validity are read inside the hook, to show that the subtree is still whole
    // at that moment.
    calls.push(`destroy ${this.node.name} with ${this.node.childrenCount} below, valid: ${this.isValid}`);
  }
}

function witness(name: string, parent?: GameNode): GameNode {
  const node = new GameNode(name);
  node.addComponent(Witness);
  return parent ? parent.addChild(node) : node;
}

describe('destroying', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
    // The log outlives a single test, and exact lists are compared below.
    calls.length = 0;
  });
  afterEach(() => game.dispose());

  it('takes effect within the call, once', () => {
    const parent = game.scene.addChild(new GameNode('layer'));
    const dialog = witness('getItemDialog', parent);
    const inner = dialog.addChild(new GameNode('panel'));
    dialog.destroy();
    dialog.destroy();
    expect(parent.getChildByName('getItemDialog')).toBeNull();
    expect(parent.childrenCount).toBe(0);
    expect([dialog.isValid, inner.isValid]).toEqual([false, false]);
    expect(calls.filter((call) => call.startsWith('destroy'))).toHaveLength(1);
  });

  it('runs every onDisable, then onDestroy from the top, while all is still there to be read', () => {
    const dialog = witness('dialog');
    witness('list', dialog);
    // Placed only once the tree is complete, so that both nodes are shown in one go: both loads
    // come before the first enable.
    game.scene.addChild(dialog);
    dialog.destroy();
    expect(calls).toEqual([
      'load dialog',
      'load list',
      'enable dialog',
      'enable list',
      'disable dialog',
      'disable list',
      'destroy dialog with 1 below, valid: true',
      'destroy list with 0 below, valid: true',
    ]);
  });

  it('runs no hook of a copy that was never placed', () => {
    const node = witness('surplus');
    // Without ever being shown the component never gets its Loaded mark, and endComponent runs
    // `onDestroy` only for loaded ones.
    node.destroy();
    expect(calls).toEqual([]);
    expect(node.isValid).toBe(false);
  });

  it('allows a hook to destroy nodes of the same subtree', () => {
    class Cleaner extends Component {
      override onDestroy(): void {
        this.node.destroyAllChildren();
        // Ended is set before `onDestroy` is called, so this nested call cannot start the same
        // hook again.
        this.node.destroy();
      }
    }
    const top = new GameNode('top');
    top.addComponent(Cleaner);
    witness('a', top);
    witness('b', top);
    game.scene.addChild(top);
    calls.length = 0;
    // The subtree is hidden first, which logs both disables; then the hook on `top` ends `a` and
    // `b` itself, before the outer walk gets to them.
    top.destroy();
    expect(calls).toEqual([
      'disable a',
      'disable b',
      'destroy a with 0 below, valid: true',
      'destroy b with 0 below, valid: true',
    ]);
  });

  it('lets dead nodes be written to', () => {
    const node = game.scene.addChild(new GameNode('gone'));
    node.destroy();
    node.opacity = 10;
    node.x = 5;
    node.active = false;
    // Adding to a dead node does not throw: the child is handed back without a parent.
    const child = node.addChild(new GameNode('late'));
    expect(child.parent).toBeNull();
    expect(node.childrenCount).toBe(0);
  });
});
