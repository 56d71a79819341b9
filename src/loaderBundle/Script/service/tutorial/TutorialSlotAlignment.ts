/** What the board has to do before a guided add or merge step is shown. */
export interface TutorialSlotAlignment {
  /** The current step moved; ask for it again. */
  changed: boolean;
  /** Slots to empty: their elements do not belong to the guided recipe. */
  foreignSlotIndexes: number[];
}
