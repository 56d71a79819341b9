import { completeSave } from './completeSave';
import { type PlayerDataArchive, parsePlayerDataArchive, revisionAfter } from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';
import type { MendedSave } from './mendRecord';
import type { SaveHistoryEntry } from './PlayerSaveHistory';
import { readLocalSave, store } from './resolveInitialPlayerData';
import type { SaveProtection } from './SaveProtection';
import { warnDataError } from './warnDataError';

/** Kept saves that are not the local one's. */
const FROM_CLOUD = ['待比较的云端档', '覆盖前的云端档'];
/** Kept when the player went on from another save. */
const GIVEN_UP = ['采用云档前的本机档', '恢复历史前的本机档', '主动重置前的本机档'];

/**
 * Mends a damaged save with the help of the kept ones; when nothing of it is left, the newest kept one takes its place.
 * The player confirms it before it is uploaded. Answers whether there was a damaged one and now is none.
 */
export function replaceLostSave(storage: LocalDataStorage, protection: SaveProtection): boolean {
  if (readLocalSave(storage).payload) return false;
  const entries = listKept(protection);
  const [newest] = entries;
  const wasDamaged = storage.isOutOfUse;
  const earlier = findEarlierState(entries);
  const damaged = storage.readDamagedRecord();
  const canGoOn = damaged && (earlier || hasDrinks(damaged));
  const archive = canGoOn ? completeSave(damaged, earlier) : newest && parseEntry(newest);
  if (!archive) return false;
  const revision = revisionAfter(newest?.payload.revision ?? 0, damaged?.revision ?? 0);
  protection.promiseReview();
  store(storage, archive, { revision, lastSyncedRevision: 0 });
  return wasDamaged;
}

function listKept({ history }: SaveProtection): SaveHistoryEntry[] {
  try {
    return history.list();
  } catch (error) {
    warnDataError('本机历史存档读取失败', error);
    return [];
  }
}

/** The newest kept save that the damaged one went on from. */
function findEarlierState(entries: readonly SaveHistoryEntry[]): PlayerDataArchive | null {
  const newest = entries.find(({ source }) => !FROM_CLOUD.includes(source));
  return newest && !GIVEN_UP.includes(newest.source) ? parseEntry(newest) : null;
}

/** A save that has lost them looks like a new player's; the channel's copy is better. */
function hasDrinks({ archive }: MendedSave): boolean {
  return Object.hasOwn(archive.commonData, 'discovery');
}

function parseEntry({ payload }: SaveHistoryEntry): PlayerDataArchive {
  const archive = parsePlayerDataArchive(payload.serializedData);
  if (!archive) throw new Error('local_player_data_invalid');
  return archive;
}
