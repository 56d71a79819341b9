import { getAdaptiveOrderCountToday } from './adaptiveOrders';
import { claimChestTier, claimFullAdBonus, getBusinessSnapshot } from './todayBusinessBoard';
import { businessListeners, loadBusinessState, markActivityDone, saveBusinessState } from './todayBusinessState';

/**
 * The day's seven activities in the bar and the street, the chests that they open and the bonus for all of them.
 * Their outward face: game code imports the functions themselves.
 */
export const TodayBusinessService = {
  ...businessListeners,
  loadState: loadBusinessState,
  saveState: saveBusinessState,
  markActivityDone,
  getSnapshot: getBusinessSnapshot,
  claimChestTier,
  claimFullAdBonus,
  getAdaptiveOrderCountToday,
} as const;
