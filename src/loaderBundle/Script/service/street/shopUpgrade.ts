import { AppRuntime } from '../../app/AppRuntime';
import type { FoodStreetShopLevelRow } from '../../config/ConfigTypes';
import { cleanRows, isRowEnabled } from '../../config/cleanRows';
import { GameDataManager } from '../../data/GameDataManager';
import { FAME } from '../../model/currencyIds';
import { toTrimmedText } from '../../model/records';
import { changeStreet, type StreetResult, settleAtOldRate } from './changeStreet';
import { findOpenShop, getFame, getStreetConfig, type OpenShop } from './openShops';

/** The projects that must be at their cap before a shop rises. */
export const LEVEL_UP_PROJECT_IDS = ['tableware', 'plating', 'service'] as const;

export interface UpgradeCondition {
  current: number;
  required: number;
  isMet: boolean;
}

export interface ProjectUpgradeCondition extends UpgradeCondition {
  projectId: (typeof LEVEL_UP_PROJECT_IDS)[number];
}

/** What stands between a shop and its next level. */
export interface ShopUpgradeState {
  shop: OpenShop;
  currentLevel: number;
  nextLevel: number;
  /** None at the shop's highest level. */
  nextLevelRow: FoodStreetShopLevelRow | undefined;
  isMaxLevel: boolean;
  /** False when the tables contradict themselves. */
  configValid: boolean;
  groupCondition: UpgradeCondition;
  projectConditions: ProjectUpgradeCondition[];
  fameCondition: UpgradeCondition;
  canUpgrade: boolean;
}

const condition = (current: number, required: number) => ({ current, required, isMet: current >= required });

/**
 * Null while the street is switched off, and for a shop that is not open. The red point, which is polled, passes the
 * collection book's cheaper count of the same volumes.
 */
export function getShopUpgradeState(shopId: string, countGroups = countFullGroups): ShopUpgradeState | null {
  const config = getStreetConfig();
  const shop = config.isEnabled() ? findOpenShop(shopId) : null;
  if (!shop) return null;
  const { row, state, levelRow } = shop;
  const isMaxLevel = row.max_shop_level > 0 && state.level >= row.max_shop_level;
  const nextLevelRow = isMaxLevel ? undefined : config.getShopLevel(state.level + 1);
  const requiredGroups = (isMaxLevel ? levelRow : nextLevelRow)?.required_completed_groups ?? 0;
  const configValid =
    state.level <= row.max_shop_level &&
    row.theme_id !== '' &&
    requiredGroups > 0 &&
    levelRow.project_level_cap > 0 &&
    LEVEL_UP_PROJECT_IDS.every((projectId) => config.getProjectById(projectId));
  const groupCondition = condition(countGroups(row.theme_id), requiredGroups);
  const projectConditions = LEVEL_UP_PROJECT_IDS.map((projectId) => ({
    projectId,
    ...condition(state.projects[projectId] ?? 0, levelRow.project_level_cap),
  }));
  const fameCondition = condition(getFame(), nextLevelRow?.major_upgrade_cost ?? 0);
  const areAllMet = [groupCondition, ...projectConditions, fameCondition].every(({ isMet }) => isMet);
  return {
    shop,
    currentLevel: state.level,
    nextLevel: state.level + 1,
    nextLevelRow,
    isMaxLevel,
    configValid,
    groupCondition,
    projectConditions,
    fameCondition,
    canUpgrade: configValid && !isMaxLevel && areAllMet,
  };
}

/** The projects keep their levels. */
export function upgradeShop(shopId: string): StreetResult<{ shopName: string; level: number }> {
  return changeStreet((record) => {
    const upgrade = getShopUpgradeState(shopId);
    if (!upgrade?.canUpgrade) return null;
    const { shop, nextLevel: level, fameCondition } = upgrade;
    return {
      record: { ...record, shops: { ...record.shops, [shop.id]: { ...shop.state, level } }, idle: settleAtOldRate() },
      currencies: { [FAME]: -fameCondition.required },
      answer: { shopName: shop.name, level },
    };
  });
}

/** The theme's groups whose discovered drinks reach the `member_count` of the table. */
function countFullGroups(themeId: string): number {
  const { configManager } = AppRuntime.getConfigRuntime();
  const { discoveryModel } = GameDataManager.instance;
  const entries = configManager.getTable('collection_entries');
  const groups = cleanRows(configManager.getTable('collection_groups'), ['group_id', 'theme_id'], ['member_count']);
  return groups.filter((group) => {
    if (!group.group_id || group.theme_id !== themeId || !isRowEnabled(group) || group.member_count === 0) return false;
    const members = entries.filter((entry) => toTrimmedText(entry.group_id) === group.group_id);
    const discovered = members.map((entry) => toTrimmedText(entry.dish_id)).filter((id) => discoveryModel.has(id));
    return new Set(discovered).size >= group.member_count;
  }).length;
}
