import { canWatchDailyAd } from '../shared/adQuota';
import { getTodayKey } from '../shared/barClock';
import { loadedPlayer } from '../shared/barPlayer';
import type { FeatureClaimResult } from '../shared/claims';
import { claimForAdvert } from './claimForAdvert';
import { getOpeningGiftSnapshot, type OpeningGiftSnapshot } from './openingGiftSnapshot';
import { claimOpeningGiftAdDouble, claimOpeningGiftWithAdDouble, OPENING_GIFT_DOUBLE_AD } from './openingGifts';
import { GIFT_DAYS, loadRetentionState } from './retentionState';

/** What the opening gift holds out to the player on one day. */
export interface OpeningOffer extends OpeningGiftSnapshot {
  dayKey: string;
  /** The earliest gift that has not been taken. */
  freeDay: number | null;
  /** The free day; without one, the latest gift that an advert would pay once more. */
  featuredDay: number | null;
  isDoubleUsedUp: boolean;
}

export function getOpeningOffer(dayKey: string): OpeningOffer {
  const snapshot = getOpeningGiftSnapshot(dayKey);
  const freeDay = snapshot.days.find((day) => day.canClaimFree)?.spec.day ?? null;
  return {
    ...snapshot,
    dayKey,
    freeDay,
    featuredDay: freeDay ?? snapshot.days.filter((day) => day.canWatchAdDouble).at(-1)?.spec.day ?? null,
    isDoubleUsedUp: loadRetentionState().lastOpeningAdDayKey === dayKey || !canWatchDailyAd(OPENING_GIFT_DOUBLE_AD),
  };
}

/** After the advert. It counts for the day on which it was offered, also when it ends after midnight. */
export function claimDoubledOffer({ freeDay, featuredDay, dayKey }: OpeningOffer): FeatureClaimResult {
  const double = freeDay === null ? claimOpeningGiftAdDouble : claimOpeningGiftWithAdDouble;
  const claim = () => double(featuredDay ?? 0, dayKey);
  // The quota is today's: yesterday's advert must not use it up.
  return dayKey === getTodayKey() ? claimForAdvert(OPENING_GIFT_DOUBLE_AD, claim) : claim();
}

/** From the end of the tutorial, through the first week, and after it for as long as anything can be taken. */
export function isOpeningGiftOnShow(gift: OpeningGiftSnapshot): boolean {
  const knowsTheGame = gift.isLegacyGrandfathered || (loadedPlayer()?.tutorialStateModel.isCompleted() ?? false);
  const hasMore = gift.days.some(({ claimed }) => !claimed) || gift.canWatchAdDoubleToday;
  return knowsTheGame && (hasMore || gift.cumulativeLoginDays <= GIFT_DAYS);
}
