/*
 * Checks that AppRuntime names a runtime that is absent, and that a restart by the channel forgets
 * the state of the launch. The state is static, so the tests depend on what ran before them in the
 * same module.
 */
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { bootstrapDebug } from '../boot/DebugBootstrap';
import { PlatformManager } from '../channel/PlatformManager';
import { GameDataManager } from '../data/GameDataManager';
import { EventManager } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { AppRuntime } from './AppRuntime';

let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

// The getters are wrapped in functions, so that they throw inside the expectation and not while
// the table is built.
it.each([
  ['config', () => AppRuntime.getConfigRuntime()],
  ['debug', () => AppRuntime.getDebugRuntime()],
  ['audio', () => AppRuntime.getAudioRuntime()],
  ['channel', () => AppRuntime.getChannelRuntime()],
])('names the missing %s runtime', (name, read) => {
  expect(read).toThrow(`app ${name} runtime is not initialized`);
});

it('forgets account, listeners and channel when the channel restarts the game', async () => {
  const platform = PlatformManager.instance.createAndInit();
  const heard = vi.fn();
  // This call registers the cleanup with the platform; without it the restart notice below would
  // not reach AppRuntime.
  AppRuntime.setChannelRuntime({ platform });
  bootstrapDebug({ enabled: false });
  EventManager.on(GameEvent.SCENE_MAIN_READY, heard, {});
  await GameDataManager.instance.initialize({ channelId: 'web', sdkId: 'amy' }, EventManager);

  platform.notifyBeforeRestart();

  EventManager.emit(GameEvent.SCENE_MAIN_READY, {});
  expect(heard).not.toHaveBeenCalled();
  expect(GameDataManager.instance.isInitialized()).toBe(false);
  expect(() => AppRuntime.getDebugRuntime()).toThrow();
  expect(PlatformManager.instance.platform).not.toBe(platform);
  // The read of the platform just above may have made new channel state, so it is cleared again.
  AppRuntime.clear();
});
