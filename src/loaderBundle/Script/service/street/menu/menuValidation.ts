import { AppRuntime } from '../../../app/AppRuntime';
import { isRowEnabled } from '../../../config/cleanRows';
import { GameDataManager } from '../../../data/GameDataManager';
import type { DiscoveryModel } from '../../../model/DiscoveryModel';
import type { FoodStreetData, FoodStreetRecord } from '../../../model/FoodStreetData';
import type { FoodStreetMenuValidationContext } from '../../../model/FoodStreetMenuValidator';
import { toTrimmedText } from '../../../model/records';

/** Describes the given record, not the stored one: a level-up and the menu that needs it can be saved together. */
function createFoodStreetMenuValidationContext(
  { shops }: FoodStreetRecord,
  discoveries: DiscoveryModel,
): FoodStreetMenuValidationContext {
  const { foodStreetConfigRepo: street, elementConfigRepo } = AppRuntime.getConfigRuntime();
  return {
    openedShopIds: new Set(Object.keys(shops)),
    isShopKnown: (shopId) => street.isShopKnown(shopId),
    isShopEnabled: (shopId) => street.isShopEnabled(shopId),
    getSlotCounts(shopId) {
      const level = street.getShopLevel(shops[shopId]?.level ?? 0);
      return level && { signature: level.signature_slots, support: level.support_slots };
    },
    getShopBusinessTag: (shopId) => street.getShopById(shopId)?.business_tag ?? '',
    getDishInfo(dishId) {
      const element = elementConfigRepo.getById(dishId);
      if (!element) return undefined;
      const businessTag = street.getDishBusinessTag(dishId);
      return { category: toTrimmedText(element.category), enabled: isRowEnabled(element), businessTag };
    },
    isDishUnlocked: (dishId) => discoveries.has(dishId),
  };
}

/** Takes off the menus what the tables or the discoveries no longer allow; answers whether there was anything. */
export function sanitizeFoodStreetMenus(street: FoodStreetData, discoveries: DiscoveryModel): boolean {
  const record = street.getData();
  return hasMenus(record) && street.sanitizeMenus(createFoodStreetMenuValidationContext(record, discoveries));
}

export function findFoodStreetMenuErrors(record: FoodStreetRecord, discoveries: DiscoveryModel): string[] {
  if (!hasMenus(record)) return [];
  const context = createFoodStreetMenuValidationContext(record, discoveries);
  return GameDataManager.instance.foodStreetData.validateMenus(record.menus, context).errors;
}

/** A street without menus needs no tables to be judged. */
const hasMenus = ({ menus }: FoodStreetRecord) => Object.keys(menus).length > 0;
