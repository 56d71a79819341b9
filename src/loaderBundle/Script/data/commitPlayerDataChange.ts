import { arePlayerDataArchivesEqual } from './archiveEquality';
import type { PlayerDataArchive } from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';

/** Stores the archive as the next revision; the sync marker stays. */
export function commitPlayerDataChange(storage: LocalDataStorage, next: PlayerDataArchive): void {
  const state = storage.loadSyncState();
  storage.commitPlayerData(next, { ...state, revision: state.revision + 1 });
}

/** Stores the archive unless it holds nothing new; answers whether it did. */
export function commitIfChanged(storage: LocalDataStorage, next: PlayerDataArchive): boolean {
  if (arePlayerDataArchivesEqual(next, storage.peekPlayerDataShallow())) return false;
  commitPlayerDataChange(storage, next);
  return true;
}
