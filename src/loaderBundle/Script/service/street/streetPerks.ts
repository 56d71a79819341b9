import { rateAfterDiscount } from '../../common/basisPoints';
import type { FoodStreetShopState } from '../../model/FoodStreetData';
import type { AfterMergeBonuses } from '../merge/MergeResult';
import { loadedPlayer } from '../shared/barPlayer';
import { payReward } from '../shared/claims';

export const DISCOUNT_PERCENT_PER_STAR = 1;
export const MAX_DISCOUNT_PERCENT = 25;
export const DISCOVERY_COINS_PER_STAR = 2;
export const MAX_DISCOVERY_COINS = 40;

/** What the street pays back to the bar. */
export interface FoodStreetPerkSummary {
  openedShopCount: number;
  totalStars: number;
  purchaseDiscountPercent: number;
  /** What is left of a price; 10000 is all of it. */
  purchaseRateBp: number;
  discoveryBonusCoins: number;
}

/** A star for each level, and one for a shop whose stored level is broken. */
export function getShopStars(shop: FoodStreetShopState): number {
  return Math.max(1, shop.level);
}

/** Counts every stored shop, also one that the tables have disabled since. Zeros while no account is loaded. */
export function getFoodStreetMainPerkSummary(): FoodStreetPerkSummary {
  const shops = Object.values(loadedPlayer()?.foodStreetData.getData().shops ?? {});
  const totalStars = shops.reduce((sum, shop) => sum + getShopStars(shop), 0);
  const purchaseDiscountPercent = Math.min(MAX_DISCOUNT_PERCENT, DISCOUNT_PERCENT_PER_STAR * totalStars);
  return {
    openedShopCount: shops.length,
    totalStars,
    purchaseDiscountPercent,
    purchaseRateBp: rateAfterDiscount(purchaseDiscountPercent),
    discoveryBonusCoins: Math.min(MAX_DISCOVERY_COINS, DISCOVERY_COINS_PER_STAR * totalStars),
  };
}

/** The stars' coins for a new discovery, paid inside the change of its merge. */
export function settleDiscoveryBonus(): AfterMergeBonuses {
  const { discoveryBonusCoins, totalStars } = getFoodStreetMainPerkSummary();
  if (discoveryBonusCoins === 0) return {};
  payReward({ coins: discoveryBonusCoins });
  return { foodStreetDiscoveryBonusCoins: discoveryBonusCoins, foodStreetTotalStars: totalStars };
}
