import type { MergeResult } from '@loader/service/MergeResult';
import type { BattleMain } from './BattleMain';

/** Something that lives on the board beside the merge. The board tells every feature what happens. */
export interface BarFeature {
  /** After every refresh of the board: entries and red dots. */
  refresh?(): void;
  onIngredientAdded?(slotIndex: number, elementId: string): void;
  onMergeStarted?(): void;
  onMergeSettled?(result: MergeResult): void;
  /** Everything of the last merge has been shown. */
  onMergeShown?(result: MergeResult): void;
  onEncounterEntered?(): void;
  dispose?(): void;
}

/**
 * Joins here, each with its own nodes of the board: the bar's ambience with the cup's face, today's fortune drink, the
 * regular guests, the bar journal, gifts, the daily board, the shop cat and the ring of culinary encounters.
 */
export function createBarFeatures(_board: BattleMain): BarFeature[] {
  return [];
}
