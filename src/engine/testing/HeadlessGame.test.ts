/*
 * Pins down how the headless driver aims touches, finds nodes, reads text, surfaces errors and
 * splits time into frames. Each test gets a fresh game, and disposing of it afterwards would also
 * fail a test that left an unseen error behind.
 */
import { Component, GameNode, Label } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

describe('headless driver', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  const button = (name: string, parent: GameNode = game.scene) => {
    const node = parent.addChild(new GameNode(name, { width: 100, height: 100 }));
    // The handler does nothing; it gives the node a listener.
    node.on('touchend', () => {});
    return node;
  };

  it('says which node covers the one that was meant', () => {
    button('buyBtn');
    // Both buttons share the centre (0, 0), and the one added later takes the touch.
    button('shade', game.scene.addChild(new GameNode('dialog')));
    expect(() => game.tap('buyBtn')).toThrow('A touch at the centre of "buyBtn" (0, 0) goes to "dialog/shade"');
    game.find('dialog').active = false;
    game.tap('buyBtn');
    expect(() => game.tap('shade')).toThrow('"dialog" is not active');
  });

  it('names what is there when a node is missing, and prefers visible ones', () => {
    const hidden = button('card');
    // The hidden card comes first in the tree, so order alone would pick the wrong one.
    hidden.active = false;
    const card = button('card');
    const icon = card.addChild(new GameNode('icon'));
    expect([game.find('card'), game.find('card/icon'), game.query('card/none')]).toEqual([card, icon, null]);
    // Similarity works both ways: "cardBtn" contains "card". The two cards share a name, which is
    // listed once.
    expect(() => game.find('cardBtn')).toThrow('Similar names: card');
  });

  it('reads only what can be seen', () => {
    const add = (name: string, string: string, options = {}) =>
      game.scene.addChild(new GameNode(name, options)).addComponent(Label, { string });
    add('title', '任务');
    add('hidden', '不见', { active: false });
    add('faded', '不见', { opacity: 0 });
    add('count', '3/5');
    expect(game.textOf(game.scene)).toBe('任务 3/5');
  });

  it('throws the errors of handlers in the call that caused them, and the rest at the end', async () => {
    button('bad').on('touchend', () => {
      throw new Error('bad handler');
    });
    expect(() => game.tap('bad')).toThrow('bad handler');
    class Late extends Component {
      override onDestroy(): void {
        throw new Error('bad ending');
      }
    }
    game.scene.addComponent(Late);
    expect(() => game.dispose()).toThrow('bad ending');
    // The cleanup after the test disposes of whatever is in this variable, so the ended game is
    // replaced.
    game = startHeadless();
  });

  it('runs exactly the time asked for, in sixtieths', async () => {
    const frames: number[] = [];
    class Meter extends Component {
      override update(dt: number): void {
        frames.push(dt);
      }
    }
    game.scene.addComponent(Meter);
    await game.run(0.5);
    expect(frames).toHaveLength(30);
    await game.run(0.025);
    // 0.025 s is one and a half frames: one of 1/60 s and a remainder of 1/120 s.
    expect(frames).toHaveLength(32);
    expect(frames.reduce((a, b) => a + b)).toBeCloseTo(0.525);
  });
});
