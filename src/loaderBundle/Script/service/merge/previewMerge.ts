import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { GameDataManager } from '../../data/GameDataManager';

/** What a combination would make. */
export interface MergePreview {
  recipeId: string;
  resultId: string;
  resultName: string;
  /** The player has discovered the result already. */
  isResultUnlocked: boolean;
}

/** What a combination would make; nothing without a recipe and for results that are for sale. */
export function previewMerge(
  config: ConfigRuntime,
  data: GameDataManager,
  elementIds: readonly string[],
): MergePreview | null {
  const recipe = config.recipeConfigRepo.getByInputs(elementIds);
  const result = recipe && config.elementConfigRepo.getById(recipe.result.trim());
  if (!result || result.purchasable > 0) return null;
  return {
    recipeId: recipe.id || recipe.recipe_key,
    resultId: result.id,
    resultName: result.name || result.id,
    isResultUnlocked: data.discoveryModel.has(result.id),
  };
}
