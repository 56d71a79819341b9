/** A successful merge as the features that react to crafting see it. */
export interface MergedCraft {
  resultId: string;
  resultName: string;
  recipeId: string;
  inputIds: readonly string[];
  isNewDiscovery: boolean;
}
