import { addToList } from '../common/addToList';
import type { RecipeRow } from './ConfigTypes';
import { RecipeConfigRepo } from './RecipeConfigRepo';

export interface RecipeNode {
  id: string;
  resultId: string;
  /** repeats kept */
  inputIds: readonly string[];
}

const NONE: readonly RecipeNode[] = [];

/** The recipes with trimmed ids, to be walked often: every list is shared and not to be changed. */
export class RecipeGraph {
  readonly recipes: readonly RecipeNode[];
  private readonly byIdentifier = new Map<string, RecipeNode>();
  private readonly byResult = new Map<string, RecipeNode[]>();
  private readonly byInput = new Map<string, RecipeNode[]>();

  constructor(rows: readonly RecipeRow[]) {
    this.recipes = rows.map((row) => {
      const inputIds = RecipeConfigRepo.extractInputs(row).map((id) => id.trim());
      const recipe = { id: row.id.trim(), resultId: row.result.trim(), inputIds };
      this.byIdentifier.set(row.recipe_key.trim(), recipe);
      this.byIdentifier.set(recipe.id, recipe);
      addToList(this.byResult, recipe.resultId, recipe);
      for (const id of new Set(inputIds)) addToList(this.byInput, id, recipe);
      return recipe;
    });
  }

  /** By the recipe's id or key: saves hold either. */
  find(identifier: string): RecipeNode | undefined {
    return this.byIdentifier.get(identifier.trim());
  }

  sourcesOf(elementId: string): readonly RecipeNode[] {
    return this.byResult.get(elementId) ?? NONE;
  }

  usesOf(elementId: string): readonly RecipeNode[] {
    return this.byInput.get(elementId) ?? NONE;
  }
}
