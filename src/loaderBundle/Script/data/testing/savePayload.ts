import { calculatePlayerDataChecksum, type PlayerDataPayload } from '../GameDataTypes';

/** A payload whose sections are given as values. */
export function savePayload(
  sections: Record<string, unknown>,
  { revision = 1, accountKey = 'player', ...rest }: Partial<PlayerDataPayload> = {},
  playerProfile: Record<string, unknown> | null = null,
): PlayerDataPayload {
  const commonData = Object.fromEntries(Object.entries(sections).map(([name, value]) => [name, JSON.stringify(value)]));
  const serializedData = JSON.stringify({ playerProfile, commonData });
  const checksum = calculatePlayerDataChecksum(serializedData);
  return {
    accountKey,
    schemaVersion: 1,
    revision,
    lastSyncedRevision: 0,
    updatedAtSec: 0,
    checksum,
    serializedData,
    ...rest,
  };
}
