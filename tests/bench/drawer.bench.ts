import { MainSceneViewDataBuilder } from '@loader/service/drawer/MainSceneViewDataBuilder';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import type { Benchmark } from './Benchmark.ts';
import { elementId, largeTables } from './largeWorld.ts';
import { benchmarksOf } from './timesInBrowser.ts';

const discoveredIds = Array.from({ length: 1200 }, (_, index) => elementId(index));
const state = {
  discoveredIds,
  discoveredRecipeIds: discoveredIds.map((id) => `recipe_${id}`),
  elementUseCounts: Object.fromEntries(discoveredIds.map((id, index) => [id, index % 7])),
  selectedInputIds: [elementId(3)],
};

let builder: MainSceneViewDataBuilder;
let discoveries = 0;

async function setup(): Promise<undefined> {
  const { config } = await FixtureWorld.create({ tables: largeTables });
  builder = new MainSceneViewDataBuilder(config);
  builder.build(state);
}

const fresh: Benchmark = {
  name: 'drawer: view data after a discovery, at 1,200 discoveries',
  unit: 'ms',
  limit: 30,
  setup,
  run: () => void builder.build({ ...state, discoveredIds: [...discoveredIds, `new_${discoveries++}`] }),
};

const known: Benchmark = {
  name: 'drawer: view data answered from its key',
  unit: 'ms',
  limit: 0.3,
  setup,
  run: () => void builder.build({ ...state }),
};

/** With the real tables and pictures at 1,500 discoveries; drawing included. */
const inBrowser = benchmarksOf('drawer', 'drawer in Chromium');

export default [
  fresh,
  known,
  inBrowser('frame of the grid, flung end to end', 'flingTimes', 4),
  inBrowser('frame that answers a tap on a card', 'tapTimes', 16),
];
