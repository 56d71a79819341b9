import type { FoodStreetConfigRepo } from '../../../config/FoodStreetConfigRepo';
import type { FoodStreetRecord } from '../../../model/FoodStreetData';

/** How far the shops have grown: 0 while none is open, 1 with all at their highest level. */
export function getFoodStreetLevelRatio({ shops }: FoodStreetRecord, repo: FoodStreetConfigRepo): number {
  let reached = 0;
  let possible = 0;
  for (const shopId of repo.getShopIds()) {
    const maxLevel = repo.getShopMaxLevel(shopId);
    reached += Math.min(maxLevel, shops[shopId]?.level ?? 0);
    possible += maxLevel;
  }
  return possible > 0 ? reached / possible : 0;
}
