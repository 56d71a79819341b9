import { emitBarJournalUpdated, readExtensionSection, writeExtensionSection } from '../../data/ExtensionSectionStore';
import { asRecord, toNonNegativeInteger, toTrimmedText, toTrimmedTexts } from '../../model/records';

const V11_RETENTION_SECTION_KEY = 'v11Retention';
const V11_RETENTION_STORAGE_KEY = 'tevrn_v11_retention_v1';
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
  return normalize(readExtensionSection(V11_RETENTION_SECTION_KEY, V11_RETENTION_STORAGE_KEY));
}

export function saveRetentionState(state: V11RetentionState): void {
  writeExtensionSection(V11_RETENTION_SECTION_KEY, V11_RETENTION_STORAGE_KEY, normalize(state));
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
    loginDayKeys: [...new Set(toTrimmedTexts(stored.loginDayKeys))],
    baselineInitialized: stored.baselineInitialized === true,
    isLegacyGrandfathered: stored.isLegacyGrandfathered === true,
    legacyUpgradeGift: {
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
  const days = Array.isArray(value) ? value.map(toNonNegativeInteger) : [];
  return [...new Set(days)].filter((day) => day >= 1 && day <= GIFT_DAYS);
}
