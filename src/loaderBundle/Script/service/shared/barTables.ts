import { AppRuntime } from '../../app/AppRuntime';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { DishContextTagsRow, ElementRow, RecipeRow } from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';

/** The kinds of drink that hold alcohol. */
export const SPIRIT_DOMAINS = ['spirits', 'wine', 'beer', 'sake_soju', 'chinese_liquor'];
/** How an ingredient is called that one can drink as it is: 热水, 红茶, 热奶. Leaves, powders and purees are none. */
const DRINKABLE_NAME = /[水茶奶汤]$/;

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

/** A drink of the menu, or an ingredient that the bar makes and that can be drunk as it is. */
export function isDrink({ id, name, category }: ElementRow): boolean {
  if (category !== 'ingredient') return category === 'dish';
  return DRINKABLE_NAME.test(name) && recipesMaking(id).length > 0;
}

/** By its kind, or by its name: rice wine also goes into desserts. */
export function holdsAlcohol({ id, name }: ElementRow, context = findDishContext(id)): boolean {
  return SPIRIT_DOMAINS.includes(context?.cuisine_domain.trim() ?? '') || name.includes('酒');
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
