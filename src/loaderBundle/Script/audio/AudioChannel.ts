export const AudioChannel = {
  /** Music. */
  BGM: 'bgm',
  /** Sound effects. */
  SFX: 'sfx',
  /** Interface sounds. */
  UI: 'ui',
  /** Ambient loops. */
  AMBIENT: 'ambient',
} as const;

export type AudioChannel = (typeof AudioChannel)[keyof typeof AudioChannel];
