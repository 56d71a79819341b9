import type { DiscoveryModel } from '../model/DiscoveryModel';
import type { FoodStreetData, FoodStreetRecord } from '../model/FoodStreetData';
import type { PlayerStateModel } from '../model/PlayerStateModel';
import type { PlainRecord } from '../model/records';

/** What the save must ask of the game's subjects; the launch hands it over. A rule that is left out objects to nothing. */
export interface SaveRules {
  /** Brings back what the rest of a save that was mended, or has no discoveries, proves to be discovered. */
  rediscover?(
    discoveries: DiscoveryModel,
    player: PlayerStateModel,
    street: FoodStreetData,
    featureRecords: PlainRecord,
  ): void;
  /** Gives shops a level that the street's tables know; answers whether any had none. */
  repairShopLevels?(street: FoodStreetData): boolean;
  /** Takes dishes off the menus that the street's tables no longer allow; answers whether it took any. */
  sanitizeFoodStreetMenus?(street: FoodStreetData, discoveries: DiscoveryModel): boolean;
  findFoodStreetMenuErrors?(record: FoodStreetRecord, discoveries: DiscoveryModel): string[];
}
