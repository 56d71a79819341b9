import { BlockInput, engine, GameNode, input, Mask, ScrollView, type TouchEvent2D } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { turnWheel } from './turnWheel';

describe('scroll view', () => {
  let game: HeadlessGame;
  let view: ScrollView;
  let events: string[];

  beforeEach(() => {
    game = startHeadless();
    events = [];
    const list = game.scene.addChild(new GameNode('list', { width: 300, height: 250 }));
    list.addComponent(Mask);
    const content = list.addChild(new GameNode('content', { width: 300, height: 590, anchorY: 1, y: 125 }));
    const button = content.addChild(new GameNode('button', { width: 200, height: 100, y: -125 }));
    for (const type of ['touchstart', 'touchend', 'touchcancel']) {
      button.on(type, (event: TouchEvent2D) => {
        events.push(type);
        event.stopPropagation();
      });
    }
    view = list.addComponent(ScrollView, { content });
    list.on('scrolling', () => events.push('scrolling'));
    list.on('scroll-ended', () => events.push('ended'));
  });
  afterEach(() => game.dispose());

  it('takes the touch from a button past 12 units, even when the button stops its touches', async () => {
    await game.drag('button', 0, 12, { steps: 1 });
    expect([events.splice(0), view.getScrollOffset().y]).toEqual([['touchstart', 'touchend'], 0]);
    await game.drag('button', 0, 13, { steps: 1, release: false });
    expect([events, view.getScrollOffset().y]).toEqual([['touchstart', 'touchcancel', 'scrolling'], 13]);
    game.touchEnd(0, 13);
    expect(events).not.toContain('touchend');
  });

  it('is held by a touch while it glides fast, and presses nothing then', async () => {
    await game.drag('button', 0, 60, { steps: 2 });
    game.step(1 / 60);
    events = [];
    const held = view.getScrollOffset().y;
    game.touchStart(0, held);
    game.touchMove(0, held + 5);
    game.touchEnd(0, held + 5);
    expect([view.getScrollOffset().y, events]).toEqual([held + 5, ['touchcancel', 'scrolling', 'ended']]);
    await game.run(1);
    game.tap('button');
    expect(events.slice(-2)).toEqual(['touchstart', 'touchend']);
  });

  it('leaves sideways drags to others', async () => {
    await game.drag('button', 60, 5, { steps: 3 });
    expect(events).toEqual(['touchstart', 'touchend']);
  });

  it.each([
    [-40, 20, 'strip'],
    [-20, 40, 'list'],
  ])('lets a drag of (%i, %i) move only the %s of two nested lists', async (dx, dy, moved) => {
    const strip = view.content.addChild(new GameNode('strip', { width: 300, height: 100, y: -125 }));
    const tabs = strip.addChild(new GameNode('tabs', { width: 900, height: 100, anchorX: 0, x: -150 }));
    const inner = strip.addComponent(ScrollView, { content: tabs, horizontal: true, vertical: false });
    await game.drag(strip, dx, dy, { steps: 1, release: false });
    expect([inner.getScrollOffset().x, view.getScrollOffset().y]).toEqual(moved === 'strip' ? [dx, 0] : [0, dy]);
  });

  it('jumps within the call, and keeps quiet about positions set in code', () => {
    expect(view.getMaxScrollOffset()).toEqual({ x: 0, y: 340 });
    view.scrollToOffset({ y: 340 });
    expect([view.getScrollOffset().y, events.splice(0)]).toEqual([340, ['scrolling', 'ended']]);
    view.content.y = 225;
    game.step();
    expect([view.getScrollOffset().y, events]).toEqual([100, []]);
  });

  it('has arrived when a timer of the same length runs', () => {
    let seen = 0;
    view.scrollToOffset({ y: 200 }, 0.5);
    view.scheduleOnce(() => {
      seen = view.getScrollOffset().y;
    }, 0.5);
    for (let i = 0; i < 5; i++) game.step(0.1);
    expect(seen).toBe(200);
    expect(events.filter((event) => event === 'ended')).toHaveLength(1);
  });

  it('glides on after a flick, comes to rest inside its ends and says so once', async () => {
    await game.drag('button', 0, 100, { steps: 4 });
    const lifted = view.getScrollOffset().y;
    await game.run(4);
    expect(lifted).toBe(100);
    expect(view.getScrollOffset().y).toBeGreaterThan(lifted + 50);
    expect(view.getScrollOffset().y).toBeLessThanOrEqual(340);
    expect(events.filter((event) => event === 'ended')).toHaveLength(1);
    expect(view.isScrolling()).toBe(false);
  });

  describe('on a phone that hears of the finger late', () => {
    /** A flick of 120 ms, 180 units long; the finger may rest before it leaves. */
    const flick = (restMs: number) => [
      { ms: 5, y: 0, how: 'touchStart' as const },
      ...Array.from({ length: 15 }, (_, i) => ({ ms: 13 + 8 * i, y: 12 * (i + 1), how: 'touchMove' as const })),
      { ms: 127 + restMs, y: 180, how: 'touchEnd' as const },
    ];
    /** Frames of that many milliseconds, and then quick ones. Only the last move in a frame is heard, as in a browser. */
    async function glideAfter(frames: readonly number[], restMs = 0): Promise<number> {
      view.content.height = 10_000;
      const began = engine.clock.nowMs();
      let events = flick(restMs);
      for (let i = 0; events.length > 0; i++) {
        const frame = frames[i] ?? 1000 / 60;
        const end = engine.clock.nowMs() - began + frame;
        const made = events.filter(({ ms }) => ms <= end);
        events = events.slice(made.length);
        for (const [at, { ms, y, how }] of made.entries())
          if (how !== 'touchMove' || made[at + 1]?.how !== 'touchMove') input[how](0, 0, y, began + ms);
        game.step(frame / 1000);
      }
      await game.run(4);
      return view.getScrollOffset().y;
    }

    it.each([
      ['in the middle of it', [16, 16, 60]],
      ['at its end', [16, 16, 16, 16, 90]],
      ['around all of it', [200]],
    ])('a slow frame %s flings it as far as quick ones do', async (_, frames) => {
      const usual = await glideAfter([]);
      view.scrollToOffset({ y: 0 });
      const way = await glideAfter(frames);
      expect(usual).toBeGreaterThan(400);
      expect(way / usual).toBeGreaterThan(0.85);
      expect(way / usual).toBeLessThan(1.15);
    });

    it.each([[[]], [[16, 300]], [[400]]])(
      'a finger that rests before it leaves flings nothing, with frames of %j ms',
      async (frames) => {
        expect(await glideAfter(frames, 130)).toBeCloseTo(180);
      },
    );
  });

  it.each([
    ['a flick of 60 ms', { holdMs: 0, step: 20, expected: 880 }],
    ['a finger that rests on it before its flick', { holdMs: 300, step: 20, expected: 880 }],
    ['a finger that creeps past the length of a tap', { holdMs: 0, step: 2, expected: 88 }],
  ])('is flung by %s as fast as that went', async (_, { holdMs, step, expected }) => {
    view.content.height = 10_000;
    const began = engine.clock.nowMs();
    input.touchStart(0, 0, 0, began - holdMs);
    for (let i = 1; i <= 7; i++) input.touchMove(0, 0, step * i, began + 8 * i);
    input.touchEnd(0, 0, 7 * step, began + 64);
    await game.run(4);
    expect(Math.abs(view.getScrollOffset().y / expected - 1)).toBeLessThan(0.15);
  });

  it('springs back from beyond its ends', async () => {
    await game.drag('button', 0, -100, { steps: 5, release: false });
    expect(view.getScrollOffset().y).toBeLessThan(-30);
    game.touchEnd(0, -100);
    await game.run(view.bounceTime + 0.1);
    expect(view.getScrollOffset().y).toBe(0);
  });

  it('comes back even when the touched row dies in mid-drag', async () => {
    game.find('button').off('touchcancel');
    await game.drag('button', 0, -100, { steps: 5, release: false });
    game.find('button').destroy();
    game.touchEnd(0, -100);
    await game.run(0.5);
    expect(view.getScrollOffset().y).toBe(0);
  });

  it('shows no emptiness when its content gets shorter', () => {
    view.scrollToOffset({ y: 340 });
    game.step();
    view.content.height = 300;
    game.step();
    expect(view.getScrollOffset().y).toBe(50);
  });

  it('follows the mouse wheel to its end, and only where nothing lies over it', async () => {
    const turn = (y: number) => turnWheel({ x: 0, y: 0 }, { x: 0, y });
    turn(100);
    turn(100);
    await game.run(0.2);
    expect(view.getScrollOffset().y).toBe(200);
    turn(1000);
    await game.run(0.2);
    expect(view.getScrollOffset().y).toBe(340);
    game.scene.addChild(new GameNode('dialog', { width: 300, height: 300 })).addComponent(BlockInput);
    turn(-100);
    await game.run(0.2);
    expect([view.getScrollOffset().y, events.at(-1)]).toEqual([340, 'ended']);
  });

  it('hands the wheel to the list around it once it is at its end', async () => {
    const inner = view.content.addChild(new GameNode('inner', { width: 100, height: 50, y: -125 }));
    const row = inner.addChild(new GameNode('row', { width: 160, height: 50, anchorX: 0, x: -50 }));
    const strip = inner.addComponent(ScrollView, { content: row, horizontal: true, vertical: false });
    for (let turns = 0; turns < 2; turns++) {
      turnWheel({ x: 0, y: 0 }, { x: 0, y: 60 });
      await game.run(0.2);
    }
    expect([strip.getScrollOffset().x, view.getScrollOffset().y]).toEqual([-60, 60]);
  });

  it('counts sideways offsets down from 0 and takes distances as well', () => {
    view.horizontal = true;
    view.content.setContentSize(500, 250);
    view.content.setAnchorPoint(0, 1);
    view.content.x = -150;
    view.scrollToOffset({ x: 120 });
    expect(view.getScrollOffset()).toEqual({ x: -120, y: 0 });
    view.scrollToOffset({ x: -80 });
    expect(view.getScrollOffset().x).toBe(-80);
  });
});
