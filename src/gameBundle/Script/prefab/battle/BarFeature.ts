import type { MergeResult } from '@loader/service/merge/MergeResult';

/** Something that lives on the board beside the merge. The board tells every feature what happens. */
export interface BarFeature {
  /** Once, when all features have been made. */
  mount?(): void;
  /** Every frame in which the board shows; none while the street covers it. */
  tick?(seconds: number): void;
  /** After mounting, and whenever the board's size has changed. */
  layOut?(boardHeight: number): void;
  /** After every refresh of the board: entries and red dots. */
  refresh?(): void;
  onIngredientAdded?(slotIndex: number, elementId: string): void;
  onMergeStarted?(): void;
  /** The rules have answered; nothing of it has been shown yet. */
  onMergeSettled?(result: MergeResult): void;
  /** Follows every `onMergeStarted`: the success dialog is up, or the merge has failed or thrown. */
  onMergePresented?(): void;
  /** Everything of the last merge has been shown. */
  onMergeShown?(result: MergeResult): void;
  onEncounterEntered?(): void;
  destroy?(): void;
}
