import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';
import { SaveStateList } from './SaveStateList';

/** Whether the local save's mark, its newest confirmed upload, can be believed. */
export class SyncMarks {
  /** States that this device has sent, whether or not an answer came. */
  private readonly sent: SaveStateList;
  /** States that this device has found where the channel keeps the save. */
  private readonly found: SaveStateList;

  constructor(
    channelId: string,
    accountKey: string,
    /** Earlier versions also marked what was sent nowhere. */
    private readonly mayBeFalse: boolean,
  ) {
    this.sent = new SaveStateList('sent_uploads', channelId, accountKey);
    this.found = new SaveStateList('found_copies', channelId, accountKey);
  }

  /** To be called before a save is sent: its answer may never come. */
  noteSent(save: PlayerDataPayload): void {
    this.sent.add(save);
  }

  /** To be called with what a load finds. A local save that equals it and was never sent has been taken from there. */
  noteFound(copy: PlayerDataPayload, local: PlayerDataPayload | null): void {
    const identity = saveIdentity(copy);
    this.found.add(copy);
    if (saveIdentity(local) === identity && !this.sent.has(identity)) this.forgetSent();
  }

  /** Whether the channel has had a copy, as far as the settled save and this device know. */
  hasHadCopy(settled: PlayerDataPayload): boolean {
    return settled.lastSyncedChecksum !== undefined || !this.found.isEmpty;
  }

  /** The local save is begun anew or replaced: nothing that was sent is an earlier state of the next one. */
  forgetSent(): void {
    this.sent.clear();
  }

  /**
   * The local save as it stands to the channel's copy. A copy that was sent from this save is an earlier state of it and
   * no other device's progress, so it counts as confirmed even when its answer was lost. A mark that speaks of a state
   * which the channel never had, or of one in another copy, is taken away.
   */
  settle(
    local: PlayerDataPayload,
    remote: PlayerDataPayload | null,
    otherCopies: readonly PlayerDataPayload[] = [],
  ): PlayerDataPayload {
    if (remote && remote.revision < local.revision && this.sent.has(saveIdentity(remote))) {
      return { ...local, lastSyncedRevision: remote.revision, lastSyncedChecksum: remote.checksum };
    }
    if (local.lastSyncedChecksum === undefined) return local;
    const mark = `${local.lastSyncedRevision}:${local.lastSyncedChecksum}`;
    const isKnown = !this.mayBeFalse || this.sent.has(mark) || this.found.has(mark);
    const isElsewhere = mark !== saveIdentity(remote) && otherCopies.some((copy) => this.sent.has(saveIdentity(copy)));
    return isKnown && !isElsewhere ? local : { ...local, lastSyncedRevision: 0, lastSyncedChecksum: undefined };
  }
}
