import { type HeadlessGame, startHeadless } from '@engine/testing';
import { commitPlayerDataChange } from '@loader/data/commitPlayerDataChange';
import { GameDataManager } from '@loader/data/GameDataManager';
import { getPlayerUploadArchive } from '@loader/data/PlayerArchiveCodec';
import { addPlay, createRunId, type Plays } from '@loader/data/savePlays';
import type { Benchmark } from './Benchmark.ts';

let game: HeadlessGame;
let data: GameDataManager;

/** A list of entries numbered like the game's own. */
const list = <T>(length: number, entry: (index: number) => T): T[] =>
  Array.from({ length }, (_, index) => entry(index));
const elementId = (index: number) => `iced_jasmine_milk_tea_${index}`;
const record = (index: number) => ({ id: elementId(index), day: '2026-08-12', count: index, notes: ['"甜"', '清爽'] });

/** A player at the end of the game: 1,500 discoveries, every section filled, and as many starts as a save names. */
function fillSave(): void {
  const player = data.playerStateModel;
  for (let index = 0; index < 1500; index++) {
    data.discoveryModel.markDiscovered(elementId(index));
    player.markRecipeDiscovered(`recipe_${elementId(index)}`);
    player.recordElementUsed(elementId(index));
    player.markNewElement(elementId(index));
    player.recordFailedMerge([elementId(index), elementId(index + 1)]);
  }
  for (let index = 0; index < 200; index++) {
    player.markTaskClaimed(`task_${index}`);
    player.incrementDailyCounter(`food_street_ad:rule:${index}`);
    player.markLockedElementRevealed(elementId(2000 + index));
    data.discoveryModel.markDiscoveredByMentorship(elementId(1500 + index));
  }
  data.collectionData.load({ claimed_collection_group_ids: list(78, (index) => `collection_group_${index}`) });
  data.savePlayerStateAndDiscovery();
  data.saveTutorial();
  data.saveCollection();
  const shops = Object.fromEntries(list(16, (index) => [`shop_${index}`, { level: 5, projects: { plating: 9 } }]));
  const menus = Object.fromEntries(
    list(16, (index) => [`shop_${index}`, { signature: list(4, elementId), support: [] }]),
  );
  data.saveFoodStreet({ ...data.foodStreetData.getData(), shops, menus });
  for (const section of ['barJournal', 'regularGuestStory', 'shopCatNaigai', 'phase2Bar', 'phase3Street']) {
    data.saveOtherExtensionData(section, list(100, record));
  }
  const storage = data.requireLocalStorage();
  const plays = list(400, createRunId).reduce<Plays>(addPlay, []);
  commitPlayerDataChange(storage, storage.exportPlayerData(), { plays });
}

async function load(): Promise<void> {
  data = new GameDataManager();
  await data.initialize({ channelId: 'web', sdkId: 'player' });
}

async function setup(): Promise<() => void> {
  game = startHeadless();
  await load();
  fillSave();
  return () => game.dispose();
}

const commit: Benchmark = {
  name: 'late-game save: commit of a merge',
  unit: 'ms',
  limit: 10,
  setup,
  run() {
    data.addCurrency('soft_currency', 1);
    data.playerStateModel.incrementCounter('success_recipe_count');
    data.savePlayerStateAndDiscovery();
  },
};

const extension: Benchmark = {
  name: 'late-game save: record of one feature',
  unit: 'ms',
  limit: 10,
  setup,
  run: () => void data.saveOtherExtensionData('dailyFortune', { at: game.storage.keys().length + Math.random() }),
};

const reading: Benchmark = {
  name: 'late-game save: reading the record of one feature',
  unit: 'ms',
  limit: 0.05,
  setup,
  run: () => void data.getOtherExtensionData('phase2Bar'),
};

const loading: Benchmark = { name: 'late-game save: loading', unit: 'ms', limit: 30, setup, run: load };

const upload: Benchmark = {
  name: 'late-game save: packing an upload',
  unit: 'ms',
  setup,
  run() {
    data.addCurrency('soft_currency', 1);
    data.savePlayerState();
    getPlayerUploadArchive(data.readPlayerDataForSync()!);
  },
};

export default [commit, extension, reading, loading, upload];
