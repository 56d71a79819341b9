import type { ConfigRuntime } from './ConfigRuntime';

const DEFAULT_KEEP_COUNT = 5;

/** How often the badge of a new element shows: by its rarity, else its own count, else 5. */
export function resolveNewBadgeKeepCount(config: ConfigRuntime, elementId: string): number {
  const rarity = config.elementConfigRepo.getById(elementId)?.rarity?.trim().toLowerCase() ?? '';
  const counts = [
    config.unlockPresentationRepo.getByRarity(rarity)?.quick_bar_keep_count,
    config.elementUiMetaRepo.getByElementId(elementId)?.new_badge_keep_count,
  ];
  return counts.map((count) => Math.floor(Number(count))).find((count) => count > 0) ?? DEFAULT_KEEP_COUNT;
}
