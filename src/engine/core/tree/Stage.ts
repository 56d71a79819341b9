/** How far a component has come in its life, and in which lists of the frame it stands. */
export const Stage = {
  Loaded: 1,
  Started: 2,
  Running: 4,
  /** `onDestroy` is running or has run. */
  Ended: 8,
  Removed: 128,
  ListedForStart: 16,
  ListedForUpdate: 32,
  ListedForLateUpdate: 64,
} as const;
