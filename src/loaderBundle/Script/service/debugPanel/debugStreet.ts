import { createBanquetState } from '../../model/FoodStreetData';
import { STREET_COMBO_SPECS } from '../street/week/streetCombos';
import { requireGameData } from './requireGameData';

/** Lets today's party be held again. Answers whether that is stored. */
export function resetTodayBanquet(): boolean {
  const data = requireGameData();
  const street = data.foodStreetData.getData();
  return data.saveFoodStreet({ ...street, banquet: createBanquetState() }, [], undefined, street.banquet);
}

/** Opens and raises shops until every combo is active. Answers whether that is stored. */
export function unlockAllStreetComboShops(): boolean {
  const data = requireGameData();
  const street = data.foodStreetData.getData();
  const shops = { ...street.shops };
  for (const { shopId, minLevel } of STREET_COMBO_SPECS.flatMap((combo) => combo.requirements)) {
    const shop = shops[shopId];
    if ((shop?.level ?? 0) < minLevel) shops[shopId] = { level: minLevel, projects: { ...shop?.projects } };
  }
  return data.saveFoodStreet({ ...street, shops });
}
