/*
 * Turns one successful craft into its earnings at the counter. The record is loaded once and the
 * same object goes through order, signature and school, each of which changes it in place and
 * returns its own share. The shares are merged, the record is saved once, and coins and cards are
 * paid in one sum, so a single drink can earn from all three.
 */
import { BarFeatureUnlockService } from '../journal/BarFeatureUnlockService';
import { payReward } from '../shared/claims';
import { recordWeeklyTaskProgress } from '../street/week/weeklyProgress';
import { loadCounterState, type Phase2BarState, saveCounterState } from './counterState';
import { getOrderRewardCoinsWithDecor } from './decor';
import { evaluateDishAgainstOrder } from './orderMatching';
import { getRemainingOrdersToday, nextOrder } from './orders';
import { FLAVOR_BUFF_COINS, FLAVOR_BUFF_DAILY_LIMIT } from './schoolSpecs';
import { getActiveFlavorBuffSpec, matchesFlavorBuffDish } from './schools';
import { formatSignatureTitle, getFeaturedSignature, SIGNATURE_DAILY_RECRAFT_BONUS } from './signatures';

/** Every third order pays a recipe card; the count goes on across days. */
export const COUNTER_ORDER_STREAK_FOR_TICKET = 3;
export const COUNTER_ORDER_NEW_DISCOVERY_BONUS = 30;

/** What one craft earned at the counter. Where order, signature or school paid nothing, its members are absent. */
export interface Phase2CraftSettlement {
  /** With the bonus for a new discovery. */
  counterOrderRewardCoins?: number;
  /**
   * 1 when this order completed the streak, otherwise 0.
   */
  counterOrderTicketReward?: number;
  /**
   * Already contained in the reward coins, so adding the two would count it twice.
   */
  counterOrderNewDiscoveryBonus?: number;
  counterOrderGuestTitle?: string;
  signatureBonusCoins?: number;
  signatureDrinkTitle?: string;
  flavorBuffCoins?: number;
  flavorBuffTitle?: string;
}

/** Pays for a successful craft inside the change of its merge. */
export function settleCraftForPhase2(id: string, isNewDiscovery: boolean): Phase2CraftSettlement {
  const resultId = id.trim();
  if (!resultId) return {};
  const progress = BarFeatureUnlockService.getProgressSnapshot();
  const takesOrders = BarFeatureUnlockService.isFeatureUnlocked('journal_today', progress);
  const hasSignatures = BarFeatureUnlockService.isFeatureUnlocked('decor_and_signature', progress);
  const state = loadCounterState();
  // The helpers alter the state directly, so comparing its text before and after tells whether
  // anything needs saving.
  const before = JSON.stringify(state);
  // A locked feature spreads false, which adds no members, and its helper never touches the state.
  const earned: Phase2CraftSettlement = {
    ...(takesOrders && serveOrder(state, resultId, isNewDiscovery)),
    ...(hasSignatures && serveSignature(state, resultId)),
    ...(takesOrders && serveSchool(state, resultId)),
  };
  // Earnings alone would be the wrong test: a drink that misses a newly drawn order earns nothing,
  // yet that order still has to be saved.
  if (JSON.stringify(state) === before) return earned;
  const { counterOrderRewardCoins = 0, signatureBonusCoins = 0, flavorBuffCoins = 0 } = earned;
  saveCounterState(state);
  payReward({
    coins: counterOrderRewardCoins + signatureBonusCoins + flavorBuffCoins,
    hintTickets: earned.counterOrderTicketReward ?? 0,
  });
  if (earned.counterOrderRewardCoins !== undefined) recordWeeklyTaskProgress('counter_orders');
  return earned;
}

function serveOrder(state: Phase2BarState, resultId: string, isNewDiscovery: boolean): Phase2CraftSettlement {
  if (getRemainingOrdersToday(state) === 0) return {};
  // Draws an order if none is open, so a craft can fulfil one the player has not looked at yet.
  state.activeOrder ??= nextOrder(state);
  const order = state.activeOrder;
  if (!order || !evaluateDishAgainstOrder(resultId, order)) return {};
  // Counted before the next order is drawn, because the draw and the daily limit both depend on
  // this number.
  state.completedOrdersToday++;
  state.totalOrdersCompleted++;
  // A streak of 2 becomes 3 here, pays the card and starts again at 0.
  const earnsTicket = ++state.orderStreakCount >= COUNTER_ORDER_STREAK_FOR_TICKET;
  if (earnsTicket) state.orderStreakCount = 0;
  state.activeOrder = getRemainingOrdersToday(state) > 0 ? nextOrder(state) : null;
  const bonus = isNewDiscovery ? COUNTER_ORDER_NEW_DISCOVERY_BONUS : 0;
  // Decor raises the base pay only: 55 may become 63, and a discovery then adds a flat 30 for 93.
  return {
    counterOrderRewardCoins: getOrderRewardCoinsWithDecor(order.baseCoins, state) + bonus,
    counterOrderTicketReward: Number(earnsTicket),
    counterOrderNewDiscoveryBonus: bonus,
    counterOrderGuestTitle: order.guestPersona,
  };
}

function serveSignature(state: Phase2BarState, resultId: string): Phase2CraftSettlement {
  const featured = getFeaturedSignature(state);
  // Also ends here without any signature, since the id is never blank at this point.
  if (featured?.baseDrinkId !== resultId || state.dailyFeaturedCraftClaimed) return {};
  state.dailyFeaturedCraftClaimed = true;
  return { signatureBonusCoins: SIGNATURE_DAILY_RECRAFT_BONUS, signatureDrinkTitle: formatSignatureTitle(featured) };
}

function serveSchool(state: Phase2BarState, resultId: string): Phase2CraftSettlement {
  const school = getActiveFlavorBuffSpec(state);
  if (!school || state.dailyFlavorBuffCount >= FLAVOR_BUFF_DAILY_LIMIT) return {};
  if (!matchesFlavorBuffDish(resultId, school.id)) return {};
  state.dailyFlavorBuffCount++;
  // The first paid cup fixes the school for the rest of the day.
  state.dailyFlavorBuffLocked = true;
  return { flavorBuffCoins: FLAVOR_BUFF_COINS, flavorBuffTitle: school.title };
}
