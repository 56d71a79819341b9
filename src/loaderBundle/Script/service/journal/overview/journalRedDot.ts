import { loadCounterState } from '../../counter/counterState';
import { ensureActiveOrder } from '../../counter/orders';
import { loadFortuneRecord } from '../../fortune/fortuneRecord';
import { hasPendingStoryToday } from '../../guest/dailyVisits';
import { getFoodStreetMainPerkSummary } from '../../street/streetPerks';
import { getWeeklySnapshot } from '../../street/week/weeklyTiers';
import { getPrimaryAdvisorSpec, getSecondaryAdvisorSpec, isSecondAdvisorSlotUnlocked } from '../advisors';
import { getMilestoneStatuses } from '../milestones';
import { getAchievementContext } from './ownerProfile';

/** Asking puts the day's first order on the counter. */
export function isAnythingWaitingInJournal(): boolean {
  if (loadCounterState().completedOrdersToday === 0 && ensureActiveOrder()) return true;
  if (!loadFortuneRecord().claimed || hasPendingStoryToday()) return true;
  const context = getAchievementContext();
  return (
    getMilestoneStatuses(context).some(({ unlocked, claimed }) => unlocked && !claimed) ||
    isAdvisorSeatWaiting(context.completedGuestsCount) ||
    getWeeklySnapshot().hasClaimableReward
  );
}

function isAdvisorSeatWaiting(completedGuests: number): boolean {
  if (completedGuests >= 1 && !getPrimaryAdvisorSpec()) return true;
  const isSecondOpen = isSecondAdvisorSlotUnlocked(completedGuests, getFoodStreetMainPerkSummary().totalStars);
  return isSecondOpen && completedGuests >= 2 && !getSecondaryAdvisorSpec();
}
