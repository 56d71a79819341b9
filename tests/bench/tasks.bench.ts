import type { ConfigRuntime } from '@loader/config/ConfigRuntime';
import { TaskProgressService } from '@loader/service/task/TaskProgressService';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { realTables } from '../realTables.ts';
import type { Benchmark } from './Benchmark.ts';

const DISCOVERED = 1500;

let config: ConfigRuntime;

async function setup(): Promise<undefined> {
  const tables = realTables();
  const ids = tables.elements!.map(({ id }) => id!);
  const world = await FixtureWorld.create({ tables, discovered: ids.slice(0, DISCOVERED) });
  for (const { id } of tables.recipes!.slice(0, DISCOVERED)) world.data.playerStateModel.markRecipeDiscovered(id!);
  for (const id of ids) world.data.playerStateModel.recordElementUsed(id);
  world.data.tutorialStateModel.markCompleted();
  taskRuntimeService.buildViewData();
  config = world.config;
}

const fresh: Benchmark = {
  name: 'tasks: view data from nothing at 1,500 discoveries',
  unit: 'ms',
  limit: 25,
  setup,
  run() {
    const { gameplayConfigRepo, elementConfigRepo, recipeConfigRepo } = config;
    const service = new TaskProgressService(gameplayConfigRepo, elementConfigRepo, recipeConfigRepo);
    service.build(taskRuntimeService.buildRuntimeState());
  },
};

const unchanged: Benchmark = {
  name: 'tasks: view data when nothing has changed, at 1,500 discoveries',
  unit: 'ms',
  limit: 0.2,
  setup,
  run: () => void taskRuntimeService.buildViewData(),
};

export default [fresh, unchanged];
