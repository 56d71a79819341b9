import type { RecipeRow } from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { toTrimmedTexts } from '../../model/records';

/** Answers which recipe a combination makes, and which recipe a failed one came near to. */
export class RecipeQueryService {
  constructor(private readonly recipes: RecipeConfigRepo) {}

  /** The recipe with exactly these inputs, in any order. */
  findRecipe(elementIds: readonly string[]): RecipeRow | undefined {
    return this.recipes.getByInputs(elementIds);
  }

  /**
   * The recipe of as many inputs that shares most of them, so that its hint group fits the combination.
   * None for a repeated element: no recipe takes one twice, and that failure has a hint group of its own.
   */
  findClosestFailureRecipe(elementIds: readonly string[]): RecipeRow | undefined {
    const ids = toTrimmedTexts(elementIds);
    if (new Set(ids).size < ids.length) return undefined;

    let closest: RecipeRow | undefined;
    let mostShared = 0;
    for (const recipe of this.recipes.findCandidatesByInputs(ids)) {
      const inputs = RecipeConfigRepo.extractInputs(recipe);
      const shared = inputs.length === ids.length ? inputs.filter((id) => ids.includes(id.trim())).length : 0;
      if (shared > mostShared) {
        closest = recipe;
        mostShared = shared;
      }
    }
    return closest;
  }
}
