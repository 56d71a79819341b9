import { asRecord } from './records';

export interface PlayerSettings {
  bgmEnabled: boolean;
  /** The interface channel follows it. */
  sfxEnabled: boolean;
  ambientEnabled: boolean;
  shakeEnabled: boolean;
}

/** Every switch is on unless it was stored as false itself. */
export function normalizeSettings(value: unknown): PlayerSettings {
  const stored = asRecord(value);
  return {
    ...stored,
    bgmEnabled: stored.bgmEnabled !== false,
    sfxEnabled: stored.sfxEnabled !== false,
    ambientEnabled: stored.ambientEnabled !== false,
    shakeEnabled: stored.shakeEnabled !== false,
  };
}
