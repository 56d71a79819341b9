import { BlockInput, GameNode, Mask, TouchArea, type TouchEvent2D } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

describe('touches', () => {
  let game: HeadlessGame;
  let heard: string[];

  const box = (name: string, size: number, parent: GameNode = game.scene) =>
    parent.addChild(new GameNode(name, { width: size, height: size }));
  const listen = (node: GameNode, type: string, capture = false, stop = false) =>
    node.on(
      type,
      (event: TouchEvent2D) => {
        heard.push(`${node.name}${capture ? ' before' : ''} ${event.type}`);
        if (stop) event.stopPropagation();
      },
      undefined,
      capture,
    );

  beforeEach(() => {
    game = startHeadless();
    heard = [];
  });
  afterEach(() => game.dispose());

  it('closes a modal only by a tap beside its card', () => {
    const modal = box('modal', 800);
    modal.addComponent(BlockInput);
    const card = box('card', 400, modal);
    card.addComponent(BlockInput);
    const button = box('button', 100, card);
    listen(game.scene, 'touchend');
    listen(modal, 'touchend');
    listen(button, 'touchend');
    game.tapAt(350, 0);
    expect(heard.splice(0)).toEqual(['modal touchend']);
    game.tapAt(150, 0);
    expect(heard.splice(0)).toEqual([]);
    game.tap('button');
    expect(heard).toEqual(['button touchend']);
  });

  it('does not reach what a mask hides', () => {
    const list = box('list', 200);
    list.addComponent(Mask);
    const row = box('row', 100, list);
    row.y = 100;
    listen(row, 'touchend');
    game.tapAt(0, 120);
    expect(heard).toEqual([]);
    game.tapAt(0, 80);
    expect(heard).toEqual(['row touchend']);
  });

  it('does not reach what is squeezed to nothing, however large its touch area', () => {
    const panel = box('panel', 400);
    listen(panel, 'touchend');
    const card = box('card', 60, panel);
    const offer = box('offer', 60, card);
    offer.addComponent(TouchArea, { minWidth: 88, minHeight: 88 });
    listen(offer, 'touchend');
    for (const scale of [0, 1]) {
      card.scale = scale;
      game.tapAt(40, 0);
    }
    expect(heard).toEqual(['panel touchend', 'offer touchend', 'panel touchend']);
  });

  it('goes from the root down, then up, until somebody stops it', () => {
    const street = box('street', 300);
    const card = box('card', 200, street);
    const star = box('star', 50, card);
    listen(street, 'touchstart', true);
    listen(street, 'touchstart');
    listen(card, 'touchstart');
    listen(star, 'touchstart', false, true);
    listen(star, 'touchstart');
    game.touchStart(0, 0);
    expect(heard).toEqual(['street before touchstart', 'star touchstart', 'star touchstart']);
    heard = [];
    game.touchStart(80, 0, 1);
    expect(heard).toEqual(['street before touchstart', 'card touchstart', 'street touchstart']);
  });

  it('ends inside the target and is cancelled outside, by hiding the app too', () => {
    const button = box('button', 100);
    for (const type of ['touchend', 'touchcancel']) listen(button, type);
    game.touchStart(0, 0);
    game.touchEnd(49, 0);
    game.touchStart(0, 0);
    game.touchEnd(51, 0);
    game.touchStart(0, 0);
    game.hide();
    game.show();
    game.touchEnd(0, 0);
    expect(heard).toEqual(['button touchend', 'button touchcancel', 'button touchcancel']);
  });

  it('passes over the dead, and nobody inherits a touch', () => {
    const dialog = box('dialog', 300);
    const panel = box('panel', 200, dialog);
    const button = box('button', 100, panel);
    button.on('touchend', () => panel.destroy());
    listen(panel, 'touchend');
    listen(dialog, 'touchend');
    game.tap(button);
    expect(heard.splice(0)).toEqual(['dialog touchend']);
    const next = box('next', 100, dialog);
    listen(next, 'touchstart');
    game.touchStart(0, 0);
    next.active = false;
    game.touchEnd(0, 0);
    expect(heard).toEqual(['next touchstart']);
  });

  it('keeps touches apart and tells the way since the last event', () => {
    const moves: string[] = [];
    for (const [name, x] of [
      ['left', -200],
      ['right', 200],
    ] as const) {
      const node = box(name, 100);
      node.x = x;
      node.on('touchmove', ({ touchId, delta }: TouchEvent2D) =>
        moves.push(`${name} ${touchId} ${delta.x},${delta.y}`),
      );
    }
    game.touchStart(-200, 0, 0);
    game.touchStart(200, 0, 1);
    game.touchMove(-190, 5, 0);
    game.touchMove(230, 0, 1);
    game.touchMove(-190, 0, 0);
    expect(moves).toEqual(['left 0 10,5', 'right 1 30,0', 'left 0 0,-5']);
  });

  it('does not call a destroyed listener that never left', () => {
    const button = box('button', 100);
    const dialog = box('dialog', 10);
    button.on('touchend', () => heard.push('dead'), dialog);
    button.on('touchend', () => heard.push('living'), button);
    dialog.destroy();
    expect(game.counts().listeners).toBe(1);
    game.tap(button);
    expect(heard).toEqual(['living']);
  });

  it('counts the same listener once and calls it with its target', () => {
    const owner = { taps: 0 };
    function tap(this: typeof owner) {
      this.taps++;
    }
    const button = box('button', 100);
    button.on('touchend', tap, owner);
    button.on('touchend', tap, owner);
    game.tap(button);
    button.offTarget(owner);
    expect(owner.taps).toBe(1);
    expect(() => game.tap(button)).toThrow('Nothing takes a touch');
  });
});
