import type { PlayerDataPayload } from '../data/GameDataTypes';

/** Which save the game starts with. */
export interface ChannelLoadResult {
  success: boolean;
  /** The chosen save; on failure the local one. */
  data: PlayerDataPayload | null;
  /** The channel's own copy, where saves can be reviewed. */
  remoteData?: PlayerDataPayload | null;
  /** Revision known to be stored by the channel. */
  syncedRevision?: number;
  /** The chosen save has to be uploaded. */
  requiresSync?: boolean;
  errorCode?: string;
}
