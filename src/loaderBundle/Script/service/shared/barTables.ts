import { AppRuntime } from '../../app/AppRuntime';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { DishContextTagsRow, ElementRow, RecipeRow } from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';

/** The kinds of drink that hold alcohol. */
export const SPIRIT_DOMAINS = ['spirits', 'wine', 'beer', 'sake_soju', 'chinese_liquor'];

/** Null before the tables are loaded and during a restart: the bar's rules then know no drink. */
export function loadedTables(): ConfigRuntime | null {
  try {
    return AppRuntime.getConfigRuntime();
  } catch {
    return null;
  }
}

export function findElement(elementId: string): ElementRow | undefined {
  return loadedTables()?.elementConfigRepo.getById(elementId);
}

/** The id stands in for a missing name. */
export function elementName(elementId: string): string {
  return findElement(elementId)?.name || elementId;
}

/** Only drinks and dishes have tags. */
export function findDishContext(dishId: string): DishContextTagsRow | undefined {
  return loadedTables()?.culinaryEncounterConfigRepo.getDishContextByDishId(dishId);
}

/** Something that can be served: it has a drink's tags, or it is made rather than bought. */
export function isDrink({ id, purchasable }: ElementRow): boolean {
  return findDishContext(id) !== undefined || (!purchasable && recipesMaking(id).length > 0);
}

/** For the search fields; the keyword is in lower case, and the empty one finds everything. */
export function isFoundBy(keyword: string, elementId: string): boolean {
  return [elementName(elementId), elementId].some((text) => text.toLowerCase().includes(keyword));
}

export function allRecipes(): RecipeRow[] {
  return loadedTables()?.recipeConfigRepo.getAll() ?? [];
}

export function recipesMaking(elementId: string): RecipeRow[] {
  return loadedTables()?.recipeConfigRepo.findByResult(elementId) ?? [];
}

export function inputsOf(recipe: RecipeRow | undefined): string[] {
  return recipe ? RecipeConfigRepo.extractInputs(recipe) : [];
}
