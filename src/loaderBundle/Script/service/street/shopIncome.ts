import { applyRate, FULL_RATE_BP } from '../../common/basisPoints';
import type { FoodStreetConfigRepo } from '../../config/FoodStreetConfigRepo';
import type { FoodStreetRecord } from '../../model/FoodStreetData';
import { MENU_SLOT_TYPES } from '../../model/FoodStreetMenuValidator';
import { toTrimmedText } from '../../model/records';

/** Where the income learns what a drink is: the element table, or the party's context tags. */
export interface IncomeElementLookup {
  getById(dishId: string): { rarity?: string; category?: string; enabled?: unknown } | undefined;
}

export type DishFilter = (dishId: string) => boolean;

export interface IncomeSources {
  config: FoodStreetConfigRepo;
  elements: IncomeElementLookup;
  /** Only the drinks that it accepts count. */
  dishFilter?: DishFilter;
}

/** One shop's fame per hour, in whole numbers, before the bonuses of the whole street. */
export interface FoodStreetShopIncomeBreakdown {
  /** Of its drinks and its construction projects. */
  baseIncome: number;
  synergyIncome: number;
  totalIncome: number;
  /** After the cap. */
  synergyBonusBp: number;
  activeSynergyIds: readonly string[];
}

export const NO_SHOP_INCOME: FoodStreetShopIncomeBreakdown = {
  baseIncome: 0,
  synergyIncome: 0,
  totalIncome: 0,
  synergyBonusBp: 0,
  activeSynergyIds: [],
};

/** What one more level of one project adds to the shop's fame per hour, not rounded: early on it is less than one. */
export function calculateProjectGain(record: FoodStreetRecord, shopId: string, gainBp: number, sources: IncomeSources) {
  const popularity = sum([...countDishes(record, shopId, sources, new Set()).values()]);
  const { synergyBonusBp } = calculateShopIncome(record, shopId, sources);
  return (popularity * gainBp * (FULL_RATE_BP + synergyBonusBp)) / FULL_RATE_BP ** 2;
}

/** `countedOnStreet` holds the drinks that other shops earn with already; this shop's are added to it. */
export function calculateShopIncome(
  record: FoodStreetRecord,
  shopId: string,
  sources: IncomeSources,
  countedOnStreet = new Set<string>(),
): FoodStreetShopIncomeBreakdown {
  const { config } = sources;
  const popularities = countDishes(record, shopId, sources, countedOnStreet);
  const popularity = sum([...popularities.values()]);
  const shop = record.shops[shopId];
  if (!shop || popularity === 0) return NO_SHOP_INCOME;

  const projectBp = sum(config.getProjectIds().map((id) => config.getProjectBonusBp(shop.projects[id] ?? 0)));
  const synergies = config
    .getShopSynergies(shopId)
    .filter(({ dish_a_id, dish_b_id }) => popularities.has(dish_a_id) && popularities.has(dish_b_id));
  const synergyBonusBp = Math.min(config.getSynergyBonusCapBp(), sum(synergies.map(({ bonus_bp }) => bonus_bp)));
  const projectRateBp = FULL_RATE_BP + projectBp;
  const baseIncome = applyRate(popularity, projectRateBp);
  // One floor over the whole product: the base is not rounded first.
  const totalIncome = Math.floor((popularity * projectRateBp * (FULL_RATE_BP + synergyBonusBp)) / FULL_RATE_BP ** 2);
  return {
    baseIncome,
    synergyIncome: totalIncome - baseIncome,
    totalIncome,
    synergyBonusBp,
    activeSynergyIds: synergies.map(({ synergy_id }) => synergy_id),
  };
}

/** The popularity of each drink that counts. An entry that does not count still takes up its slot. */
function countDishes(
  record: FoodStreetRecord,
  shopId: string,
  { config, elements, dishFilter }: IncomeSources,
  countedOnStreet: Set<string>,
): Map<string, number> {
  const popularities = new Map<string, number>();
  const shop = config.getShopById(shopId);
  const level = config.getShopLevel(record.shops[shopId]?.level ?? 0);
  const menu = record.menus[shopId];
  if (!shop || !level || !menu) return popularities;
  for (const type of MENU_SLOT_TYPES) {
    for (const entry of menu[type].slice(0, level[`${type}_slots`])) {
      const dishId = entry.trim();
      const element = dishId ? elements.getById(dishId) : undefined;
      if (!element || (toTrimmedText(element.category) || 'dish') !== 'dish' || element.enabled === 0) continue;
      if (countedOnStreet.has(dishId) || dishFilter?.(dishId) === false) continue;
      if (type === 'signature' && config.getDishBusinessTag(dishId) !== shop.business_tag) continue;
      countedOnStreet.add(dishId);
      popularities.set(dishId, config.getDishBasePopularity(toTrimmedText(element.rarity)));
    }
  }
  return popularities;
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
