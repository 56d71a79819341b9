import { emitBarJournalUpdated, readFeatureRecord, writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { asList, asRecord, normalizeStringList, toNonNegativeInteger, toTrimmedText } from '../../model/records';

const SECTION = 'v11Retention';
/** Both gifts run for this many login days. */
export const GIFT_DAYS = 7;

/** Coins for players whose save is older than the login record. */
export interface LegacyUpgradeGift {
  eligible: boolean;
  snapshotDiscoveredCount: number;
  snapshotTotalStars: number;
  /** Coins for each unit of the gift. */
  unitDelta: number;
  claimedLoginDays: number;
  lastClaimDayKey: string;
  totalCoinsGranted: number;
}

export interface V11RetentionState {
  /** Each day with a session, in the order first seen. */
  loginDayKeys: string[];
  baselineInitialized: boolean;
  /** Decided once, at the first session of this record. */
  isLegacyGrandfathered: boolean;
  legacyUpgradeGift: LegacyUpgradeGift;
  claimedOpeningDays: number[];
  adDoubledOpeningDays: number[];
  lastOpeningAdDayKey: string;
  claimedOpeningCosmetic: boolean;
}

export function loadRetentionState(): V11RetentionState {
  return normalize(readFeatureRecord(SECTION));
}

export function saveRetentionState(state: V11RetentionState): void {
  writeFeatureRecord(SECTION, normalize(state));
  emitBarJournalUpdated();
}

/** The first day counts before its session is entered. */
export function countLoginDays(state: V11RetentionState): number {
  return Math.max(1, state.loginDayKeys.length);
}

function normalize(value: unknown): V11RetentionState {
  const stored = asRecord(value);
  const gift = asRecord(stored.legacyUpgradeGift);
  return {
    loginDayKeys: normalizeStringList(stored.loginDayKeys),
    baselineInitialized: stored.baselineInitialized === true,
    isLegacyGrandfathered: stored.isLegacyGrandfathered === true,
    legacyUpgradeGift: {
      ...gift,
      eligible: gift.eligible === true,
      snapshotDiscoveredCount: toNonNegativeInteger(gift.snapshotDiscoveredCount),
      snapshotTotalStars: toNonNegativeInteger(gift.snapshotTotalStars),
      unitDelta: toNonNegativeInteger(gift.unitDelta),
      claimedLoginDays: Math.min(GIFT_DAYS, toNonNegativeInteger(gift.claimedLoginDays)),
      lastClaimDayKey: toTrimmedText(gift.lastClaimDayKey),
      totalCoinsGranted: toNonNegativeInteger(gift.totalCoinsGranted),
    },
    claimedOpeningDays: readGiftDays(stored.claimedOpeningDays),
    adDoubledOpeningDays: readGiftDays(stored.adDoubledOpeningDays),
    lastOpeningAdDayKey: toTrimmedText(stored.lastOpeningAdDayKey),
    claimedOpeningCosmetic: stored.claimedOpeningCosmetic === true,
  };
}

function readGiftDays(value: unknown): number[] {
  return [...new Set(asList(value).map(toNonNegativeInteger))].filter((day) => day >= 1 && day <= GIFT_DAYS);
}
