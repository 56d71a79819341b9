import { host } from '@engine';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';

/** Hours of uploads without an answer. */
const MAX_REMEMBERED = 1000;

/** To be called before a save is sent: its answer may never come. */
export function rememberSentUpload(payload: PlayerDataPayload): void {
  const sent = readSentUploads(payload.accountKey);
  const identity = saveIdentity(payload);
  if (sent.includes(identity)) return;
  try {
    const kept = [...sent, identity].slice(-MAX_REMEMBERED);
    host.storage?.setItem(keyOf(payload.accountKey), JSON.stringify(kept));
  } catch {
    // a full device must not keep the save from the server
  }
}

/**
 * The local save as it stands to the server's copy. A copy that this device sent is an earlier state of the local save
 * and no other device's progress, so it counts as confirmed even when its answer was lost.
 */
export function confirmSentUpload(local: PlayerDataPayload, remote: PlayerDataPayload): PlayerDataPayload {
  const isEarlierState =
    remote.revision < local.revision && readSentUploads(remote.accountKey).includes(saveIdentity(remote));
  if (!isEarlierState) return local;
  return { ...local, lastSyncedRevision: remote.revision, lastSyncedChecksum: remote.checksum };
}

function readSentUploads(accountKey: string): string[] {
  try {
    const sent: unknown = JSON.parse(host.storage?.getItem(keyOf(accountKey)) || '[]');
    return Array.isArray(sent) ? sent : [];
  } catch {
    return [];
  }
}

function keyOf(accountKey: string): string {
  return `sent_uploads:${encodeURIComponent(accountKey)}`;
}
