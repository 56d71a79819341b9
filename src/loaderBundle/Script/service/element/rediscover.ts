import type { DiscoveryModel } from '../../model/DiscoveryModel';
import type { FoodStreetData } from '../../model/FoodStreetData';
import type { PlayerStateModel } from '../../model/PlayerStateModel';
import { asList, asRecord, type PlainRecord, toTrimmedText } from '../../model/records';
import { allRecipes, findElement } from '../shared/barTables';

/**
 * For a save that may have lost its discoveries: all that its own records say was mixed, made or sold. What a known
 * recipe is made of proves nothing, since that changes with the tables.
 */
export function rediscover(
  discoveries: DiscoveryModel,
  player: PlayerStateModel,
  street: FoodStreetData,
  featureRecords: PlainRecord,
): void {
  const { discoveredRecipeIds, elementUseCounts, failedMergeAttempts, newElementIds } = player.getSnapshot();
  const recipes = new Map(allRecipes().map((recipe) => [recipe.id, recipe]));
  const made = discoveredRecipeIds.flatMap((recipeId) => recipes.get(recipeId)?.result ?? []);
  const mixed = [
    ...Object.keys(elementUseCounts),
    ...Object.keys(failedMergeAttempts).flatMap((key) => key.split('+')),
  ];
  const gifts = discoveries.getCulinaryUnlockSnapshot().map((entry) => toTrimmedText(asList(entry)[0]));
  const sold = Object.values(street.getData().menus).flatMap(({ signature, support }) => [...signature, ...support]);
  const others = [...newElementIds, ...gifts, ...sold, ...listServed(featureRecords)];
  for (const id of [...made, ...mixed, ...others]) if (findElement(id)) discoveries.markDiscovered(id);
}

/** The guests' and the cat's records end with the drinks that they name; the journal knows the last mixtures. */
function listServed({ barJournal, regularGuestStory, shopCatNaigai, phase2Bar }: PlainRecord): string[] {
  const crafts = asList(asRecord(barJournal).recentCrafts).map(asRecord);
  const guests = Object.values(asRecord(asRecord(regularGuestStory).guests)).map(asRecord);
  const signatures = asList(asRecord(phase2Bar).signatures).map(asRecord);
  return [
    ...crafts.flatMap(({ inputs }) => asList(inputs)),
    ...guests.map(({ lastServedDrinkId }) => lastServedDrinkId),
    ...signatures.map(({ baseDrinkId }) => baseDrinkId),
    asRecord(shopCatNaigai).sniffedDrinkId,
  ].map(toTrimmedText);
}
