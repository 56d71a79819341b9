import { readExtensionSection, writeExtensionSection } from '../../data/ExtensionSectionStore';
import { getActiveWeather, getAutoWeatherForDay } from '../ambience/weather';
import { getActiveFortuneDrinkId, loadFortuneRecord, saveFortuneRecord } from '../fortune/fortuneRecord';
import { canWatchDailyAd, getAdRuleInfo, recordDailyAdWatched } from '../shared/adQuota';
import { getNowMs, getTodayKey } from '../shared/barClock';
import { hashString } from '../shared/hashString';
import { isHotDrinkElement } from '../shared/hotDrinks';
import { canShowTapAchievementWall, openTapAchievementWall, trySyncTapAchievements } from './achievements';
import {
  getActiveAdvisorSpec,
  getActiveAdvisorSpecs,
  getActiveAdvisorSummaryText,
  getAdvisorPurchaseDiscountPercent,
  getBanquetPhase1Bonus,
  getCombinedFortuneRecraftBonusCoins,
  getCombinedGuestCoinBonusPercent,
  getCombinedStreetIncomeBonusPercent,
  getPrimaryAdvisorSpec,
  getSecondaryAdvisorSpec,
  isSecondAdvisorSlotUnlocked,
} from './advisors';
import { isFreshlyCraftedToday, settleSuccessfulCraft } from './craftSettlement';
import { loadJournalState, saveJournalState } from './journalState';
import {
  claimMilestoneReward,
  equipTitle,
  getEquippedTitleLabel,
  getMilestoneStatuses,
  recordBanquetResult,
} from './milestones';
import { findQuickCraftCandidates } from './quickCraft';
import { setActiveAdvisor } from './setActiveAdvisor';

/**
 * The bar's journal. Every operation reads the save afresh.
 * Its outward face: game code imports the functions themselves.
 */
export const BarJournalService = {
  // the features' records
  readExtensionSection,
  writeExtensionSection,
  loadJournalState,
  saveJournalState,
  // the day
  getNowMs,
  getTodayKey,
  hashString,
  getActiveWeather,
  getAutoWeatherForDay,
  // adverts
  getAdRuleInfo,
  canWatchDailyAd,
  recordDailyAdWatched,
  // crafts
  settleSuccessfulCraft,
  isFreshlyCraftedToday,
  isHotDrinkElement,
  findQuickCraftCandidates,
  // the fortune
  loadFortuneRecord,
  saveFortuneRecord,
  getActiveFortuneDrinkId,
  // advisors
  getPrimaryAdvisorSpec,
  getSecondaryAdvisorSpec,
  getActiveAdvisorSpec,
  getActiveAdvisorSpecs,
  getActiveAdvisorSummaryText,
  isSecondAdvisorSlotUnlocked,
  setActiveAdvisor,
  getAdvisorPurchaseDiscountPercent,
  getCombinedStreetIncomeBonusPercent,
  getCombinedGuestCoinBonusPercent,
  getCombinedFortuneRecraftBonusCoins,
  getBanquetPhase1Bonus,
  // the owner's career
  getMilestoneStatuses,
  claimMilestoneReward,
  recordBanquetResult,
  equipTitle,
  getEquippedTitleLabel,
  trySyncTapAchievements,
  canShowTapAchievementWall,
  openTapAchievementWall,
} as const;
