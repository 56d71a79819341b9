import { engine } from '@engine';

/** Tells other features of a party: one that fails undoes nothing and stops no other. */
export function reportEach(reports: Readonly<Record<string, () => unknown>>): void {
  for (const [listener, report] of Object.entries(reports)) {
    try {
      report();
    } catch (error) {
      engine.log.warn(`[FoodStreetBanquet] 派对后续处理失败: ${listener}`, error);
    }
  }
}
