import { engine } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventBus } from '../event/EventManager';
import type { EventPayloadMap } from '../event/EventPayloadMap';
import { GameEvent } from '../event/GameEvent';
import { GameDataManager } from './GameDataManager';
import { FaultyDriver } from './testing/FaultyDriver';

let game: HeadlessGame;
let driver: FaultyDriver;

beforeEach(() => {
  game = startHeadless();
  driver = new FaultyDriver();
});
afterEach(() => game.dispose());

async function launch() {
  const events = new EventBus();
  const notices: EventPayloadMap[typeof GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED][] = [];
  events.on(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED, (notice) => notices.push(notice), engine);
  const restart = vi.fn();
  const confirmNewStart = vi.fn(async () => true);
  const resolvePlayerData = async () => ({ success: true, data: null });
  const options = { channelId: 'web', sdkId: 'amy', localDriver: driver, restart, confirmNewStart, resolvePlayerData };
  const data = await new GameDataManager().initialize(options, events);
  events.emit(GameEvent.SCENE_MAIN_READY, {});
  const earn = () => data.transact(() => data.addCurrency('soft_currency', 5));
  return { data, notices, restart, confirmNewStart, earn };
}

it.each<[string, () => unknown, string]>([
  ['the store is full', () => Object.assign(driver, { fault: 'full' }), '存档无法保存'],
  ['the record vanishes', () => driver.texts.clear(), '存档无法读取'],
  ['another window goes on', async () => (await launch()).earn(), '存档已更新'],
])('when %s the player is told, again at the next refused action, and may restart', async (_, happen, title) => {
  const { notices, restart, earn } = await launch();
  await happen();
  expect(earn).toThrow();
  expect(earn).toThrow();
  expect(notices.map(({ data }) => data.title)).toEqual([title]);
  notices[0]!.onClosed!();
  expect(earn).toThrow();
  expect([notices.length, restart.mock.calls.length]).toEqual([2, 0]);
  notices[1]!.data.rightButton!.callback!();
  expect(restart).toHaveBeenCalledOnce();
});

it.each<[string, (key: string) => unknown]>([
  ['cleared', () => driver.texts.clear()],
  ['damaged', (key) => driver.texts.set(key, driver.texts.get(key)!.slice(0, 50))],
  ['cleared, and full until the restart', () => Object.assign(driver, { fault: 'full' }).texts.clear()],
])('a store that is %s while the game runs costs nothing that was saved', async (_, happen) => {
  const { notices, earn } = await launch();
  earn();
  happen(driver.saveKey());
  expect(earn).toThrow();
  driver.fault = null;
  notices[0]!.data.rightButton!.callback!();
  const { data, confirmNewStart } = await launch();
  expect([data.getCurrency('soft_currency'), confirmNewStart.mock.calls.length]).toEqual([5, 0]);
});

it.each([
  [4_000_000, true],
  [4_999_990, false],
])('starts anew after a damaged record of %i characters; it is kept: %s', async (length, isKept) => {
  await launch();
  const key = driver.saveKey();
  driver.texts.set(key, 'x'.repeat(length));
  driver.capacity = 5_000_000;
  const { confirmNewStart, earn } = await launch();
  earn();
  expect(confirmNewStart).toHaveBeenCalledOnce();
  expect(driver.texts.get(`${key}:invalid_backup`)?.length).toBe(isKept ? length : undefined);
  expect((await launch()).data.getCurrency('soft_currency')).toBe(5);
});

it('goes on saving and uploading at the highest revision', async () => {
  await launch();
  const key = driver.saveKey();
  const record = JSON.parse(driver.texts.get(key)!);
  const revision = Number.MAX_SAFE_INTEGER;
  driver.texts.set(key, JSON.stringify({ ...record, revision, synced: { revision, checksum: record.checksum } }));
  const { data, earn } = await launch();
  earn();
  earn();
  expect(data.readPlayerDataForSync()).not.toBeNull();
  expect((await launch()).data.getCurrency('soft_currency')).toBe(10);
});
