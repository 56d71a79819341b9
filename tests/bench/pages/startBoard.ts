import { engine, input, type Point, Scene } from '@engine';
import { BattleMain } from '@game/Script/prefab/battle/BattleMain';
import { AppRuntime } from '@loader/app/AppRuntime';
import { createConfigLoader, sceneNavigator } from '@loader/boot/gameFiles';
import { LaunchBootstrap } from '@loader/boot/LaunchBootstrap';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { GameDataManager } from '@loader/data/GameDataManager';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { startEngine } from '../../../src/engine/host/startEngine.ts';
import { registerBundles } from '../../../src/registerBundles.ts';

const DISCOVERED = 1500;
const FRAME_SECONDS = 1 / 60;

export interface RunningBoard {
  board: BattleMain;
  /** Every element, in the order of the table. */
  elementIds: string[];
  /** Draws frames of 1/60 s; `watch` hears how long each took. */
  frames(count: number, watch?: (milliseconds: number) => void): Promise<void>;
  /** Adds the time of some work and of the frame that shows its result. */
  timeFrame(times: number[], work: () => unknown): Promise<void>;
  /**
   * Adds the times of all frames of a fling: `moves` frames of a finger that goes up by `way` units in each, and those in
   * which the list glides. The finger is as quick where frames take longer.
   */
  fling(times: number[], from: Point, way: number, moves: number, glideFrames: number): Promise<void>;
  /** Lets time pass in a single frame. */
  pass(seconds: number): void;
}

/** The board with the real tables, for a player who has discovered much. */
export async function startBoard(): Promise<RunningBoard> {
  registerBundles();
  const { step, fonts } = await startEngine(document.getElementById('game')!, {
    manualFrames: true,
    scene: () => new Scene('empty'),
  });
  await fonts;

  const frames: RunningBoard['frames'] = async (count, watch) => {
    for (let i = 0; i < count; i++) {
      const start = performance.now();
      step(FRAME_SECONDS);
      watch?.(performance.now() - start);
      await new Promise(requestAnimationFrame);
    }
  };

  const timeFrame: RunningBoard['timeFrame'] = async (times, work) => {
    const start = performance.now();
    await work();
    const worked = performance.now() - start;
    await frames(1, (time) => times.push(worked + time));
  };

  const fling: RunningBoard['fling'] = async (times, { x, y }, way, moves, glideFrames) => {
    const start = engine.clock.nowMs();
    const timeAt = (move: number) => start + move * FRAME_SECONDS * 1000;
    input.touchStart(0, x, y, start);
    for (let move = 1; move <= moves; move++) {
      await timeFrame(times, () => input.touchMove(0, x, y + move * way, timeAt(move)));
    }
    input.touchEnd(0, x, y + moves * way, timeAt(moves));
    await frames(glideFrames, (time) => times.push(time));
  };

  let elementIds: string[] = [];
  const enter = () => {
    const data = GameDataManager.instance;
    elementIds = Array.from(AppRuntime.getConfigRuntime().elementConfigRepo.getAll(), ({ id }) => id);
    for (const id of elementIds.slice(0, DISCOVERED)) {
      data.discoveryModel.markDiscovered(id);
      data.playerStateModel.recordElementUsed(id);
    }
    // a save from before the login record would be greeted with a gift, on top of what is measured
    SevenDayOpeningService.onSessionEnter({ hasPreExistingArchive: false });
    data.tutorialStateModel.markCompleted();
    data.savePlayerStateAndDiscovery();
  };
  const launch = new LaunchBootstrap(
    createConfigLoader(),
    {
      ...sceneNavigator,
      loadScene(bundle, scene) {
        enter();
        return sceneNavigator.loadScene(bundle, scene);
      },
    },
    { mainBundleName: 'gameBundle', mainSceneName: 'main', platform: new TestPlatform() },
  );
  await launch.start('');
  const findBoard = () => engine.scene?.findDescendant('battleMain')?.getComponent(BattleMain);
  while (!findBoard()) await frames(1);
  await frames(60);
  return { board: findBoard()!, elementIds, frames, timeFrame, fling, pass: step };
}
