import { fnv1a } from '../../common/fnv1a';

/** 32-bit FNV-1a, read as a signed number, without its sign. Every device draws the same for the same day from it. */
export function hashString(text: string): number {
  return Math.abs(fnv1a(text));
}

/** The entry that the seed stands for; undefined only for an empty list. */
export function pickBySeed<T>(entries: readonly T[], seed: string): T | undefined {
  return entries[hashString(seed) % entries.length];
}
