const OFFSET_BASIS = 2166136261;
const PRIME = 16777619;

/** 32-bit FNV-1a, read as a signed number, without its sign. Every device draws the same for the same day from it. */
export function hashString(text: string): number {
  let hash = OFFSET_BASIS;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), PRIME);
  return Math.abs(hash);
}

/** The entry that the seed stands for; undefined only for an empty list. */
export function pickBySeed<T>(entries: readonly T[], seed: string): T | undefined {
  return entries[hashString(seed) % entries.length];
}
