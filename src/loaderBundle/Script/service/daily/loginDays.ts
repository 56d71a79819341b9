import { GameDataManager } from '../../data/GameDataManager';
import { tryChange } from '../../data/tryChange';
import { FunnelTelemetryService } from '../../debug/FunnelTelemetryService';
import { getTodayKey } from '../shared/barClock';
import { countDiscoveries } from '../shared/barPlayer';
import { payReward } from '../shared/claims';
import { computeLegacyUpgradeGiftUnitDelta } from '../shared/EconomyPolicyV11';
import { getFoodStreetMainPerkSummary } from '../street/streetPerks';
import {
  countLoginDays,
  type LegacyUpgradeGift,
  loadRetentionState,
  saveRetentionState,
  type V11RetentionState,
} from './retentionState';

/** A save with more discoveries at its first recorded session is older than the record. */
const MOST_DISCOVERIES_OF_A_NEW_SAVE = 12;
/** Units of the legacy gift by login day. A day without a login puts the rest off; nothing is lost. */
export const LEGACY_GIFT_UNITS = [2, 2, 2, 1, 1, 1, 1] as const;

/** What is left out is read from the clock and the save. */
export interface SessionEnterOptions {
  todayKey?: string;
  discoveredCount?: number;
  totalStars?: number;
  hasPreExistingArchive?: boolean;
}

export interface SessionEnterResult {
  cumulativeLoginDays: number;
  autoLegacyCoinsGranted: number;
  /** The day of the legacy gift that was just paid, from 1; else 0. */
  autoLegacyDayIndex: number;
  /** The whole legacy gift. */
  legacyTotalUnitsCoins: number;
}

/** Counts today as a login day and pays the day's legacy gift. What cannot be stored waits for the next session. */
export function onSessionEnter(options: SessionEnterOptions = {}): SessionEnterResult {
  const todayKey = (options.todayKey ?? getTodayKey()).trim();
  const stored = loadRetentionState();
  const enter = () => {
    const state = loadRetentionState();
    if (todayKey && !state.loginDayKeys.includes(todayKey)) state.loginDayKeys.push(todayKey);
    if (!state.baselineInitialized) takeBaseline(state, options);
    const coins = takeLegacyCoins(state.legacyUpgradeGift, todayKey);
    if (JSON.stringify(state) !== JSON.stringify(stored)) saveRetentionState(state);
    payReward({ coins });
    return describeSession(state, coins);
  };
  return GameDataManager.instance.runUnplayed(() => tryChange(enter, describeSession(stored, 0)));
}

function takeBaseline(state: V11RetentionState, options: SessionEnterOptions): void {
  const { discoveredCount = countDiscoveries(), totalStars = getFoodStreetMainPerkSummary().totalStars } = options;
  state.baselineInitialized = true;
  state.isLegacyGrandfathered =
    options.hasPreExistingArchive ?? (discoveredCount > MOST_DISCOVERIES_OF_A_NEW_SAVE || totalStars > 0);
  const unitDelta = state.isLegacyGrandfathered ? computeLegacyUpgradeGiftUnitDelta(discoveredCount, totalStars) : 0;
  if (unitDelta <= 0) return;
  state.legacyUpgradeGift = {
    eligible: true,
    snapshotDiscoveredCount: discoveredCount,
    snapshotTotalStars: totalStars,
    unitDelta,
    claimedLoginDays: 0,
    lastClaimDayKey: '',
    totalCoinsGranted: 0,
  };
  GameDataManager.instance.afterCommit(() =>
    FunnelTelemetryService.recordLegacyMigrationSnapshot(discoveredCount, totalStars),
  );
}

function takeLegacyCoins(gift: LegacyUpgradeGift, todayKey: string): number {
  const coins = (LEGACY_GIFT_UNITS[gift.claimedLoginDays] ?? 0) * gift.unitDelta;
  if (!gift.eligible || coins === 0 || gift.lastClaimDayKey === todayKey) return 0;
  gift.claimedLoginDays++;
  gift.lastClaimDayKey = todayKey;
  gift.totalCoinsGranted += coins;
  return coins;
}

function describeSession(state: V11RetentionState, coins: number): SessionEnterResult {
  const { claimedLoginDays, unitDelta } = state.legacyUpgradeGift;
  return {
    cumulativeLoginDays: countLoginDays(state),
    autoLegacyCoinsGranted: coins,
    autoLegacyDayIndex: coins > 0 ? claimedLoginDays : 0,
    legacyTotalUnitsCoins: LEGACY_GIFT_UNITS.reduce((sum, units) => sum + units * unitDelta, 0),
  };
}
