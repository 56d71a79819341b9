/** Settings that belong to the device rather than to a player's save. */
export const StorageKey = {
  Type: {
    /** 1 on, 0 off; on when nothing is stored. */
    HighPerformanceModeEnabled: 'HighPerformanceModeEnabled',
    /** Theme type last chosen in the collection book. */
    lastCollectionThemeTypeId: 'lastCollectionThemeTypeId',
    /** Account last entered in the browser's account entry. */
    lastLoginAccount: 'lastLoginAccount',
  },
} as const;

export type StorageKeyName = (typeof StorageKey.Type)[keyof typeof StorageKey.Type];
