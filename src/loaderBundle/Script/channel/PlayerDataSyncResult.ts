export interface PlayerDataSyncResult {
  success: boolean;
  /** The channel has no cloud, so that nothing was uploaded. */
  isKeptHereOnly?: boolean;
  revision: number;
  errorCode?: string;
}

export function failedSync(revision: number, errorCode: string): PlayerDataSyncResult {
  return { success: false, revision, errorCode };
}
