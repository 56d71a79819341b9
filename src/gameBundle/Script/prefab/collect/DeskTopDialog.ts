import { RewardClaimId } from '@loader/model/RewardClaimTypes';
import { type PlatformFavour, PlatformRewardDialog } from './PlatformRewardDialog';

/** Pays for putting the game on the phone's desktop. */
export class DeskTopDialog extends PlatformRewardDialog {
  protected readonly favour: PlatformFavour = {
    claimId: RewardClaimId.AddToDesktop,
    capability: 'addToDesktop',
    failedTip: '添加失败，请稍后再试',
    logName: 'DeskTopDialog',
  };
}
