import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { ChannelLoadResult } from '../channel/ChannelLoadResult';
import { GameDataManager } from './GameDataManager';
import { calculatePlayerDataChecksum, type PlayerDataPayload } from './GameDataTypes';
import { FaultyDriver } from './testing/FaultyDriver';
import { savePayload } from './testing/savePayload';

let game: HeadlessGame;
let driver: FaultyDriver;

beforeEach(() => {
  game = startHeadless();
  driver = new FaultyDriver();
});
afterEach(() => game.dispose());

/** Starts on a channel without save review; answers the discoveries it starts with. */
async function start(
  load: (local: PlayerDataPayload | null) => ChannelLoadResult | Promise<never>,
  confirmNewStart?: () => Promise<boolean>,
) {
  const data = new GameDataManager();
  const resolvePlayerData = async (local: PlayerDataPayload | null) => load(local);
  const account = { channelId: 'web', sdkId: 'player', localDriver: driver };
  await data.initialize({ ...account, resolvePlayerData, confirmNewStart });
  return { data, discoveries: data.discoveryModel.getSnapshot() };
}

async function playBefore(): Promise<void> {
  const { data } = await start((local) => ({ success: true, data: local }));
  data.discoveryModel.markDiscovered('local');
  data.saveDiscovery();
}

const remote = savePayload({ discovery: ['remote'], foodStreet: {} }, { revision: 7 });
const unreachable = async () => {
  throw new Error('network');
};

describe('the save that the game starts with', () => {
  it.each([
    ['the channel fails', unreachable],
    ['the channel reports a failure', () => ({ success: false, data: null, errorCode: 'x' })],
    ['the channel has nothing', () => ({ success: true, data: null })],
    ['the channel has the save of somebody else', () => ({ success: true, data: { ...remote, accountKey: 'other' } })],
    ['the channel has a broken save', () => ({ success: true, data: { ...remote, checksum: '00000000' } })],
  ])('is the local one when %s', async (_, load) => {
    await playBefore();
    const before = new Map(driver.texts);
    expect((await start(load)).discoveries).toEqual(['local']);
    expect(driver.texts).toEqual(before);
  });

  it.each([
    ['nothing', null, 'local_player_data_invalid_and_remote_missing'],
    ['a broken save', { ...remote, checksum: '00000000' }, 'channel_player_data_invalid'],
  ])('is none when the record is torn and the channel has %s', async (_, data, message) => {
    await playBefore();
    driver.texts.set(driver.saveKey(), '{"accountKey');
    await expect(start(() => ({ success: true, data }))).rejects.toThrow(message);
    await expect(start(unreachable)).rejects.toThrow('network');
    expect([...driver.texts.values()]).toEqual(['{"accountKey']);
  });

  it('is a new one when nothing can replace the torn record and the player agrees; the record is kept', async () => {
    await playBefore();
    const key = driver.saveKey();
    driver.texts.set(key, '{"accountKey');
    const nothing = () => ({ success: true, data: null });
    const agree = vi.fn(async () => true);
    await expect(start(unreachable, agree)).rejects.toThrow('network');
    expect(agree).not.toHaveBeenCalled(); // the channel may still have the save
    await expect(start(nothing, async () => false)).rejects.toThrow('local_player_data_invalid_and_remote_missing');
    expect([...driver.texts.values()]).toEqual(['{"accountKey']);

    expect((await start(nothing, agree)).discoveries).toEqual([]);
    expect(driver.texts.get(`${key}:invalid_backup`)).toBe('{"accountKey');
    await playBefore();
    expect((await start(nothing)).discoveries).toEqual(['local']);
  });

  it('is the mended one when the channel has only the name of the player', async () => {
    await playBefore();
    const key = driver.saveKey();
    driver.texts.set(key, driver.texts.get(key)!.slice(0, -30));
    const profile = savePayload({}, { revision: 0 }, { nickname: '小满' });
    const { discoveries } = await start(() => ({ success: true, data: profile, requiresSync: true }));
    expect(discoveries).toEqual(['local']);
  });

  it('is the one of the channel when the record is torn', async () => {
    await playBefore();
    const key = driver.saveKey();
    driver.texts.set(key, '{"accountKey');
    const { data, discoveries } = await start(() => ({ success: true, data: remote, syncedRevision: 7 }));
    expect([discoveries, data.readPlayerDataForSync()]).toEqual([['remote'], null]);
    expect(driver.texts.get(`${key}:invalid_backup`)).toBe('{"accountKey');
  });

  it.each([
    ['{shops:cafe', 'the save of the channel', remote],
    ['{shops:cafe', 'a new start', null],
    ['[404,404]', 'a new start', null],
  ])('keeps the unreadable street %s with its record when %s replaces it', async (street, _, data) => {
    await playBefore();
    const key = driver.saveKey();
    const record = JSON.parse(driver.texts.get(key)!);
    record.data.commonData.foodStreet = street;
    record.checksum = calculatePlayerDataChecksum(JSON.stringify(record.data));
    driver.texts.set(key, JSON.stringify(record));
    const load = () => ({ success: true, data, syncedRevision: data?.revision });
    await start(load, async () => true);
    expect(driver.texts.get(`${key}:invalid_backup`)).toContain(street);
  });

  it('is uploaded when the channel never had it', async () => {
    const legacy = { ...remote, revision: 0 };
    const { data } = await start(() => ({ success: true, data: legacy, syncedRevision: 0, requiresSync: true }));
    expect(data.readPlayerDataForSync()).toMatchObject({ revision: 1, lastSyncedRevision: 0 });
  });
});
