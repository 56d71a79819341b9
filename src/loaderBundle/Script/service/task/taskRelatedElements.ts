import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { RecipeRow, TaskRow } from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { splitIds } from '../../config/splitIds';

const MAX_ELEMENTS = 50;

/**
 * Discovered elements on the road to what the open tasks ask for: the inputs of recipes that lead there, in the order
 * of the tables, at most 50.
 */
export function findTaskRelatedElementIds(
  config: ConfigRuntime,
  openTaskIds: ReadonlySet<string>,
  discovered: ReadonlySet<string>,
): string[] {
  const found = new Set<string>();
  const recipes = config.recipeConfigRepo.getAll();
  for (const task of config.gameplayConfigRepo.getTasks()) {
    if (found.size >= MAX_ELEMENTS) break;
    if (openTaskIds.has(task.id)) collectInputs(recipes, recipeTest(config, task, discovered), discovered, found);
  }
  return [...found].slice(0, MAX_ELEMENTS);
}

/** Which recipes a task leads to; known results only help a task that repeats known drinks. */
function recipeTest(
  config: ConfigRuntime,
  task: TaskRow,
  discovered: ReadonlySet<string>,
): (resultId: string) => boolean {
  const categoryOf = (id: string) => config.elementConfigRepo.getById(id)?.category;
  const isNew = (id: string) => !discovered.has(id);
  switch (task.type) {
    case 'discover_element':
      return (id) => id === task.target_id.trim() && isNew(id);
    case 'discover_specific_elements': {
      const targetIds = splitIds(task.target_ids);
      return (id) => targetIds.includes(id) && isNew(id);
    }
    case 'discover_category_count':
      return (id) => categoryOf(id) === task.target_category && isNew(id);
    case 'discover_element_count':
      return isNew;
    case 'cook_known_dish_count':
      return (id) => categoryOf(id) === 'dish';
    default:
      return () => false;
  }
}

function collectInputs(
  recipes: readonly RecipeRow[],
  leadsThere: (resultId: string) => boolean,
  discovered: ReadonlySet<string>,
  found: Set<string>,
): void {
  for (const recipe of recipes) {
    if (found.size >= MAX_ELEMENTS) return;
    if (!leadsThere(recipe.result.trim())) continue;
    for (const id of RecipeConfigRepo.extractInputs(recipe)) if (discovered.has(id.trim())) found.add(id.trim());
  }
}
