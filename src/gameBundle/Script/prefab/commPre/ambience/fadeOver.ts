const FADE_OUT_SHARE = 0.28;

/** From 0 up to 1 and down again over a life whose `age` runs from 0 to 1. */
export function fadeOver(age: number, fadeInShare: number): number {
  return Math.max(0, Math.min(1, age / fadeInShare, (1 - age) / FADE_OUT_SHARE));
}
