import { tryChange } from '../../data/tryChange';
import { canWatchDailyAd, recordDailyAdWatched } from '../shared/adQuota';
import { loadGuestState, type RegularGuestStoryState, saveGuestState } from './guestState';
import { REGULAR_GUEST_SPECS } from './stories/guests';
import { isGuestDoneForToday } from './storyProgress';

const REGULAR_GUEST_DAILY_LIMIT = 3;

export const EXTRA_VISIT_AD = 'ad_regular_guest_extra_visit';
export const ORDER_BOOST_AD = 'ad_regular_guest_encore_boost';

export interface GuestAdResult {
  ok: boolean;
  state: RegularGuestStoryState;
}

export function getTotalDailyVisitLimit(state: RegularGuestStoryState): number {
  return REGULAR_GUEST_DAILY_LIMIT + state.bonusVisitQuota;
}

export function getRemainingDailyVisits(state: RegularGuestStoryState): number {
  return Math.max(0, getTotalDailyVisitLimit(state) - state.dailyCompletedCount);
}

export function hasPendingStoryToday(): boolean {
  const state = loadGuestState();
  return getRemainingDailyVisits(state) > 0 && REGULAR_GUEST_SPECS.some(({ id }) => !isGuestDoneForToday(id, state));
}

/** After a watched advert: one more perfect serve fits into the day. */
export function grantExtraVisitAd(): GuestAdResult {
  const state = loadGuestState();
  return rewardAdvert(EXTRA_VISIT_AD, state, { bonusVisitQuota: state.bonusVisitQuota + 1 });
}

/** After a watched advert: the day's next perfect serve counts twice. */
export function activateOrderBoostAd(): GuestAdResult {
  const state = loadGuestState();
  return state.boostNextServe ? { ok: false, state } : rewardAdvert(ORDER_BOOST_AD, state, { boostNextServe: true });
}

function rewardAdvert(
  ruleId: typeof EXTRA_VISIT_AD | typeof ORDER_BOOST_AD,
  before: RegularGuestStoryState,
  reward: Partial<RegularGuestStoryState>,
): GuestAdResult {
  const refusal = { ok: false, state: before };
  if (!canWatchDailyAd(ruleId)) return refusal;
  return tryChange(() => {
    const state = { ...before, ...reward };
    recordDailyAdWatched(ruleId);
    saveGuestState(state);
    return { ok: true, state };
  }, refusal);
}
