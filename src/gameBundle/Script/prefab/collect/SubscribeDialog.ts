import { RewardClaimId } from '@loader/model/RewardClaimTypes';
import { type PlatformFavour, PlatformRewardDialog } from './PlatformRewardDialog';

/** Pays for asking to be reminded of updates. */
export class SubscribeDialog extends PlatformRewardDialog {
  protected readonly favour: PlatformFavour = {
    claimId: RewardClaimId.Subscribe,
    capability: 'requestSubscribe',
    isUnanswered: true,
    failedTip: '订阅失败，请稍后再试',
    logName: 'SubscribeDialog',
  };
}
