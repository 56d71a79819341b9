import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { realTables } from '../../../../tests/realTables';
import { PlatformManager } from '../channel/PlatformManager';
import { startOnChannel } from '../channel/testing/startOnChannel';
import { TestCloud, TestPlatform } from '../channel/testing/TestPlatform';
import { GameDataManager } from '../data/GameDataManager';
import { LocalDataStorage } from '../data/LocalDataStorage';
import { createDefaultLocalDriver } from '../data/LocalStorageDriver';
import { getPlayerUploadArchive } from '../data/PlayerArchiveCodec';
import { savePayload } from '../data/testing/savePayload';
import { elementName } from '../service/shared/barTables';
import { FixtureWorld } from '../service/testing/FixtureWorld';

const data = GameDataManager.instance;
const idOf = (name: string) => realTables().elements!.find((element) => element.name === name)!.id!;
const namesOf = (ids: readonly string[]) => ids.map(elementName);
const drinksHere = () => namesOf(data.discoveryModel.getSnapshot());

/** As the game stored it before the first release. */
const OLD_SAVE = savePayload(
  {
    discovery: ['milk', 'milk_tea', 'cafe_au_lait', 'mango_milkshake', 'adonis'],
    progress: {
      discoveredRecipeIds: ['recipe_cafe_au_lait'],
      failedMergeAttempts: { 'adonis+cafe_au_lait+milk': 2 },
    },
    uiState: { favoriteElementIds: ['mango_milkshake', 'milk_tea'], elementUseCounts: { cafe_au_lait: 3 } },
  },
  { revision: 4, plays: [['monday', 3]] },
  { nickname: 'adonis' },
);
const OLD_DRINKS = ['牛奶', '奶茶', '牛奶咖啡', '芒果牛奶', '蓝色夏威夷'];

let game: HeadlessGame;
let cloud: TestCloud;

beforeEach(async () => {
  game = startHeadless();
  await FixtureWorld.create({ tables: realTables() });
  cloud = new TestCloud();
});
afterEach(() => {
  data.reset();
  game.dispose();
});

const start = () => startOnChannel(new TestPlatform(cloud, 'player'));

function putOnDevice(save = OLD_SAVE, isUploaded = false): void {
  const storage = new LocalDataStorage(createDefaultLocalDriver());
  storage.initialize('test', 'player');
  const mark = isUploaded && { lastSyncedRevision: save.revision, lastSyncedChecksum: save.checksum };
  storage.runUnplayed(() => storage.commitPlayerData(JSON.parse(save.serializedData), { ...save, ...mark }));
}

it('shows the same drinks wherever a save names them, also without the cloud, and leaves its other words alone', async () => {
  putOnDevice();
  cloud.fault = 'down';
  await start();
  const player = data.playerStateModel.getSnapshot();
  expect(drinksHere()).toEqual(OLD_DRINKS);
  expect(namesOf(player.favoriteElementIds)).toEqual(['芒果牛奶', '奶茶']);
  expect(player.elementUseCounts).toEqual({ [idOf('牛奶咖啡')]: 3 });
  expect(player.discoveredRecipeIds).toEqual([`recipe_${idOf('牛奶咖啡')}`]);
  expect(data.playerStateModel.getFailedMergeCount(['milk', idOf('牛奶咖啡'), idOf('蓝色夏威夷')])).toBe(2);
  expect(player.nickname).toBe('adonis');
});

it('shows the same drinks where a damaged save has to be mended without a kept one', async () => {
  putOnDevice();
  const device = createDefaultLocalDriver();
  const key = 'synthesis:test:player:player_save_v2';
  device.setItem(key, device.getItem(key)!.slice(0, -99));
  const platform = new TestPlatform(cloud, 'player');
  vi.spyOn(platform, 'supportsSaveReview', 'get').mockReturnValue(false);
  await startOnChannel(platform);
  expect(drinksHere()).toEqual(OLD_DRINKS);
});

it('leaves the ids of today alone where a save holds both', async () => {
  putOnDevice(savePayload({ discovery: [idOf('牛奶咖啡'), 'soy_milk_tea', 'adonis'] }));
  await start();
  expect(drinksHere()).toEqual(['牛奶咖啡', '豆乳奶茶', '蓝色夏威夷']);
});

it.each([
  ['热奶茶', 'of a beginner from before the first release'],
  ['豆乳奶茶', 'of today'],
])('knows by its journal that "soy_milk_tea" is %s in a save %s', async (resultName) => {
  const recentCrafts = [{ resultId: 'soy_milk_tea', resultName }];
  putOnDevice(savePayload({ discovery: ['milk_tea', 'soy_milk_tea'], other: { barJournal: { recentCrafts } } }));
  await start();
  expect(drinksHere()).toEqual(['奶茶', resultName]);
});

it.each(['old', 'new'])('asks nobody while devices change over one by one, the %s one first', async (first) => {
  cloud.saves.set('player', getPlayerUploadArchive(OLD_SAVE));
  if (first === 'old') putOnDevice(OLD_SAVE, true);
  await start();
  data.discoveryModel.markDiscovered(idOf('芒果奶昔'));
  data.saveDiscovery();
  expect((await PlatformManager.instance.syncPlayerData(data.readPlayerDataForSync()!)).success).toBe(true);

  putOnDevice(OLD_SAVE, true);
  await start();
  expect([data.hasPendingSaveReview(), drinksHere()]).toEqual([false, [...OLD_DRINKS, '芒果奶昔']]);
});
