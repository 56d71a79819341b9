export const GameDefine = {
  /** Channels empty the server's old per-section copies of a save once the whole archive is stored there. */
  LEGACY_PLAYER_DATA_CLEANUP_ENABLED: true,
  GameChannelType: {
    KX_XIAOMI: 'kx_xiaomi',
    KX_TAP: 'kx_tap',
  },
  /** Kinds of the items in a reward dialog. */
  GetItemDialogItemType: {
    Element: 'element',
    Currency: 'currency',
    Resource: 'resource',
    CulinaryEffect: 'culinary_effect',
  },
} as const;

export type GetItemDialogItemType =
  (typeof GameDefine.GetItemDialogItemType)[keyof typeof GameDefine.GetItemDialogItemType];
