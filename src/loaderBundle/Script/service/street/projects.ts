import type { FoodStreetProjectRow } from '../../config/ConfigTypes';
import { FAME } from '../../model/currencyIds';
import { changeStreet, type StreetResult, settleAtOldRate } from './changeStreet';
import { previewProjectGain } from './currentIncome';
import { findOpenShop, getFame, getStreetConfig, type OpenShop } from './openShops';

/** One construction project of one shop. */
export interface ProjectState {
  row: FoodStreetProjectRow;
  level: number;
  /** The highest level while the shop has its own. */
  cap: number;
  bonusBp: number;
  /** The fame for the next level; null when the shop's level allows none. */
  nextCost: number | null;
  /** The one rule for the red point, the button and the purchase. */
  canUpgrade: boolean;
}

export function getProjectStates({ state, levelRow }: OpenShop): ProjectState[] {
  const config = getStreetConfig();
  return config.getProjectIds().map((projectId) => {
    const level = state.projects[projectId] ?? 0;
    const cap = levelRow.project_level_cap;
    const next = level < cap ? config.getProjectLevel(level + 1) : undefined;
    const isWithinReach = next && next.required_shop_level > 0 && next.required_shop_level <= state.level;
    const nextCost = isWithinReach ? next.upgrade_cost : null;
    return {
      row: config.getProjectById(projectId)!,
      level,
      cap,
      bonusBp: config.getProjectBonusBp(level),
      nextCost,
      canUpgrade: nextCost !== null && getFame() >= nextCost,
    };
  });
}

/** The fame per hour that the project's next level adds to the shop's own income; early on less than one. */
export function getProjectGain(shop: OpenShop, { level, bonusBp }: ProjectState): number {
  return previewProjectGain(shop.id, getStreetConfig().getProjectBonusBp(level + 1) - bonusBp);
}

/** Buys one level; answers the new one. */
export function upgradeProject(shopId: string, projectId: string): StreetResult<{ level: number }> {
  return changeStreet((record) => {
    const shop = findOpenShop(shopId);
    const project = shop && getProjectStates(shop).find(({ row }) => row.project_id === projectId);
    if (!shop || !project?.canUpgrade) return null;
    const projects = { ...shop.state.projects, [projectId]: project.level + 1 };
    return {
      record: {
        ...record,
        shops: { ...record.shops, [shop.id]: { ...shop.state, projects } },
        idle: settleAtOldRate(),
      },
      currencies: { [FAME]: -project.nextCost! },
      answer: { level: project.level + 1 },
    };
  });
}
