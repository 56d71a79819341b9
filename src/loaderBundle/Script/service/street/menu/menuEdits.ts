/*
 * Adds a drink to a shop's menu, takes one off, or places a pair of drinks in one step. Each edit
 * looks the shop up afresh, builds a new menu beside the stored one, and hands it to one shared
 * save, or else refuses, with a tip where the player can do something about it. The save reports
 * the street's new income and words the tip from the difference to the old one.
 */
import type { FoodStreetSynergyRow } from '../../../config/ConfigTypes';
import { GameDataManager } from '../../../data/GameDataManager';
import type { FoodStreetMenu } from '../../../model/FoodStreetMenuValidator';
import { changeStreet, type StreetResult, settleAtOldRate } from '../changeStreet';
import { previewIdleIncome, previewShopChange } from '../currentIncome';
import { findOpenShop, type OpenShop } from '../openShops';
import { dishesOnMenu, findFreeSlot, getServedDishIds, hasRoom, isServableDish, type MenuSlot } from './menuSlots';
import * as tips from './menuTips';

/** With what the player is told, if anything. */
export type MenuEditResult = StreetResult & { tip?: string };

const refuse = (tip?: string): MenuEditResult => ({ ok: false, reason: 'not_allowed', tip });

export function addDish(shopId: string, dishId: string): MenuEditResult {
  const shop = findOpenShop(shopId);
  if (!shop || !isServableDish(dishId)) return refuse();
  if (getServedDishIds().has(dishId)) return refuse(tips.ALREADY_SERVED_TIP);
  const menu = withDish(shop, dishId);
  // No slot was found, so the support slots are full. If a signature slot is still free, the drink
  // is not of the shop's business, and the tip has to say that instead of calling the menu full.
  if (!menu) return refuse(hasRoom(shop, 'signature') ? tips.supportFullTip(shop) : tips.MENU_FULL_TIP);
  return saveMenu(shop, menu, tips.incomeChangeTip);
}

/** The drinks behind it move up. Nothing happens when the slot holds another drink by now. */
export function removeDish(shopId: string, { slotType, slotIndex, dishId }: MenuSlot): MenuEditResult {
  const shop = findOpenShop(shopId);
  if (!shop || shop.menu[slotType][slotIndex] !== dishId) return refuse();
  const remaining = shop.menu[slotType].filter((_, index) => index !== slotIndex);
  return saveMenu(shop, { ...shop.menu, [slotType]: remaining }, tips.incomeChangeTip);
}

/** Places as much of a pair as is at hand and has room. */
export function placeSynergy(shopId: string, synergy: FoodStreetSynergyRow): MenuEditResult {
  const shop = findOpenShop(shopId);
  // A set, so that a row naming the same drink twice asks for it once.
  const pair = new Set([synergy.dish_a_id, synergy.dish_b_id]);
  const missing = shop ? [...pair].filter((dishId) => dishId && !dishesOnMenu(shop.menu).includes(dishId)) : [];
  if (!shop || missing.length === 0) return refuse();

  const served = getServedDishIds();
  const undiscovered = missing.filter((dishId) => !GameDataManager.instance.discoveryModel.has(dishId));
  // Drinks on this shop's own menu are no longer in `missing`, so a served one must be in another
  // shop.
  const servedElsewhere = missing.filter((dishId) => served.has(dishId));
  const atHand = missing.filter((dishId) => !undiscovered.includes(dishId) && !served.has(dishId));
  if (atHand.length === 0) return refuse(tips.cannotPlaceTip(undiscovered, servedElsewhere));

  // Each drink is placed on the menu that the one before it left, so two drinks cannot claim the
  // same slot. One without room leaves the menu unchanged and drops out of `placed`.
  const menu = atHand.reduce((menu, dishId) => withDish({ ...shop, menu }, dishId) ?? menu, shop.menu);
  const placed = atHand.filter((dishId) => dishesOnMenu(menu).includes(dishId));
  if (placed.length === 0) return refuse(tips.noRoomTip(atHand));
  // Measured against `missing`, not the whole pair: a half that was already on the menu counts
  // towards completing it.
  return saveMenu(shop, menu, (change) => tips.placedTip(synergy, placed, placed.length === missing.length, change));
}

function withDish(shop: OpenShop, dishId: string): FoodStreetMenu | null {
  const slotType = findFreeSlot(shop, dishId);
  return slotType && { ...shop.menu, [slotType]: [...shop.menu[slotType], dishId] };
}

/** `describe` is told how the shop's fame per hour changes. */
function saveMenu({ id: shopId }: OpenShop, menu: FoodStreetMenu, describe: (change: number) => string) {
  return changeStreet((record) => {
    const changed = { ...record, menus: { ...record.menus, [shopId]: menu }, idle: settleAtOldRate() };
    const { totalIncome } = previewShopChange(changed, shopId);
    // The old income is read before the changed record is handed back, so the difference is new
    // minus old for the whole street, such as 44 - 21 = 23.
    return {
      record: changed,
      expectedIdle: record.idle,
      payload: { changeType: 'menu', shopId, hourlyIncome: totalIncome },
      answer: { tip: describe(totalIncome - previewIdleIncome().hourlyIncome) },
    };
  });
}
