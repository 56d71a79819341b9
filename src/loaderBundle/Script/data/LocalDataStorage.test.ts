import { describe, expect, it, vi } from 'vitest';
import { calculatePlayerDataChecksum, type PlayerDataArchive } from './GameDataTypes';
import { LocalDataStorage } from './LocalDataStorage';
import { FaultyDriver } from './testing/FaultyDriver';

const archive = (economy = '{"energy":1}'): PlayerDataArchive => ({ playerProfile: null, commonData: { economy } });
const checksumOf = (data: PlayerDataArchive) => calculatePlayerDataChecksum(JSON.stringify(data));

function open(driver = new FaultyDriver(), onWriteFailed = () => {}) {
  const storage = new LocalDataStorage(driver, onWriteFailed);
  storage.initialize(' web ', ' 玩家:1 ');
  return { driver, storage };
}

describe('the local save', () => {
  it('starts empty and writes nothing by being read', () => {
    const { driver, storage } = open();
    expect(storage.loadSyncState()).toEqual({ revision: 0, lastSyncedRevision: 0 });
    expect(storage.exportPlayerData()).toEqual({ playerProfile: null, commonData: {} });
    expect(driver.writes).toBe(0);
  });

  it('is one record per account in its fixed form', () => {
    const { driver, storage } = open();
    storage.commitPlayerData(archive(), { revision: 1, lastSyncedRevision: 0 });
    const checksum = checksumOf(archive());
    expect([...driver.texts]).toEqual([
      [
        'synthesis:web:%E7%8E%A9%E5%AE%B6%3A1:player_save_v2',
        `{"accountKey":"玩家:1","revision":1,"checksum":"${checksum}",` +
          '"data":{"playerProfile":null,"commonData":{"economy":"{\\"energy\\":1}"}},"synced":null,' +
          `"plays":${JSON.stringify(storage.loadPlays())}}`,
      ],
    ]);
  });

  it('holds exactly the compact JSON of the archive, whatever its names and texts are', () => {
    const text =
      '{"later":[1,{"a":null}],"playerProfile":{"nickname":"\\"茶\\" 🍵","tags":{"x":[]}},' +
      '"commonData":{"7":"","__proto__":"{}","other":"\\"\\\\n\\ud800\\""},"__proto__":{"b":2}}';
    expect(JSON.stringify(JSON.parse(text))).toBe(text);
    const { driver, storage } = open();
    storage.commitPlayerData(JSON.parse(text), { revision: 1, lastSyncedRevision: 0 });
    for (const { storage: opened } of [{ storage }, open(driver)]) {
      expect(opened.exportPlayerDataText()).toBe(text);
    }
    expect(JSON.parse(driver.texts.get(driver.saveKey())!).checksum).toBe(calculatePlayerDataChecksum(text));
  });

  it('takes confirmations forward only', () => {
    const { storage } = open();
    const confirm = (lastSyncedRevision: number, lastSyncedChecksum: string) =>
      storage.saveSyncState({ revision: 2, lastSyncedRevision, lastSyncedChecksum });
    storage.commitPlayerData(archive(), { revision: 2, lastSyncedRevision: 0 });
    expect(() => confirm(2, '00000000')).toThrow('local_player_data_confirmation_mismatch');
    confirm(2, checksumOf(archive()));
    confirm(1, '00000000');
    expect(storage.loadSyncState()).toMatchObject({ lastSyncedRevision: 2, lastSyncedChecksum: checksumOf(archive()) });
    expect(() => storage.saveSyncState({ revision: 3, lastSyncedRevision: 3 })).toThrow('revision_mismatch');
  });

  it.each([
    ['a sync state beyond the revision', { revision: 4, lastSyncedRevision: 5 }],
    ['a revision that is no exact number', { revision: 2 ** 53, lastSyncedRevision: 0 }],
    ['a marker that contradicts the archive', { revision: 4, lastSyncedRevision: 4, lastSyncedChecksum: '00000000' }],
  ])('refuses %s without writing', (_, state) => {
    const { driver, storage } = open();
    expect(() => storage.commitPlayerData(archive(), state)).toThrow('local_player_data_commit_invalid');
    expect(driver.writes).toBe(0);
  });

  it.each([
    ['torn', (text: string) => text.slice(0, 60)],
    ['of another account', (text: string) => text.replace('玩家:1', '玩家:2')],
    ['changed by hand', (text: string) => text.replace('energy\\":1', 'energy\\":9')],
  ])('never overwrites a record that is %s, unless it is recovered', (_, damage) => {
    const { driver, storage } = open();
    storage.commitPlayerData(archive(), { revision: 1, lastSyncedRevision: 0 });
    const key = driver.saveKey();
    const damaged = damage(driver.texts.get(key)!);
    driver.texts.set(key, damaged);

    const { storage: reopened } = open(driver);
    expect(reopened.hasInvalidPlayerData()).toBe(true);
    const commit = () => reopened.commitPlayerData(archive(), { revision: 2, lastSyncedRevision: 0 });
    expect(commit).toThrow('local_player_data_unavailable');
    expect(driver.texts.get(key)).toBe(damaged);

    reopened.recoverInvalidPlayerData(archive('{}'), { revision: 5, lastSyncedRevision: 0 });
    expect(reopened.exportPlayerData()).toEqual(archive('{}'));
    expect(driver.texts.get(`${key}:invalid_backup`)).toBe(damaged);
  });

  it('is out of use after a record vanished or a write failed, and says so once', () => {
    const { driver, storage } = open();
    storage.commitPlayerData(archive(), { revision: 1, lastSyncedRevision: 0 });
    driver.texts.clear();
    expect(() => storage.exportPlayerData()).toThrow('local_player_data_missing');

    const onWriteFailed = vi.fn();
    const full = open(new FaultyDriver(), onWriteFailed);
    full.driver.fault = 'full';
    const commit = () => full.storage.commitPlayerData(archive(), { revision: 1, lastSyncedRevision: 0 });
    expect(commit).toThrow('QuotaExceededError');
    full.driver.fault = null;
    expect(commit).toThrow('local_player_data_unavailable');
    expect(onWriteFailed).toHaveBeenCalledOnce();
  });

  it('reads a marker that contradicts the record as none', () => {
    const { driver, storage } = open();
    storage.commitPlayerData(archive(), { revision: 1, lastSyncedRevision: 0 });
    const record = driver.texts.get(driver.saveKey())!;
    driver.texts.set(driver.saveKey(), record.replace('null}', '{"revision":2,"checksum":"0000000a"}}'));
    expect(open(driver).storage.loadSyncState()).toEqual({ revision: 1, lastSyncedRevision: 0 });
  });
});
