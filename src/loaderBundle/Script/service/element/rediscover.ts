import { AppRuntime } from '../../app/AppRuntime';
import { RecipeGraph } from '../../config/RecipeGraph';
import type { DiscoveryModel } from '../../model/DiscoveryModel';
import type { FoodStreetData } from '../../model/FoodStreetData';
import type { PlayerStateModel } from '../../model/PlayerStateModel';

/**
 * For a mended save that may have lost its discoveries: all that the player has mixed, what came out of it, and what the
 * street sells.
 */
export function rediscover(discoveries: DiscoveryModel, player: PlayerStateModel, street: FoodStreetData): void {
  const { elementConfigRepo, recipeConfigRepo } = AppRuntime.getConfigRuntime();
  const graph = new RecipeGraph(recipeConfigRepo.getAll());
  const { discoveredRecipeIds, elementUseCounts } = player.getSnapshot();
  const mixed = discoveredRecipeIds.flatMap((recipeId) => {
    const recipe = graph.find(recipeId);
    return recipe ? [...recipe.inputIds, recipe.resultId] : [];
  });
  const sold = Object.values(street.getData().menus).flatMap(({ signature, support }) => [...signature, ...support]);
  for (const id of [...mixed, ...Object.keys(elementUseCounts), ...sold]) {
    if (elementConfigRepo.getById(id)) discoveries.markDiscovered(id);
  }
}
