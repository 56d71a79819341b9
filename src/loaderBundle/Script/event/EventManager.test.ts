import { installHost } from '@engine';
import { afterEach, expect, it, vi } from 'vitest';
import { EventBus } from './EventManager';
import { GameEvent } from './GameEvent';

const { APP_RUNTIME_READY, SCENE_MAIN_READY } = GameEvent;
const log = { info: vi.fn(), warn: vi.fn(), error: vi.fn() };
const before = installHost({ log });
afterEach(() => void installHost(before));

it('runs the others when a listener fails, leaves or takes another one away', () => {
  const bus = new EventBus();
  const calls: string[] = [];
  const leaver = {};
  const victim = {};
  bus.on(APP_RUNTIME_READY, () => calls.push('first'), {});
  bus.on(
    APP_RUNTIME_READY,
    () => {
      bus.targetOff(leaver);
      bus.targetOff(victim);
      throw new Error('broken view');
    },
    leaver,
  );
  bus.on(APP_RUNTIME_READY, () => calls.push('removed'), victim);
  bus.on(APP_RUNTIME_READY, () => calls.push('last'), {});

  bus.emit(APP_RUNTIME_READY, {});
  bus.emit(APP_RUNTIME_READY, {});

  expect(calls).toEqual(['first', 'last', 'first', 'last']);
});

it('delivers a once listener once, also when it emits the event itself, with its target as receiver', () => {
  const bus = new EventBus();
  const owner = {
    count: 0,
    hear() {
      this.count++;
      bus.emit(APP_RUNTIME_READY, {});
    },
  };
  bus.once(APP_RUNTIME_READY, owner.hear, owner);
  bus.emit(APP_RUNTIME_READY, {});
  expect(owner.count).toBe(1);
});

it('forgets single listeners, a whole target and everything', () => {
  const bus = new EventBus();
  const owner = {};
  const [a, b] = [vi.fn(), vi.fn()];
  bus.on(APP_RUNTIME_READY, a, owner);
  bus.on(APP_RUNTIME_READY, b, owner);
  bus.once(SCENE_MAIN_READY, b, owner);
  bus.off(APP_RUNTIME_READY, a, owner);
  bus.emit(APP_RUNTIME_READY, {});
  expect([a.mock.calls.length, b.mock.calls.length]).toEqual([0, 1]);

  bus.targetOff(owner);
  bus.on(APP_RUNTIME_READY, a, owner);
  bus.clear();
  bus.emit(APP_RUNTIME_READY, {});
  bus.emit(SCENE_MAIN_READY, {});
  expect([a.mock.calls.length, b.mock.calls.length]).toEqual([0, 1]);
});
