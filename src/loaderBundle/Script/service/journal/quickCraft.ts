import type { Rarity } from '../../config/ConfigTypes';
import { listPriceOf } from '../../config/listPrice';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { isDiscovered } from '../shared/barPlayer';
import { allRecipes, elementName, findElement, inputsOf } from '../shared/barTables';

/** A recipe for something the player has not discovered yet. */
export interface QuickCraftCandidate {
  recipeId: string;
  resultId: string;
  resultName: string;
  inputs: string[];
  inputNames: string[];
  missingInputIds: string[];
  /** Of the one missing input; 0 when it is not for sale. */
  missingPurchasablePrice: number;
  rarity: Rarity;
}

export interface QuickCraftCandidates {
  craftableNow: QuickCraftCandidate[];
  /** Those whose missing input can be bought come first. */
  oneMissing: QuickCraftCandidate[];
}

/** The first recipe of each new drink that can be made now or with one more element, in the order of the table. */
export function findQuickCraftCandidates(limit = 10): QuickCraftCandidates {
  const byResult = new Map<string, QuickCraftCandidate>();
  for (const recipe of allRecipes()) {
    if (byResult.has(recipe.result) || isDiscovered(recipe.result)) continue;
    const result = findElement(recipe.result);
    const inputs = inputsOf(recipe);
    if (!result || result.purchasable > 0 || inputs.length < SMALLEST_RECIPE) continue;
    const missingInputIds = [...new Set(inputs.filter((id) => !isDiscovered(id)))];
    if (missingInputIds.length > 1) continue;
    byResult.set(result.id, {
      recipeId: recipe.id || recipe.recipe_key,
      resultId: result.id,
      resultName: elementName(result.id),
      inputs,
      inputNames: inputs.map(elementName),
      missingInputIds,
      missingPurchasablePrice: listPriceOf(findElement(missingInputIds[0] ?? '')),
      rarity: result.rarity || 'common',
    });
  }
  const candidates = [...byResult.values()];
  const isForSale = (candidate: QuickCraftCandidate) => Number(candidate.missingPurchasablePrice > 0);
  return {
    craftableNow: candidates.filter(({ missingInputIds }) => missingInputIds.length === 0).slice(0, limit),
    oneMissing: candidates
      .filter(({ missingInputIds }) => missingInputIds.length === 1)
      .sort((a, b) => isForSale(b) - isForSale(a))
      .slice(0, limit),
  };
}
