import type { SaveRules } from '../data/SaveRules';
import { rediscover } from '../service/element/rediscover';
import { findFoodStreetMenuErrors, sanitizeFoodStreetMenus } from '../service/street/menu/menuValidation';
import { repairShopLevels } from '../service/street/repairShopLevels';
import { translateStoredSave } from './translateOldDrinks';

/** The subjects' answers to what the save asks of them. */
export const SAVE_RULES: Required<SaveRules> = {
  translateStoredSave,
  rediscover,
  repairShopLevels,
  sanitizeFoodStreetMenus,
  findFoodStreetMenuErrors,
};
