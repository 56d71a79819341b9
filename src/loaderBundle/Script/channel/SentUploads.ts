import { host } from '@engine';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';

/** Hours of uploads without an answer. */
const MAX_REMEMBERED = 1000;

/** The states of one local save that this device has sent to the server, whether or not an answer came. */
export class SentUploads {
  private readonly key: string;

  constructor(channelId: string, accountKey: string) {
    this.key = `sent_uploads:${encodeURIComponent(channelId)}:${encodeURIComponent(accountKey)}`;
  }

  /** To be called before a save is sent: its answer may never come. */
  remember(payload: PlayerDataPayload): void {
    const sent = this.read();
    const identity = saveIdentity(payload);
    if (sent.includes(identity)) return;
    try {
      host.storage?.setItem(this.key, JSON.stringify([...sent, identity].slice(-MAX_REMEMBERED)));
    } catch {
      // a full device must not keep the save from the server
    }
  }

  /** The local save is begun anew or replaced: nothing that was sent is an earlier state of the next one. */
  forget(): void {
    try {
      host.storage?.removeItem(this.key);
    } catch {
      // a store that forbids this keeps no new save either
    }
  }

  /**
   * The local save as it stands to the server's copy. A copy that was sent from this save is an earlier state of it and
   * no other device's progress, so it counts as confirmed even when its answer was lost.
   */
  confirm(local: PlayerDataPayload, remote: PlayerDataPayload): PlayerDataPayload {
    const isEarlierState = remote.revision < local.revision && this.read().includes(saveIdentity(remote));
    if (!isEarlierState) return local;
    return { ...local, lastSyncedRevision: remote.revision, lastSyncedChecksum: remote.checksum };
  }

  private read(): string[] {
    try {
      const sent: unknown = JSON.parse(host.storage?.getItem(this.key) || '[]');
      return Array.isArray(sent) ? sent : [];
    } catch {
      return [];
    }
  }
}
