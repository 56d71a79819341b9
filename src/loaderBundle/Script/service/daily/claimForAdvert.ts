import { SAVE_FAILED_MESSAGE, tryChange } from '../../data/tryChange';
import { recordDailyAdWatched } from '../shared/adQuota';
import { type FeatureClaimResult, refuseClaim } from '../shared/claims';

/** After an advert: it counts against its quota only when the claim pays, and in the same commit. */
export function claimForAdvert(adRewardId: string, claim: () => FeatureClaimResult): FeatureClaimResult {
  return tryChange(() => {
    const result = claim();
    if (result.ok) recordDailyAdWatched(adRewardId);
    return result;
  }, refuseClaim(SAVE_FAILED_MESSAGE));
}
