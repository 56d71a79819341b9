import type { MergeResult } from '@loader/service/merge/MergeResult';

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
