/** Third argument of every advert callback. */
export interface AdWatchInfo {
  /** Type of the channel that played it. */
  source: string;
  placement?: string;
  errorMessage?: string;
  /** The host's own answer. */
  raw?: unknown;
}

export type WatchAdCallback = (success: boolean, placementId: string, info: AdWatchInfo) => void;
