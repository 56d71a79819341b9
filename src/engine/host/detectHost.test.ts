import { afterEach, expect, it, vi } from 'vitest';
import { engine } from '../core/engine';
import { startHeadless } from '../testing';
import { detectHost } from './detectHost';
import { FrameLoop } from './FrameLoop';

afterEach(() => vi.unstubAllGlobals());

const fails = () => {
  throw new Error('the host has failed');
};

it.each([
  ['a plain page', {}],
  ['data that a message could carry', { tt: { getSystemInfoSync: 'yes' }, AndroidHost: 'yes' }],
  [
    'a frame or element of that name',
    Object.create({ tt: { getSystemInfoSync() {} }, AndroidHost: { callStatic() {} } }),
  ],
])('sees no host in %s', (_, page) => {
  expect(detectHost(page)).toEqual({});
});

it.each([
  [() => ({ platform: 'ios' }), 'iOS'],
  [fails, 'Unknown'],
])('takes the system from a mini-game runtime', (getSystemInfoSync, os) => {
  const { system } = detectHost({ tt: { getSystemInfoSync } });
  expect(system).toEqual({ platform: 'bytedance-mini-game', os, isNative: false, isBrowser: false });
});

it("answers for an app's file operations that are missing, raise or talk nonsense", () => {
  const files = detectHost({ AndroidHost: { callStatic() {}, writeText: fails, readText: () => 7 } }).files!;
  const answers = [files.writableDir(), files.writeText('/a', ''), files.readText('/a'), files.remove('/a')];
  expect(answers).toEqual(['', false, null, false]);
});

it('goes out of sight and comes back when the mini-game runtime says so', () => {
  const miniGame = { onHide: vi.fn(), onShow: vi.fn() };
  const game = startHeadless({ host: { miniGame } });
  for (const name of ['document', 'window']) vi.stubGlobal(name, { addEventListener() {} });
  for (const name of ['setTimeout', 'requestAnimationFrame', 'cancelAnimationFrame']) vi.stubGlobal(name, () => 0);
  new FrameLoop(() => {}).start();
  miniGame.onHide.mock.calls[0]![0]();
  expect(engine.isHidden).toBe(true);
  miniGame.onShow.mock.calls[0]![0]();
  expect(engine.isHidden).toBe(false);
  game.dispose();
});
