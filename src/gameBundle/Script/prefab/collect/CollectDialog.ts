import { RewardClaimId } from '@loader/model/RewardClaimTypes';
import { type PlatformFavour, PlatformRewardDialog } from './PlatformRewardDialog';

/** Pays for opening the host's sidebar, from where the game can be entered. */
export class CollectDialog extends PlatformRewardDialog {
  protected readonly favour: PlatformFavour = {
    claimId: RewardClaimId.CollectGame,
    capability: 'collectGame',
    failedTip: '收藏失败，请稍后再试',
    logName: 'CollectDialog',
  };
}
