import { engine } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { bootstrapAudio } from '@loader/boot/AudioBootstrap';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { EventManager } from '@loader/event/EventManager';
import { type FixtureOptions, FixtureWorld } from '@loader/service/testing/FixtureWorld';
import GameUtil from '@loader/util/GameUtil';
import { registerBundles } from '../../../../registerBundles';
import buildMainScene from '../../../scene/main';

export interface RunningMainScene {
  game: HeadlessGame;
  world: FixtureWorld;
}

/** The main scene over a small world, as the launch leaves it. `prepare` may replace assets before it starts. */
export async function startMainScene(
  options: FixtureOptions = {},
  prepare: (game: HeadlessGame) => void = () => {},
): Promise<RunningMainScene> {
  const game = startHeadless();
  registerBundles();
  prepare(game);
  const world = await FixtureWorld.create(options);
  GameUtil.initializeConfigManager(world.config.configManager);
  PlatformManager.instance.setPlatform(new TestPlatform(undefined, 'player'));
  bootstrapAudio({ eventManager: EventManager, logger: AppRuntime.getDebugRuntime().logger });
  engine.runScene(buildMainScene());
  await game.run(0.1);
  return { game, world };
}
