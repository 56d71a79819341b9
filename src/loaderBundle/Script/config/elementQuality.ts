import type { Rarity } from './ConfigTypes';

const QUALITY_LEVELS: Partial<Record<string, number>> = { uncommon: 2, rare: 3, epic: 4, legendary: 4 };
const QUALITY_NAMES = ['普通', '良品', '珍品', '极品'] as const;

/** 1 to 4 */
export function qualityLevelOf(rarity: Rarity): number {
  return QUALITY_LEVELS[rarity] ?? 1;
}

export function qualityNameOf(level: number): string {
  return QUALITY_NAMES[level - 1] ?? QUALITY_NAMES[0];
}
