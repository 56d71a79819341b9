import { asRecord, type NumberMap, toNonNegativeInteger, toTrimmedText } from '../model/records';

const MAX_BLACKBOARD_STARS = 3;

/** Local counters of how the player gets on; nothing is sent anywhere. */
export interface FunnelTelemetryRecord {
  /** Dishes unlocked when coins first ran short; -1 until then. */
  firstShortageDishCount: number;
  purchaseTotalCount: number;
  purchaseWithGainCount: number;
  boardOpenCount: number;
  boardChestClaimCount: number;
  blackboardOpenCount: number;
  blackboardMaxStars: number;
  adViewsByPlacement: NumberMap;
  reviewPromptedMilestones: string[];
  reviewAcceptedCount: number;
  reviewDismissedCount: number;
  migratedLegacyGiftDelta: number;
}

export function normalizeTelemetryRecord(value: unknown): FunnelTelemetryRecord {
  const stored = asRecord(value);
  const shortage = stored.firstShortageDishCount;
  const milestones = Array.isArray(stored.reviewPromptedMilestones) ? stored.reviewPromptedMilestones : [];
  return {
    firstShortageDishCount: typeof shortage === 'number' && Number.isFinite(shortage) ? Math.floor(shortage) : -1,
    purchaseTotalCount: toNonNegativeInteger(stored.purchaseTotalCount),
    purchaseWithGainCount: toNonNegativeInteger(stored.purchaseWithGainCount),
    boardOpenCount: toNonNegativeInteger(stored.boardOpenCount),
    boardChestClaimCount: toNonNegativeInteger(stored.boardChestClaimCount),
    blackboardOpenCount: toNonNegativeInteger(stored.blackboardOpenCount),
    blackboardMaxStars: toStars(stored.blackboardMaxStars),
    adViewsByPlacement: normalizeViews(stored.adViewsByPlacement),
    reviewPromptedMilestones: [...new Set(milestones.map(toTrimmedText))].filter(Boolean),
    reviewAcceptedCount: toNonNegativeInteger(stored.reviewAcceptedCount),
    reviewDismissedCount: toNonNegativeInteger(stored.reviewDismissedCount),
    migratedLegacyGiftDelta: toNonNegativeInteger(stored.migratedLegacyGiftDelta),
  };
}

export function toStars(value: unknown): number {
  return Math.min(MAX_BLACKBOARD_STARS, toNonNegativeInteger(value));
}

function normalizeViews(value: unknown): NumberMap {
  const views = Object.entries(asRecord(value)).map(([id, count]) => [id, toNonNegativeInteger(count)] as const);
  return Object.fromEntries(views.filter(([id, count]) => id !== '' && count > 0));
}
