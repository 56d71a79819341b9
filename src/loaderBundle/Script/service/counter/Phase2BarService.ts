import { settleCraftForPhase2 } from './counterSettlement';
import { loadCounterState, saveCounterState } from './counterState';
import {
  getDecorCatalog,
  getDecorSummary,
  getOrderRewardCoinsWithDecor,
  purchaseDecor,
  toggleEquipDecor,
} from './decor';
import { evaluateDishAgainstOrder, findMatchingOrderHints } from './orderMatching';
import {
  ensureActiveOrder,
  getRemainingExtraOrderAds,
  getRemainingOrderRerolls,
  getRemainingOrdersToday,
  getTotalDailyOrderLimit,
  grantExtraOrderAd,
  rerollActiveOrder,
} from './orders';
import {
  getActiveFlavorBuffSpec,
  getBanquetFlavorBuffBonus,
  isFlavorBuffLockedToday,
  lockFlavorBuffOnBanquetSubmit,
  setActiveFlavorBuff,
} from './schools';
import {
  buildSignatureShareSummary,
  claimDailyShareBonus,
  createOrUpdateSignature,
  deleteSignature,
  formatSignatureTitle,
  getFeaturedSignature,
  getFlavorStyleLabel,
  getSignatureList,
  getTaglineText,
  getUnlockedSignatureBaseDrinks,
  setFeaturedSignature,
} from './signatures';

/**
 * The counter's four features, which share one record. Every operation reads the save afresh.
 * Their outward face: game code imports the functions themselves.
 */
export const Phase2BarService = {
  loadState: loadCounterState,
  saveState: saveCounterState,
  settleCraftForPhase2,
  // orders
  ensureActiveOrder,
  rerollActiveOrder,
  grantExtraOrderAd,
  getTotalDailyOrderLimit,
  getRemainingOrdersToday,
  getRemainingOrderRerolls,
  getRemainingExtraOrderAds,
  getOrderRewardCoinsWithDecor,
  evaluateDishAgainstOrder,
  findMatchingOrderHints,
  // flavour schools
  getActiveFlavorBuffSpec,
  isFlavorBuffLockedToday,
  setActiveFlavorBuff,
  lockFlavorBuffOnBanquetSubmit,
  getBanquetFlavorBuffBonus,
  // signature drinks
  getSignatureList,
  getFeaturedSignature,
  getFlavorStyleLabel,
  getTaglineText,
  formatSignatureTitle,
  getUnlockedSignatureBaseDrinks,
  createOrUpdateSignature,
  setFeaturedSignature,
  deleteSignature,
  claimDailyShareBonus,
  buildSignatureShareSummary,
  // decor
  getDecorCatalog,
  getDecorSummary,
  purchaseDecor,
  toggleEquipDecor,
} as const;
