export interface PlayerDataSyncResult {
  success: boolean;
  revision: number;
  errorCode?: string;
}

export function failedSync(revision: number, errorCode: string): PlayerDataSyncResult {
  return { success: false, revision, errorCode };
}
