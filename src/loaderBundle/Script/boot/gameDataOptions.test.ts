import { engine } from '@engine';
import { startHeadless } from '@engine/testing';
import { expect, it, vi } from 'vitest';
import { TestPlatform } from '../channel/testing/TestPlatform';
import { gameDataOptions } from './gameDataOptions';

it('starts anew when the player has gone on in another window, after whoever was saving has ended', async () => {
  const game = startHeadless();
  const restart = vi.spyOn(engine, 'restart').mockImplementation(() => {});
  const platform = new TestPlatform(undefined, 'player');
  gameDataOptions(platform, { channelId: platform.channelId, sdkId: platform.getSdkId() }).restart?.();
  expect(restart).not.toHaveBeenCalled();
  await game.run(0.1);
  expect(restart).toHaveBeenCalledOnce();
  restart.mockRestore();
  game.dispose();
});
