import { gameDataOptions } from '../../boot/gameDataOptions';
import { GameDataManager } from '../../data/GameDataManager';
import { EventManager } from '../../event/EventManager';
import type { BasePlatform } from '../BasePlatform';
import { PlatformManager } from '../PlatformManager';

/** Takes the channel and loads the player's save from it, as the start of the game does; a damaged one is given up. */
export async function startOnChannel(platform: BasePlatform): Promise<void> {
  const manager = PlatformManager.instance;
  manager.setPlatform(platform);
  manager.initializePlayerDataSync(EventManager);
  GameDataManager.instance.reset();
  const account = { channelId: platform.channelId, sdkId: platform.getSdkId() };
  const options = { ...gameDataOptions(platform, account), confirmNewStart: async () => true };
  await GameDataManager.instance.initialize(options, EventManager);
}
