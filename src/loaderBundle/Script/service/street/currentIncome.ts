import { AppRuntime } from '../../app/AppRuntime';
import type { FoodStreetRecord } from '../../model/FoodStreetData';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { type FoodStreetIdlePreview, FoodStreetIncome, type FoodStreetIncomeSummary } from './FoodStreetIncome';
import { getStreetRecord } from './openShops';
import type { DishFilter, FoodStreetShopIncomeBreakdown } from './shopIncome';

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

/** The street's income once `changed`, which differs in that one shop, is its record. */
export function previewShopChange(changed: FoodStreetRecord, shopId: string): FoodStreetIncomeSummary {
  return FoodStreetIncome.calculateMenuChangeSummary(getStreetRecord(), changed, shopId, ...ownTables());
}

function ownTables() {
  const { foodStreetConfigRepo, elementConfigRepo } = AppRuntime.getConfigRuntime();
  return [foodStreetConfigRepo, elementConfigRepo] as const;
}
