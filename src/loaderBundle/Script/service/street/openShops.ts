import { AppRuntime } from '../../app/AppRuntime';
import type { FoodStreetShopLevelRow, FoodStreetShopRow } from '../../config/ConfigTypes';
import type { FoodStreetConfigRepo } from '../../config/FoodStreetConfigRepo';
import { GameDataManager } from '../../data/GameDataManager';
import { FAME } from '../../model/currencyIds';
import type { FoodStreetRecord, FoodStreetShopState } from '../../model/FoodStreetData';
import type { FoodStreetMenu } from '../../model/FoodStreetMenuValidator';

/** A shop that is open, enabled and at a level that the tables know. */
export interface OpenShop {
  id: string;
  /** Its id where the table gives no name. */
  name: string;
  row: FoodStreetShopRow;
  state: FoodStreetShopState;
  levelRow: FoodStreetShopLevelRow;
  menu: FoodStreetMenu;
}

export function getStreetConfig(): FoodStreetConfigRepo {
  return AppRuntime.getConfigRuntime().foodStreetConfigRepo;
}

export function getStreetRecord(): FoodStreetRecord {
  return GameDataManager.instance.foodStreetData.getData();
}

export function getFame(): number {
  return GameDataManager.instance.getCurrency(FAME);
}

export function findOpenShop(shopId: string): OpenShop | null {
  const id = shopId.trim();
  const { shops, menus } = getStreetRecord();
  const row = getStreetConfig().getShopById(id);
  const state = shops[id];
  const levelRow = state && getStreetConfig().getShopLevel(state.level);
  if (!row || !state || !levelRow) return null;
  return { id, name: row.shop_name || id, row, state, levelRow, menu: menus[id] ?? { signature: [], support: [] } };
}

/** The enabled shops that are open, in table order. */
export function getOpenShopIds(): string[] {
  const { shops } = getStreetRecord();
  return getStreetConfig()
    .getShopIds()
    .filter((id) => shops[id]);
}

/** The levels of the enabled shops together. The perks' stars are another number: they count disabled shops too. */
export function getStreetLevel(): number {
  const { shops } = getStreetRecord();
  return getOpenShopIds().reduce((sum, id) => sum + shops[id]!.level, 0);
}
