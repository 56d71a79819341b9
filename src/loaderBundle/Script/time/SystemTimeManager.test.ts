import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CorrectedClock } from './SystemTimeManager';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const midnight = new Date(2026, 7, 12).getTime();

let game: HeadlessGame;
let clock: CorrectedClock;
beforeEach(() => {
  game = startHeadless({ deviceNowMs: midnight + 12 * HOUR });
  clock = new CorrectedClock();
});
afterEach(() => {
  vi.unstubAllEnvs();
  clock.dispose();
  game.dispose();
});

it('goes on at real speed whatever the device clock does', async () => {
  clock.init(midnight + 5 * HOUR);
  game.setDeviceTime(midnight + 300 * HOUR);
  await game.run(2);
  expect(clock.getNowMs()).toBeCloseTo(midnight + 5 * HOUR + 2000, -2);
  expect(clock.getNowSec()).toBe(Math.floor(clock.getNowMs() / 1000));
});

it.each(['UTC', 'Asia/Shanghai', 'America/New_York'])("begins a day at the player's own midnight, in %s", (zone) => {
  vi.stubEnv('TZ', zone);
  const midnight = new Date(2026, 7, 12).getTime();
  const keys = [-1, 0, 24 * HOUR - 1, 24 * HOUR].map((ms) => {
    clock.init(midnight + ms);
    return clock.getTodayKey();
  });
  // The seconds at which the date begins in UTC+8, wherever the player is.
  expect(keys).toEqual(['1786377600', '1786464000', '1786464000', '1786550400']);
  clock.init(midnight + 5 * HOUR);
  expect(clock.getTodayStartMs()).toBe(midnight);
});

it('reports midnight once while the game stays open', async () => {
  const onNewDay = vi.fn();
  clock.setDailyRefreshHandler(onNewDay);
  clock.init(midnight - 1500);
  await game.run(4);
  clock.checkDailyRefresh();
  expect(onNewDay).toHaveBeenCalledTimes(1);
  expect(onNewDay.mock.calls[0]![0]).toMatchObject({ dayKey: '1786464000', refreshMs: midnight });
});

it.each([
  { name: 'waits out a small step back just after midnight', backMs: 5 * MINUTE, newDays: 0, nowMs: midnight + MINUTE },
  { name: 'takes a large step back at once', backMs: HOUR, newDays: 1, nowMs: midnight + MINUTE - HOUR },
])('$name', async ({ backMs, newDays, nowMs }) => {
  const onNewDay = vi.fn();
  clock.setDailyRefreshHandler(onNewDay);
  clock.init(midnight + MINUTE, async () => midnight + MINUTE - backMs);
  game.hide();
  game.show();
  await game.run(1);
  expect(Math.abs(clock.getNowMs() - nowMs)).toBeLessThan(1500);
  expect(onNewDay).toHaveBeenCalledTimes(newDays);
});

it.each([
  { name: 'makes up for a sleep that the monotonic clock missed', deviceStepMs: 8 * HOUR, expectedMs: 8 * HOUR },
  { name: 'never goes back with the device', deviceStepMs: -8 * HOUR, expectedMs: 0 },
])('$name', async ({ deviceStepMs, expectedMs }) => {
  clock.init(midnight + 9 * HOUR);
  game.hide();
  game.setDeviceTime(midnight + 12 * HOUR + deviceStepMs);
  game.show();
  await game.settle();
  expect(Math.abs(clock.getNowMs() - (midnight + 9 * HOUR + expectedMs))).toBeLessThan(1500);
});

it("takes no day from the device's date while its server cannot be reached, and catches up when it can", async () => {
  const onNewDay = vi.fn();
  const askServer = vi.fn<() => Promise<number>>().mockRejectedValue(new Error('offline'));
  clock.setDailyRefreshHandler(onNewDay);
  clock.init(midnight + 9 * HOUR, askServer);
  for (const days of [1, 2, 3]) {
    game.hide();
    game.setDeviceTime(midnight + (12 + 24 * days) * HOUR);
    game.show();
    await game.run(1);
  }
  expect(clock.getNowMs()).toBeCloseTo(midnight + 9 * HOUR + 3000, -2);
  expect(onNewDay).not.toHaveBeenCalled();

  askServer.mockClear().mockResolvedValue(midnight + 30 * HOUR);
  await game.run(90);
  expect(askServer).toHaveBeenCalledTimes(1);
  expect(onNewDay).toHaveBeenCalledTimes(1);
});
