import { arePlayerDataArchivesEqual } from './archiveEquality';
import type { PlayerDataArchive, SectionTexts } from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';

/** Stores the archive as the next revision; the sync marker stays. */
export function commitPlayerDataChange(
  storage: LocalDataStorage,
  next: PlayerDataArchive,
  soundSections?: SectionTexts,
): void {
  const state = storage.loadSyncState();
  // Counting stops at the last exact number; the checksum still tells the save from the one that was uploaded.
  const revision = Math.min(state.revision + 1, Number.MAX_SAFE_INTEGER);
  const lastSyncedRevision = Math.min(state.lastSyncedRevision, revision - 1);
  storage.commitPlayerData(next, { ...state, revision, lastSyncedRevision }, soundSections);
}

/** Stores the archive unless it holds nothing new; answers whether it did. */
export function commitIfChanged(
  storage: LocalDataStorage,
  next: PlayerDataArchive,
  soundSections: SectionTexts,
): boolean {
  if (arePlayerDataArchivesEqual(next, storage.peekPlayerDataShallow())) return false;
  commitPlayerDataChange(storage, next, soundSections);
  return true;
}
