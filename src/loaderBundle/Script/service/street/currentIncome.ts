import { AppRuntime } from '../../app/AppRuntime';
import type { FoodStreetRecord } from '../../model/FoodStreetData';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { type FoodStreetIdlePreview, FoodStreetIncome, type FoodStreetIncomeSummary } from './FoodStreetIncome';
import { getStreetRecord } from './openShops';
import { calculateProjectGain, type DishFilter, type FoodStreetShopIncomeBreakdown } from './shopIncome';

/** The player's street at this moment of the corrected clock: its rate, and what waits to be claimed. */
export function previewIdleIncome(
  nowMs = SystemTimeManager.getNowMs(),
  dishFilter?: DishFilter,
): FoodStreetIdlePreview {
  return FoodStreetIncome.preview(getStreetRecord(), nowMs, ...ownTables(), dishFilter);
}

/** How full the till is, 0 to 1. */
export function getIdleShare({ elapsedMs, capMs }: FoodStreetIdlePreview): number {
  return capMs > 0 ? Math.min(1, elapsedMs / capMs) : 0;
}

export function isIdleCapFull({ capMs, elapsedMs }: FoodStreetIdlePreview): boolean {
  return capMs > 0 && elapsedMs >= capMs;
}

/** What one of the player's shops earns by the hour. */
export function getShopIncome(shopId: string): FoodStreetShopIncomeBreakdown {
  return FoodStreetIncome.getShopHourlyIncomeBreakdown(getStreetRecord(), shopId, ...ownTables());
}

/** What one of the player's shops gains by the hour when a project's bonus grows by `gainBp`, not rounded. */
export function previewProjectGain(shopId: string, gainBp: number): number {
  const [config, elements] = ownTables();
  return calculateProjectGain(getStreetRecord(), shopId, gainBp, { config, elements });
}

/** The street's income once `changed`, which differs in that one shop, is its record. */
export function previewShopChange(changed: FoodStreetRecord, shopId: string): FoodStreetIncomeSummary {
  return FoodStreetIncome.calculateMenuChangeSummary(getStreetRecord(), changed, shopId, ...ownTables());
}

function ownTables() {
  const { foodStreetConfigRepo, elementConfigRepo } = AppRuntime.getConfigRuntime();
  return [foodStreetConfigRepo, elementConfigRepo] as const;
}
