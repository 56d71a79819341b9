import { gameDataOptions } from '../../boot/gameDataOptions';
import { GameDataManager } from '../../data/GameDataManager';
import { EventManager } from '../../event/EventManager';
import type { BasePlatform } from '../BasePlatform';
import { PlatformManager } from '../PlatformManager';

/** Takes the channel and loads the player's save from it, as the start of the game does. */
export async function startOnChannel(platform: BasePlatform): Promise<void> {
  const manager = PlatformManager.instance;
  manager.setPlatform(platform);
  manager.initializePlayerDataSync(EventManager);
  GameDataManager.instance.reset();
  const account = { channelId: platform.channelId, sdkId: platform.getSdkId() };
  await GameDataManager.instance.initialize(gameDataOptions(platform, account), EventManager);
}
