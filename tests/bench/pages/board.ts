import { engine, Scene } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { configLoader } from '@loader/boot/gameFiles';
import { LaunchBootstrap } from '@loader/boot/LaunchBootstrap';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { GameDataManager } from '@loader/data/GameDataManager';
import resourceManager from '@loader/resource/ResourceManager';
import { startEngine } from '../../../src/engine/host/startEngine';
import { BattleMain } from '../../../src/gameBundle/Script/prefab/battle/BattleMain';
import { registerBundles } from '../../../src/registerBundles';

const DISCOVERED = 1500;
const RUNS = 200;

registerBundles();
const { step, fonts } = await startEngine(document.getElementById('game')!, {
  manualFrames: true,
  scene: () => new Scene('empty'),
});
await fonts;

async function frames(count: number, watch?: (milliseconds: number) => void): Promise<void> {
  for (let i = 0; i < count; i++) {
    const start = performance.now();
    step(1 / 60);
    watch?.(performance.now() - start);
    await new Promise(requestAnimationFrame);
  }
}

const navigator = {
  preloadScene: async () => {},
  loadScene: async (bundle: string, scene: string) => engine.runScene(await resourceManager.loadScene(scene, bundle)),
};
const launch = new LaunchBootstrap(configLoader, navigator, {
  mainBundleName: 'gameBundle',
  mainSceneName: 'main',
  platform: new TestPlatform(),
});
await launch.start('');
const findBoard = () => engine.scene?.findDescendant('battleMain')?.getComponent(BattleMain);
while (!findBoard()) await frames(1);
const board = findBoard()!;

const data = GameDataManager.instance;
const ids = AppRuntime.getConfigRuntime()
  .elementConfigRepo.getAll()
  .map(({ id }) => id);
for (const id of ids.slice(0, DISCOVERED)) data.discoveryModel.markDiscovered(id);
data.savePlayerStateAndDiscovery();
await frames(120);

const idleTimes: number[] = [];
await frames(RUNS, (time) => idleTimes.push(time));

async function refresh(prepare: (run: number) => void): Promise<number[]> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    prepare(run);
    const start = performance.now();
    board.refreshImmediately();
    times.push(performance.now() - start);
    await frames(1);
  }
  return times;
}
const refreshTimes = await refresh(() => {});
const selectionTimes = await refresh((run) => {
  board.clearSelected();
  board.selectElement(ids[run]!);
});
Object.assign(window, { idleTimes, refreshTimes, selectionTimes });
