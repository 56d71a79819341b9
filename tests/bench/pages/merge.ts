/*
 * Times up to 50 merges on the real board, each with a recipe whose result is still undiscovered.
 * Inputs are discovered, shown and selected before the clock starts, so only `mergeSelected` is
 * measured.
 */
import { AppRuntime } from '@loader/app/AppRuntime';
import { RecipeConfigRepo } from '@loader/config/RecipeConfigRepo';
import { GameDataManager } from '@loader/data/GameDataManager';
import { useEveryFeature } from '@loader/service/testing/useEveryFeature';
import { startBoard } from './startBoard.ts';

const MERGES = 50;

const { board, frames } = await startBoard();
const { discoveryModel, culinaryEncounterData } = GameDataManager.instance;
useEveryFeature();

/** New drinks, saved, with everything on the board that listens to a discovery. */
const mergeTimes: number[] = [];
for (const recipe of AppRuntime.getConfigRuntime().recipeConfigRepo.getAll()) {
  // Such a recipe would give no new discovery and fail the check below.
  if (discoveryModel.has(recipe.result)) continue;
  const inputs = RecipeConfigRepo.extractInputs(recipe);
  for (const id of inputs) discoveryModel.markDiscovered(id);
  board.refreshImmediately();
  board.clearSelected();
  for (const id of inputs) board.selectElement(id);
  const start = performance.now();
  // The time runs until the promise settles, so whatever the merge awaits is included, but not the
  // frame drawn afterwards.
  const result = await board.mergeSelected();
  mergeTimes.push(performance.now() - start);
  if (!result.ok || !result.isNewDiscovery) throw new Error(`no new discovery: ${recipe.id}`);
  // One that waits would spare the next merges the work of an encounter.
  GameDataManager.instance.transact(() => {
    culinaryEncounterData.setPendingEncounter(null);
    culinaryEncounterData.setPendingWheel(null);
  });
  await frames(1);
  if (mergeTimes.length === MERGES) break;
}
Object.assign(window, { mergeTimes });
