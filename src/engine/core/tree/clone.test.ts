/*
 * Clones subtrees in a headless game and checks that copy and original no longer affect each
 * other. The first case gives a template a component that refers to nodes inside and outside the
 * subtree, then changes and taps the copy to see what reaches which side. The second covers a
 * component that keeps child nodes of its own. Each case runs in a new game, disposed afterwards.
 */
import { Component, GameNode, Label, RichText } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

class Row extends Component {
  /**
   * The template below holds 3 taps, but its twin keeps the 0 of the initialiser.
   */
  static override readonly notCopied = ['taps'];
  title: Label | null = null;
  outside: GameNode | null = null;
  places = [{ x: 1, y: 2 }];
  handler: { target: GameNode; operation: string } | null = null;
  onTap: (() => void) | null = null;
  taps = 0;
}

describe('copies', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  it('points into itself, forgets listeners and callbacks, and leaves the original alone', () => {
    const template = game.scene.addChild(new GameNode('row', { width: 80, height: 40, active: false }));
    const title = template.addChild(new GameNode('title', { color: '#FF0000' })).addComponent(Label, { string: '茶' });
    let resets = 0;
    const reset = () => {
      resets++;
    };
    const row = template.addComponent(Row, {
      title,
      outside: game.scene,
      handler: { target: template, operation: 'initItem' },
      onTap: reset,
      taps: 3,
    });
    template.on('touchend', reset);

    const copy = game.scene.addChild(template.clone());
    expect(copy.active).toBe(false);
    copy.active = true;
    copy.on('touchstart', () => {});
    game.tap(copy);
    const twin = copy.getComponent(Row)!;
    twin.title!.string = '咖啡';
    twin.places[0]!.x = 9;

    // The tap on the copy would count here if the clone had taken over the `touchend` listener.
    expect(resets).toBe(0);
    expect(twin.title).toBe(copy.getChildByName('title')!.getComponent(Label));
    expect(twin.outside).toBe(game.scene);
    // The record is rebuilt with its `target` swapped for the copy, as the template is itself the
    // cloned root; the scene lies outside the subtree and stays shared.
    expect(twin.handler).toEqual({ target: copy, operation: 'initItem' });
    expect([twin.onTap, twin.taps]).toEqual([null, 0]);
    expect([title.string, row.places[0]!.x]).toEqual(['茶', 1]);
    expect(twin.title!.node.color).toBe('#FF0000');
  });

  it('does not double the parts of a rich text', () => {
    const node = game.scene.addChild(new GameNode('hint'));
    node.addComponent(RichText, { string: '加<b>冰</b>' });
    const copy = game.scene.addChild(node.clone());
    // The two child nodes arrive with the cloned tree; parts built again beside them would make 4.
    expect(copy.childrenCount).toBe(2);
    copy.getComponent(RichText)!.string = '热';
    expect([game.textOf(node), game.textOf(copy), copy.childrenCount]).toEqual(['加冰', '热', 1]);
  });
});
