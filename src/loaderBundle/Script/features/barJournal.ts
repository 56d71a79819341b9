import type { BasePlatform } from '../channel/BasePlatform';
import type { AfterMergeBonuses } from '../service/merge/MergeResult';
import type { MergedCraft } from './MergedCraft';

/** Joins here: today's fortune drink and the drizzle's hot drinks pay coins; the journal counts the craft. */
export function settleJournalCraft(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: counter orders, signature drinks and flavour schools pay coins and cards. */
export function settleCounterCraft(_craft: MergedCraft): AfterMergeBonuses {
  return {};
}

/** Joins here: the journal's achievements go to the channel, first those earned before this launch. */
export function connectPlatformAchievements(_platform: BasePlatform): void {}

/** Joins here: the sounds of the bar follow the time of day and the weather. */
export function syncAmbientAudio(): void {}

/** Joins here: today's fortune drink and hot drinks in the drizzle are made again for their bonus. */
export function paysForRepeatedCraft(_resultId: string): boolean {
  return false;
}
