import { addToList } from '../common/addToList';
import type { ConfigManager } from './ConfigManager';
import type { RecipeRow } from './ConfigTypes';

/** Finds recipes by their inputs in any order, by what they make and by what they use. */
export class RecipeConfigRepo {
  private readonly recipes: readonly RecipeRow[];
  private readonly byRecipeKey = new Map<string, RecipeRow>();
  private readonly byInputKey = new Map<string, RecipeRow>();
  private readonly byResult = new Map<string, RecipeRow[]>();
  private readonly byInput = new Map<string, RecipeRow[]>();

  constructor(manager: Pick<ConfigManager, 'getTable'>) {
    this.recipes = manager.getTable('recipes');
    for (const recipe of this.recipes) {
      const inputs = RecipeConfigRepo.extractInputs(recipe);
      this.byRecipeKey.set(recipe.recipe_key, recipe);
      const inputKey = RecipeConfigRepo.normalizeInputKey(inputs);
      if (inputKey) this.byInputKey.set(inputKey, recipe);
      append(this.byResult, (recipe.result ?? '').trim(), recipe);
      for (const id of new Set(inputs.map((input) => input.trim()))) append(this.byInput, id, recipe);
    }
  }

  /** The order-free key of a set of inputs: trimmed, sorted by code unit, joined by "+". */
  static normalizeInputKey(inputs: readonly (string | null | undefined)[]): string {
    return inputs
      .map((id) => (id ?? '').trim())
      .filter((id) => id !== '')
      .sort()
      .join('+');
  }

  static extractInputs(recipe: RecipeRow): string[] {
    return [recipe.input_1, recipe.input_2, recipe.input_3, recipe.input_4].filter(Boolean);
  }

  /** The recipe with exactly these inputs, in any order. */
  getByInputs(inputs: readonly (string | null | undefined)[]): RecipeRow | undefined {
    return this.byInputKey.get(RecipeConfigRepo.normalizeInputKey(inputs));
  }

  getByRecipeKey(key: string): RecipeRow | undefined {
    return this.byRecipeKey.get(key);
  }

  findByResult(elementId: string): RecipeRow[] {
    return [...(this.byResult.get(elementId.trim()) ?? [])];
  }

  findByInput(elementId: string): RecipeRow[] {
    return [...(this.byInput.get(elementId.trim()) ?? [])];
  }

  /** Every recipe that uses any of the elements: those of the first element first, none twice. */
  findCandidatesByInputs(elementIds: readonly (string | null | undefined)[]): RecipeRow[] {
    const ids = elementIds.map((id) => (id ?? '').trim());
    return [...new Set(ids.flatMap((id) => this.byInput.get(id) ?? []))];
  }

  getAll(): RecipeRow[] {
    return [...this.recipes];
  }
}

function append(index: Map<string, RecipeRow[]>, id: string, recipe: RecipeRow): void {
  if (id) addToList(index, id, recipe);
}
