import { onSessionEnter } from './loginDays';
import { getOpeningGiftSnapshot } from './openingGiftSnapshot';
import { claimOpeningGiftAdDouble, claimOpeningGiftDay, claimOpeningGiftWithAdDouble } from './openingGifts';
import { countLoginDays, loadRetentionState, saveRetentionState } from './retentionState';

/**
 * The player's login days and the two gifts that hang on them.
 * Their outward face: game code imports the functions themselves.
 */
export const SevenDayOpeningService = {
  onSessionEnter,
  getSnapshot: getOpeningGiftSnapshot,
  claimOpeningGiftDay,
  claimOpeningGiftAdDouble,
  claimOpeningGiftWithAdDouble,
  getCumulativeLoginDays: () => countLoginDays(loadRetentionState()),
  isLegacyGrandfathered: () => loadRetentionState().isLegacyGrandfathered,
  loadState: loadRetentionState,
  saveState: saveRetentionState,
} as const;
