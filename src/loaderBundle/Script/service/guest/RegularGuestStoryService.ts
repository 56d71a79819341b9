import {
  activateOrderBoostAd,
  getRemainingDailyVisits,
  getTotalDailyVisitLimit,
  grantExtraVisitAd,
  hasPendingStoryToday,
} from './dailyVisits';
import { evaluateDrinkForRule, getDiscoveredDrinkOptions } from './drinkOptions';
import { getGuestProgress, loadGuestState, saveGuestState } from './guestState';
import { serveDrinkToGuest } from './serveDrinkToGuest';
import {
  getCompletedGuestCount,
  getCurrentEpisode,
  getEncoreOrderForGuest,
  getEncoreStampProgress,
  isGuestCompleted,
  isGuestDoneForToday,
  isGuestEncoreServedToday,
} from './storyProgress';
import { getTitleOptions } from './titleOptions';

/**
 * The twelve regulars: five episodes each, then an encore every day. It keeps nothing between calls.
 *
 *     const [drink] = RegularGuestStoryService.getDiscoveredDrinkOptions();
 *     const { grade, message } = RegularGuestStoryService.serveDrinkToGuest(REGULAR_GUEST_SPECS[0], drink);
 *
 * Their outward face: game code imports the functions themselves.
 */
export const RegularGuestStoryService = {
  loadState: loadGuestState,
  saveState: saveGuestState,

  getGuestProgress,
  getCurrentEpisode,
  isGuestCompleted,
  getCompletedGuestCount,
  getUnlockedPostcardCount: getCompletedGuestCount,
  isGuestEncoreServedToday,
  isGuestDoneForToday,
  getEncoreOrderForGuest,
  getEncoreStampProgress,
  getTitleOptions,

  hasPendingStoryToday,
  getTotalDailyVisitLimit,
  getRemainingDailyVisits,
  grantExtraVisitAd,
  activateOrderBoostAd,

  getDiscoveredDrinkOptions,
  evaluateDrinkForRule,
  serveDrinkToGuest,
};
