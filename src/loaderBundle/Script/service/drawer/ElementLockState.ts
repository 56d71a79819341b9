export enum ElementLockState {
  /** Discovered: usable in merges, may be a favourite. */
  Unlocked = 'unlocked',
  /** Name and icon shown for a recipe card, not usable yet. */
  Revealed = 'revealed',
  Locked = 'locked',
}
