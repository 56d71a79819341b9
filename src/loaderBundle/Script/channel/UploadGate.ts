import type { PlayerDataSyncResult } from './PlayerDataSyncResult';

/** Whether a channel takes an upload now, wherever it keeps the save. */
export class UploadGate {
  /** Only forced uploads pass, after a conflict or a failed load. */
  isBlocked = false;
  private isRunning = false;

  get isBusy(): boolean {
    return this.isRunning;
  }

  /** Busy for as long as the upload runs. A forced one that succeeds lifts the block. */
  async run(force: boolean, upload: () => Promise<PlayerDataSyncResult>): Promise<PlayerDataSyncResult> {
    this.isRunning = true;
    try {
      const result = await upload();
      if (force && result.success) this.isBlocked = false;
      return result;
    } finally {
      this.isRunning = false;
    }
  }
}
