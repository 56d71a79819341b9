import { describe, expect, it } from 'vitest';
import { calculatePlayerDataChecksum, type PlayerDataPayload } from './GameDataTypes';
import { getPlayerUploadArchive, playerPayloadFromArchive } from './PlayerArchiveCodec';

function payloadOf(commonData: Record<string, string>, updatedAtSec = 1): PlayerDataPayload {
  const serializedData = JSON.stringify({ playerProfile: { nickname: '"小酒吧" 🍹' }, commonData });
  const checksum = calculatePlayerDataChecksum(serializedData);
  return {
    accountKey: 'player',
    schemaVersion: 1,
    revision: 12,
    lastSyncedRevision: 3,
    updatedAtSec,
    checksum,
    serializedData,
  };
}

describe('the upload record of a save', () => {
  it.each([
    ['quotes, emoji and a lone surrogate', { other: JSON.stringify({ a: '"\\\n🍵水\ud800' }) }],
    ['a megabyte', { other: JSON.stringify('茶a"'.repeat(350_000)) }],
  ])('gives back %s', (_, commonData) => {
    const payload = payloadOf(commonData);
    const record = JSON.parse(JSON.stringify(getPlayerUploadArchive(payload)));
    const { accountKey, revision, checksum, serializedData, archive } = playerPayloadFromArchive(record, 'player');
    expect({ accountKey, revision, checksum }).toEqual({
      accountKey: 'player',
      revision: 12,
      checksum: payload.checksum,
    });
    expect(serializedData === payload.serializedData).toBe(true);
    expect(archive).toBe(record);
  });

  it('is the same whenever the same save is sent', () => {
    const later = { ...payloadOf({}, 999), lastSyncedRevision: 12, lastSyncedChecksum: payloadOf({}).checksum };
    expect(getPlayerUploadArchive(later)).toEqual(getPlayerUploadArchive(payloadOf({})));
  });

  it('is refused when it is broken, changed or unpacks without end', () => {
    const record = getPlayerUploadArchive(payloadOf({}));
    const huge = getPlayerUploadArchive(payloadOf({ other: JSON.stringify('a'.repeat(16 * 1024 * 1024)) }));
    const broken: unknown[] = [
      null,
      {},
      { ...record, data: '?' },
      { ...record, data: record.data.slice(0, 40) },
      { ...record, checksum: '00000000' },
      { ...record, revision: -1 },
      huge,
    ];
    for (const value of broken) expect(() => playerPayloadFromArchive(value, 'player')).toThrow();
  });
});
