import { GameDataManager } from '../../data/GameDataManager';
import { allRecipes, findElement } from './barTables';

/** The player's data, or null while no account is loaded. */
export function loadedPlayer(): GameDataManager | null {
  return GameDataManager.instance.isInitialized() ? GameDataManager.instance : null;
}

/** In the order of discovery. */
export function discoveredIds(): string[] {
  return loadedPlayer()?.discoveryModel.getSnapshot() ?? [];
}

export function countDiscoveries(): number {
  return loadedPlayer()?.discoveryModel.count ?? 0;
}

export function isDiscovered(elementId: string): boolean {
  return loadedPlayer()?.discoveryModel.has(elementId) ?? false;
}

/** False once the player has all that recipes make: then no new drink, clue or encounter can come. */
export function isAnythingLeftToDiscover(): boolean {
  return allRecipes().some(({ result }) => !isDiscovered(result));
}

/** A restored save may lack a drink that a record still names. Without an account nothing can be said against it. */
export function isStillKnown(elementId: string): boolean {
  return loadedPlayer()?.discoveryModel.has(elementId) ?? true;
}

/** Whether the player has lost this drink again. An id that no table knows is damaged or a later version's, and proves nothing. */
export function isTakenBack(elementId: string): boolean {
  return findElement(elementId) !== undefined && !isStillKnown(elementId);
}

/** Whether a record may be written that the player did not ask for. */
export function maySaveUnasked(): boolean {
  const player = loadedPlayer();
  return player !== null && !player.isWaitingForRestart() && player.isPlayerDataWritable();
}

/** Writes such a record, if it may be written now. It is no progress of the player's. */
export function saveUnasked(save: () => void): void {
  if (maySaveUnasked()) GameDataManager.instance.runUnplayed(save);
}
