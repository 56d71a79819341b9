import { loadCounterState } from '../../counter/counterState';
import { ensureActiveOrder } from '../../counter/orders';
import { loadFortuneRecord } from '../../fortune/fortuneRecord';
import { hasPendingStoryToday } from '../../guest/dailyVisits';
import { getCompletedGuestCount } from '../../guest/storyProgress';
import { getFoodStreetMainPerkSummary } from '../../street/streetPerks';
import { getWeeklySnapshot } from '../../street/week/weeklyTiers';
import { getPrimaryAdvisorSpec, getSecondaryAdvisorSpec, isSecondAdvisorSlotUnlocked } from '../advisors';
import { BarFeatureUnlockService } from '../BarFeatureUnlockService';
import { getMilestoneStatuses } from '../milestones';
import { getAchievementContext } from './ownerProfile';

/** What is still locked does not wait. Asking puts the day's first order on the counter. */
export function isAnythingWaitingInJournal(): boolean {
  return isAnythingElseWaiting() || isMilestoneWaiting();
}

/** Its reward lies on the owner's profile, not on the page on which the journal usually opens. */
export function isOnlyMilestoneWaiting(): boolean {
  return isMilestoneWaiting() && !isAnythingElseWaiting();
}

function isMilestoneWaiting(): boolean {
  return getMilestoneStatuses(getAchievementContext()).some(({ unlocked, claimed }) => unlocked && !claimed);
}

function isAnythingElseWaiting(): boolean {
  if (loadCounterState().completedOrdersToday === 0 && ensureActiveOrder()) return true;
  if (!loadFortuneRecord().claimed) return true;
  const progress = BarFeatureUnlockService.getProgressSnapshot();
  return (
    (BarFeatureUnlockService.isFeatureUnlocked('guests_and_cat', progress) &&
      (hasPendingStoryToday() || isAdvisorSeatWaiting(getCompletedGuestCount()))) ||
    (BarFeatureUnlockService.isFeatureUnlocked('flavor_week', progress) && getWeeklySnapshot().hasClaimableReward)
  );
}

function isAdvisorSeatWaiting(completedGuests: number): boolean {
  if (completedGuests >= 1 && !getPrimaryAdvisorSpec()) return true;
  const isSecondOpen = isSecondAdvisorSlotUnlocked(completedGuests, getFoodStreetMainPerkSummary().totalStars);
  return isSecondOpen && completedGuests >= 2 && !getSecondaryAdvisorSpec();
}
