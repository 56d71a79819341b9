import { AppRuntime } from '../../app/AppRuntime';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { type FoodStreetIdlePreview, FoodStreetIncome } from './FoodStreetIncome';
import { getStreetRecord } from './openShops';
import type { DishFilter, FoodStreetShopIncomeBreakdown } from './shopIncome';

/** The player's street at this moment of the corrected clock: its rate, and what waits to be claimed. */
export function previewIdleIncome(
  nowMs = SystemTimeManager.getNowMs(),
  dishFilter?: DishFilter,
): FoodStreetIdlePreview {
  const { foodStreetConfigRepo, elementConfigRepo } = AppRuntime.getConfigRuntime();
  return FoodStreetIncome.preview(getStreetRecord(), nowMs, foodStreetConfigRepo, elementConfigRepo, dishFilter);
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
  const { foodStreetConfigRepo: config, elementConfigRepo: elements } = AppRuntime.getConfigRuntime();
  return FoodStreetIncome.getShopHourlyIncomeBreakdown(getStreetRecord(), shopId, config, elements);
}
