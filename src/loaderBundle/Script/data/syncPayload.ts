import { SystemTimeManager } from '../time/SystemTimeManager';
import {
  calculatePlayerDataChecksum,
  PLAYER_DATA_SCHEMA_VERSION,
  type PlayerDataPayload,
  validatePlayerDataPayload,
} from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';

/** The local save as a channel takes it. */
export function createPlayerDataSyncPayload(storage: LocalDataStorage): PlayerDataPayload {
  const serializedData = storage.exportPlayerDataText();
  const payload: PlayerDataPayload = {
    accountKey: storage.getAccountKey(),
    schemaVersion: PLAYER_DATA_SCHEMA_VERSION,
    ...storage.loadSyncState(),
    updatedAtSec: SystemTimeManager.getNowSec(),
    checksum: calculatePlayerDataChecksum(serializedData),
    serializedData,
    plays: storage.loadPlays(),
  };
  if (!validatePlayerDataPayload(payload)) throw new Error('local_player_data_invalid');
  return payload;
}
