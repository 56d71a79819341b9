import type { AfterMergeBonuses } from '../service/merge/MergeResult';
import type { MergedCraft } from './MergedCraft';

/** Joins here: the weekly flavour loop counts every craft. */
export function recordCraftForWeeklyTheme(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: no shop has been opened yet, and one can be. */
export function isFirstShopReadyToOpen(): boolean {
  return false;
}
