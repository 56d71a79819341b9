/** Settings that belong to the device rather than to a player's save. */
export const StorageKey = {
  Type: {
    /** 1 on, 0 off; on when nothing is stored. */
    HighPerformanceModeEnabled: 'HighPerformanceModeEnabled',
    /** Theme type last chosen in the collection book. */
    lastCollectionThemeTypeId: 'lastCollectionThemeTypeId',
    /** "1" once the street's guide has been closed on this device. */
    foodStreetFirstGuideSeen: 'drink_food_street_first_guide_seen_v1',
    /** Account last entered in the browser's account entry. */
    lastLoginAccount: 'lastLoginAccount',
  },
} as const;

export type StorageKeyName = (typeof StorageKey.Type)[keyof typeof StorageKey.Type];
