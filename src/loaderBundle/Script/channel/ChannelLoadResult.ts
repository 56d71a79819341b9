import type { PlayerDataPayload } from '../data/GameDataTypes';

/** Which save the game starts with. */
export interface ChannelLoadResult {
  success: boolean;
  /** The chosen save; on failure the local one. A local save that comes back without its sync mark was never uploaded. */
  data: PlayerDataPayload | null;
  /** The channel's own copy, where saves can be reviewed. */
  remoteData?: PlayerDataPayload | null;
  /** Revision known to be stored by the channel. */
  syncedRevision?: number;
  /** The chosen save has to be uploaded. */
  requiresSync?: boolean;
  errorCode?: string;
}

/** The game starts with the save on this device. */
export function failedLoad(local: PlayerDataPayload | null, errorCode: string): ChannelLoadResult {
  return { success: false, data: local, syncedRevision: local?.lastSyncedRevision ?? 0, errorCode };
}

/** The channel has no cloud: nothing is uploaded, and the save keeps the marks that it has. */
export function keptHereOnly(local: PlayerDataPayload | null): ChannelLoadResult {
  return { success: true, data: local, syncedRevision: local?.lastSyncedRevision ?? 0 };
}
