import { clamp } from '../../common/clamp';
import type { FoodStreetData } from '../../model/FoodStreetData';
import { getStreetConfig } from './openShops';

/**
 * A shop stored at a level that it cannot have could neither be entered nor opened again: it gets the nearest one that
 * it can. Answers whether there was such a shop.
 */
export function repairShopLevels(street: FoodStreetData): boolean {
  const record = street.getData();
  const repaired = Object.entries(record.shops).flatMap(([id, shop]) => {
    const config = getStreetConfig();
    if (!config.getShopById(id) || config.getShopLevel(shop.level)) return [];
    return [[id, { ...shop, level: clamp(shop.level, 1, config.getShopMaxLevel(id)) }]];
  });
  if (repaired.length > 0) street.load({ ...record, shops: { ...record.shops, ...Object.fromEntries(repaired) } });
  return repaired.length > 0;
}
