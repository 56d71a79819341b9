import { engine } from '@engine';
import type { BasePlatform } from '../channel/BasePlatform';
import { PlatformManager } from '../channel/PlatformManager';
import type { GameDataInitOptions } from '../data/GameDataManager';
import { restartGameAfterSaveChange } from './restartGameAfterSaveChange';
import { SAVE_RULES } from './saveRules';

/** Joins the player's data to the save that the channel keeps; `login` names the account. */
export function gameDataOptions(
  platform: BasePlatform,
  login: Pick<GameDataInitOptions, 'channelId' | 'sdkId'>,
): GameDataInitOptions {
  const accountKey = platform.getSdkId();
  return {
    ...login,
    rules: SAVE_RULES,
    resolvePlayerData: (local) => platform.loadPlayerData(local),
    // Whoever was saving comes to an end first.
    restart: () => engine.timers.setTimeout(restartGameAfterSaveChange, 0),
    saveReview: platform.supportsSaveReview
      ? {
          isCurrent: () => PlatformManager.instance.isHolding(platform) && platform.getSdkId() === accountKey,
          isBusy: () => platform.playerDataUploadBusy,
          upload: (payload) => PlatformManager.instance.syncPlayerData(payload, true),
          reload: (local) => platform.reloadPlayerData(local),
        }
      : undefined,
  };
}
