/*
 * Times merges that each discover something new: headless through `MergeService` alone, and in
 * Chromium on the whole board. `setup` builds the service that all headless runs share.
 */
import { startHeadless } from '@engine/testing';
import { MergeService } from '@loader/service/merge/MergeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import type { Benchmark } from './Benchmark.ts';
import { elementId, inputsOf, largeTables } from './largeWorld.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const DISCOVERED = 1500;

let service: MergeService;
/**
 * Indexes 0 to 1,499 are discovered in `setup`, so the first run takes 1,500. It goes up with each
 * run, because an element is new only once.
 */
let next = DISCOVERED;

const newDiscovery: Benchmark = {
  name: 'merge with a new discovery at 1,500 discoveries',
  unit: 'ms',
  limit: 8,
  async setup() {
    const game = startHeadless();
    const discovered = Array.from({ length: DISCOVERED }, (_, index) => elementId(index));
    const world = await FixtureWorld.create({ tables: largeTables, discovered });
    for (const id of discovered) world.data.playerStateModel.markRecipeDiscovered(`recipe_${id}`);
    service = new MergeService(world.config, world.data, world.events, () => {});
    return () => game.dispose();
  },
  run() {
    const result = service.merge([...new Set(inputsOf(next++))]);
    // Without this check, a merge that fails or finds something known would count as a sample.
    if (!result.ok || !result.isNewDiscovery) throw new Error(`no new discovery: ${JSON.stringify(result)}`);
  },
};

const onTheBoard: Benchmark = {
  name: 'the same on the board with every feature and all its settlements, saved, in Chromium',
  unit: 'ms',
  limit: 12,
  samples: () => timesInBrowser('merge', 'mergeTimes'),
};

export default [newDiscovery, onTheBoard];
