import type { SaveRules } from '../data/SaveRules';
import { rediscover } from '../service/element/rediscover';
import { findFoodStreetMenuErrors, sanitizeFoodStreetMenus } from '../service/street/menu/menuValidation';
import { repairShopLevels } from '../service/street/repairShopLevels';

/** The subjects' answers to what the save asks of them. */
export const SAVE_RULES: Required<SaveRules> = {
  rediscover,
  repairShopLevels,
  sanitizeFoodStreetMenus,
  findFoodStreetMenuErrors,
};
