import { AppRuntime } from '../../../app/AppRuntime';
import { isRowEnabled } from '../../../config/cleanRows';
import { GameDataManager } from '../../../data/GameDataManager';
import { type FoodStreetMenu, MENU_SLOT_TYPES, type MenuSlotType } from '../../../model/FoodStreetMenuValidator';
import { toTrimmedText } from '../../../model/records';
import { getStreetConfig, getStreetRecord, type OpenShop } from '../openShops';

export interface MenuSlot {
  slotType: MenuSlotType;
  slotIndex: number;
  /** Empty for an empty slot. */
  dishId: string;
}

export function dishesOnMenu({ signature, support }: FoodStreetMenu): string[] {
  return [...signature, ...support];
}

/** The drinks on the menus of the street, or of all its shops but one. */
export function getServedDishIds(exceptShopId?: string): Set<string> {
  const menus = Object.entries(getStreetRecord().menus).filter(([shopId]) => shopId !== exceptShopId);
  return new Set(menus.flatMap(([, menu]) => dishesOnMenu(menu)));
}

/** A discovered drink: what a menu may hold. */
export function isServableDish(dishId: string): boolean {
  if (!GameDataManager.instance.discoveryModel.has(dishId)) return false;
  const element = AppRuntime.getConfigRuntime().elementConfigRepo.getById(dishId);
  return element !== undefined && toTrimmedText(element.category) === 'dish' && isRowEnabled(element);
}

/** The shop's slots at its level, the signature slots first. */
export function getMenuSlots({ levelRow, menu }: OpenShop): MenuSlot[] {
  return MENU_SLOT_TYPES.flatMap((slotType) =>
    Array.from({ length: levelRow[`${slotType}_slots`] }, (_, slotIndex) => ({
      slotType,
      slotIndex,
      dishId: menu[slotType][slotIndex] ?? '',
    })),
  );
}

export function hasRoom({ levelRow, menu }: OpenShop, slotType: MenuSlotType): boolean {
  return menu[slotType].length < levelRow[`${slotType}_slots`];
}

/** Where the drink would go: a signature slot when it is of the shop's own business, else a support slot. */
export function findFreeSlot(shop: OpenShop, dishId: string): MenuSlotType | null {
  const business = shop.row.business_tag;
  if (hasRoom(shop, 'signature') && business && getStreetConfig().getDishBusinessTag(dishId) === business) {
    return 'signature';
  }
  return hasRoom(shop, 'support') ? 'support' : null;
}
