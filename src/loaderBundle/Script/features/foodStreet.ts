import type { DiscoveryModel } from '../model/DiscoveryModel';
import type { FoodStreetData, FoodStreetRecord } from '../model/FoodStreetData';
import type { AfterMergeBonuses } from '../service/merge/MergeResult';
import type { MergedCraft } from './MergedCraft';

/** Joins here: the street's stars pay coins for a new discovery. */
export function settleDiscoveryBonus(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: the weekly flavour loop counts every craft. */
export function recordCraftForWeeklyTheme(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: takes dishes off the menus that the street's tables no longer allow; answers whether it took any. */
export function sanitizeFoodStreetMenus(_street: FoodStreetData, _discoveries: DiscoveryModel): boolean {
  return false;
}

/** Joins here: what is wrong with the record's menus, by the street's shops and dishes. */
export function findFoodStreetMenuErrors(_record: FoodStreetRecord, _discoveries: DiscoveryModel): string[] {
  return [];
}

/** Joins here: the stars of all shops together. */
export function getFoodStreetTotalStars(): number {
  return 0;
}

/** Joins here: no shop has been opened yet, and one can be. */
export function isFirstShopReadyToOpen(): boolean {
  return false;
}
