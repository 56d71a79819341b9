import { engine, Scene } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { bootstrapAudio } from '@loader/boot/AudioBootstrap';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { EventManager } from '@loader/event/EventManager';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { type FixtureOptions, FixtureWorld } from '@loader/service/testing/FixtureWorld';
import GameUtil from '@loader/util/GameUtil';
import { registerBundles } from '../../../../registerBundles';
import buildMainScene from '../../../scene/main';

export interface RunningMainScene {
  game: HeadlessGame;
  world: FixtureWorld;
  /** Ends the game and starts it again with the save that it has left. */
  restart(): Promise<void>;
}

export interface MainSceneOptions extends FixtureOptions {
  /** Starts as a new player; all others know the game. */
  isNewPlayer?: boolean;
  /** Comes for the first time today; all others have had the day's greeting already. */
  isFirstVisitToday?: boolean;
}

/** The main scene over a small world, as the launch leaves it. `prepare` may replace assets before it starts. */
export async function startMainScene(
  { isNewPlayer = false, isFirstVisitToday = isNewPlayer, ...options }: MainSceneOptions = {},
  prepare: (game: HeadlessGame) => void = () => {},
): Promise<RunningMainScene> {
  const game = startHeadless();
  registerBundles();
  prepare(game);
  const world = await FixtureWorld.create(options);
  if (!isNewPlayer) {
    world.data.tutorialStateModel.markCompleted();
    world.data.saveTutorial();
  }
  if (!isFirstVisitToday) SevenDayOpeningService.onSessionEnter();
  await enterMainScene(game, world);
  const restart = async () => {
    engine.runScene(new Scene('start'));
    await world.restart();
    await enterMainScene(game, world);
  };
  return { game, world, restart };
}

async function enterMainScene(game: HeadlessGame, world: FixtureWorld): Promise<void> {
  GameUtil.initializeConfigManager(world.config.configManager);
  PlatformManager.instance.setPlatform(new TestPlatform(undefined, 'player'));
  bootstrapAudio({ eventManager: EventManager, logger: AppRuntime.getDebugRuntime().logger });
  engine.runScene(buildMainScene());
  await game.run(0.1);
}
