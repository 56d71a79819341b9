/*
 * Pays a fixed reward once for each claim id. A claim is checked against the player state first;
 * then the mark, the currency and the save run inside one `tryChange`, whose fallback answers
 * `save_failed`.
 */
import { GameDataManager } from '../../data/GameDataManager';
import { tryChange } from '../../data/tryChange';
import { COLLECT_REWARD_AMOUNT, COLLECT_REWARD_CURRENCY_ID } from '../../model/RewardClaimTypes';

export type PlatformRewardClaimResult =
  | { ok: true; rewardCurrencyId: string; rewardAmount: number }
  | { ok: false; reason: 'already_claimed' | 'invalid_claim' | 'save_failed' };

/** Pays once for each account for a favour done through the channel's host. All favours are worth the same. */
class PlatformRewardService {
  /**
   * Answers false before the data is initialized, so false does not prove that the claim is still
   * open.
   */
  isRewardClaimed(claimId: number): boolean {
    const data = GameDataManager.instance;
    return data.isInitialized() && data.playerStateModel.isRewardClaimed(claimId);
  }

  async claimReward(claimId: number): Promise<PlatformRewardClaimResult> {
    if (this.isRewardClaimed(claimId)) return { ok: false, reason: 'already_claimed' };
    return tryChange<PlatformRewardClaimResult>(
      (data) => {
        // Marking comes first: when the id is refused, the claim ends here and no currency has
        // been added.
        if (!data.playerStateModel.markRewardClaimed(claimId)) return { ok: false, reason: 'invalid_claim' };
        data.addCurrency(COLLECT_REWARD_CURRENCY_ID, COLLECT_REWARD_AMOUNT);
        data.savePlayerState();
        return { ok: true, rewardCurrencyId: COLLECT_REWARD_CURRENCY_ID, rewardAmount: COLLECT_REWARD_AMOUNT };
      },
      { ok: false, reason: 'save_failed' },
    );
  }
}

export const platformRewardService = new PlatformRewardService();
