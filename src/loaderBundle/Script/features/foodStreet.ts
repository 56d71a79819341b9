import type { AfterMergeBonuses } from '../service/MergeResult';
import type { MergedCraft } from './MergedCraft';

/** Joins here: the street's stars pay coins for a new discovery. */
export function settleDiscoveryBonus(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: the weekly flavour loop counts every craft. */
export function recordCraftForWeeklyTheme(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}
