/** What a combination would make. */
export interface MergePreview {
  recipeId: string;
  resultId: string;
  resultName: string;
  /** The player has discovered the result already. */
  isResultUnlocked: boolean;
}
