export interface PlayerDataSyncResult {
  success: boolean;
  revision: number;
  errorCode?: string;
}
