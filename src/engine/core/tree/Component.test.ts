import { Component, GameNode, ScrollView, tween } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

class Base extends Component {}
class Derived extends Base {
  title = '';
}

describe('components', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  it('runs a frame in the order start, update, late update, and skips inactive nodes', () => {
    const calls: string[] = [];
    class Player extends Component {
      override onLoad(): void {
        calls.push('load');
      }
      override start(): void {
        calls.push('start');
      }
      override update(): void {
        calls.push('update');
      }
      override lateUpdate(): void {
        calls.push('late');
      }
    }
    const node = game.scene.addChild(new GameNode('player'));
    const player = node.addComponent(Player);
    game.step();
    game.scene.children[0]!.active = false;
    game.step();
    node.active = true;
    player.enabled = false;
    game.step();
    player.enabled = true;
    game.step();
    expect(calls).toEqual(['load', 'start', 'update', 'late', 'update', 'late']);
  });

  it('finds components by class, derived ones too, and leaves inactive parts out unless asked', () => {
    const top = game.scene.addChild(new GameNode('top'));
    const hidden = top.addChild(new GameNode('hidden', { active: false }));
    const inner = hidden.addChild(new GameNode('inner'));
    const derived = inner.addComponent(Derived, { title: 'x' });
    expect(top.getComponentInChildren(Base)).toBeNull();
    expect(top.getComponentInChildren(Base, true)).toBe(derived);
    expect(inner.addChild(new GameNode()).getComponentInParent(Base)).toBe(derived);
  });

  it('has its properties before onLoad, and loads only in the running tree', () => {
    const seen: string[] = [];
    class Card extends Derived {
      override onLoad(): void {
        seen.push(this.title);
      }
    }
    const node = new GameNode('card');
    node.addComponent(Card, { title: 'latte' });
    expect(seen).toEqual([]);
    game.scene.addChild(node);
    expect(seen).toEqual(['latte']);
  });

  it('goes on with the frame after a hook that throws, and reports the error', () => {
    class Broken extends Component {
      override update(): void {
        throw new Error('broken view');
      }
    }
    let updates = 0;
    class Sound extends Component {
      override update(): void {
        updates++;
      }
    }
    game.scene.addComponent(Broken);
    game.scene.addComponent(Sound);
    expect(() => game.step()).toThrow('broken view');
    expect(updates).toBe(1);
  });

  it.each([
    ['tween', (node: GameNode) => void tween(node).by(1, { width: 9 }).start()],
    [
      'scroll',
      (node: GameNode) => node.addComponent(ScrollView, { content: node.children[0]! }).scrollToOffset({ y: 9 }, 1),
    ],
  ])('goes on with the frame after a %s whose listener throws', (_, move) => {
    const node = game.scene.addChild(new GameNode('list', { width: 10, height: 10 }));
    node.addChild(new GameNode('content', { width: 10, height: 99 }));
    for (const type of ['sizechanged', 'scrolling']) {
      node.on(type, () => {
        throw new Error('broken row');
      });
    }
    move(node);
    let frames = 0;
    game.scene.addComponent(Derived).schedule(() => frames++);
    expect(() => game.step()).toThrow('broken row');
    expect(frames).toBe(1);
  });

  it('takes what is given of the options and leaves the rest as it was', () => {
    const passedOn = { width: 40, height: undefined, scaleX: -1, text: 'x', children: [] };
    const node = game.scene.addChild(new GameNode('box', passedOn));
    expect([node.width, node.height, node.scaleX, node.scaleY, 'text' in node]).toEqual([40, 0, -1, 1, false]);
    const derived = node.addComponent(Derived, { title: undefined });
    expect(derived.title).toBe('');
  });

  it('takes a removed component off its node', () => {
    const derived = game.scene.addComponent(Derived);
    derived.destroy();
    expect(game.scene.getComponent(Base)).toBeNull();
    expect(derived.isValid).toBe(false);
  });
});
