import { getAffinityProgress } from './affinity';
import { getCatPerks } from './catPerks';
import { getRemainingOutingMs, loadCatState, saveCatState } from './catState';
import { checkNewDiscoveryFulfillment, discardClueToResetIdle, settleIfClueAlreadyDiscovered } from './clueFulfillment';
import { formatMaskedTargetName, resolveHiddenInputHints } from './clueHints';
import { generateClueScrap } from './generateClueScrap';
import {
  formatCountdown,
  getRemainingEnergeticOutings,
  getTotalEnergeticQuota,
  grantAdEnergeticOuting,
  instantReturnOuting,
  startOuting,
} from './outings';
import { hasNotificationBadge, petNaigai } from './petNaigai';
import { claimStreetPatrolBonus, hasStreetPatrolReadyToday } from './streetPatrol';

/**
 * 奶盖, the shop's cat: she is petted, sniffs a drink, goes out, and brings home a clue to an undiscovered one. It
 * keeps nothing between calls.
 *
 *     idle ── startOuting ──▶ outing ── time, or an advert ──▶ clue_ready ── the drink is made, or discarded ──▶ idle
 *
 * Her outward face: game code imports the functions themselves.
 */
export const ShopCatNaigaiService = {
  loadState: loadCatState,
  saveState: saveCatState,

  getAffinityProgress,
  getCatPerks,
  petNaigai,
  hasNotificationBadge,

  getTotalEnergeticQuota,
  getRemainingEnergeticOutings,
  startOuting,
  getRemainingOutingMs,
  formatCountdown,
  grantAdEnergeticOuting,
  instantReturnOuting,

  generateClueScrap,
  resolveHiddenInputHints,
  formatMaskedTargetName,
  checkNewDiscoveryFulfillment,
  settleIfClueAlreadyDiscovered,
  discardClueToResetIdle,

  hasStreetPatrolReadyToday,
  claimStreetPatrolBonus,
};
