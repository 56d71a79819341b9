import type { DiscoveryModel } from '../../model/DiscoveryModel';
import type { FoodStreetData } from '../../model/FoodStreetData';
import type { PlayerStateModel } from '../../model/PlayerStateModel';
import { asList, asRecord, type PlainRecord, toTrimmedText } from '../../model/records';
import { allRecipes, findElement, inputsOf } from '../shared/barTables';

/**
 * For a save that may have lost its discoveries: all that the player has mixed, what came out of it, and whatever else
 * only a discovered element can have been used for.
 */
export function rediscover(
  discoveries: DiscoveryModel,
  player: PlayerStateModel,
  street: FoodStreetData,
  featureRecords: PlainRecord,
): void {
  const { discoveredRecipeIds, elementUseCounts, newElementIds } = player.getSnapshot();
  const recipes = new Map(allRecipes().map((recipe) => [recipe.id, recipe]));
  const mixed = discoveredRecipeIds.flatMap((recipeId) => {
    const recipe = recipes.get(recipeId);
    return recipe ? [...inputsOf(recipe), recipe.result] : [];
  });
  const gifts = discoveries.getCulinaryUnlockSnapshot().map((entry) => toTrimmedText(asList(entry)[0]));
  const sold = Object.values(street.getData().menus).flatMap(({ signature, support }) => [...signature, ...support]);
  const others = [...Object.keys(elementUseCounts), ...newElementIds, ...gifts, ...sold, ...listServed(featureRecords)];
  for (const id of [...mixed, ...others]) if (findElement(id)) discoveries.markDiscovered(id);
}

/** The guests' and the cat's records end with the drinks that they name. */
function listServed({ regularGuestStory, shopCatNaigai, phase2Bar }: PlainRecord): string[] {
  const guests = Object.values(asRecord(asRecord(regularGuestStory).guests)).map(asRecord);
  const signatures = asList(asRecord(phase2Bar).signatures).map(asRecord);
  return [
    ...guests.map(({ lastServedDrinkId }) => lastServedDrinkId),
    ...signatures.map(({ baseDrinkId }) => baseDrinkId),
    asRecord(shopCatNaigai).sniffedDrinkId,
  ].map(toTrimmedText);
}
