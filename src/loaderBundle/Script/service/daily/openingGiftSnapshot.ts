/*
 * Works out what the gift screen can offer from the stored login days and claims. One load of the
 * state feeds the seven-day list, the legacy schedule and the summary flags, so they agree with
 * each other.
 */
import { getTodayKey } from '../shared/barClock';
import { LEGACY_GIFT_UNITS } from './loginDays';
import { OPENING_GIFT_DAY_SPECS, type OpeningGiftDaySpec } from './openingGifts';
import { countLoginDays, type LegacyUpgradeGift, loadRetentionState } from './retentionState';

export interface OpeningGiftDayState {
  spec: OpeningGiftDaySpec;
  unlocked: boolean;
  claimed: boolean;
  adDoubled: boolean;
  canClaimFree: boolean;
  canWatchAdDouble: boolean;
}

export interface LegacyGiftDay {
  loginDay: number;
  units: number;
  coins: number;
  claimed: boolean;
}

export interface OpeningGiftSnapshot {
  cumulativeLoginDays: number;
  isLegacyGrandfathered: boolean;
  days: OpeningGiftDayState[];
  hasClaimableFreeGift: boolean;
  /**
   * False also when an open gift has not been taken yet, since doubling here means adding to a
   * free claim.
   */
  canWatchAdDoubleToday: boolean;
  legacyUpgradeGift: LegacyUpgradeGift & { schedulePreview: LegacyGiftDay[] };
}

/** Only reads: the day itself is counted by `onSessionEnter`. */
export function getOpeningGiftSnapshot(dayKey = getTodayKey()): OpeningGiftSnapshot {
  const state = loadRetentionState();
  const cumulativeLoginDays = countLoginDays(state);
  const gift = state.legacyUpgradeGift;
  const days = OPENING_GIFT_DAY_SPECS.map((spec) => {
    const unlocked = cumulativeLoginDays >= spec.day;
    const claimed = state.claimedOpeningDays.includes(spec.day);
    const adDoubled = state.adDoubledOpeningDays.includes(spec.day);
    // The stored advert day holds for all gifts together: after gift 1 was doubled today, gift 2
    // has to wait until the day key changes.
    const canWatchAdDouble = unlocked && claimed && !adDoubled && state.lastOpeningAdDayKey !== dayKey;
    return { spec, unlocked, claimed, adDoubled, canClaimFree: unlocked && !claimed, canWatchAdDouble };
  });
  // Payments go in table order, so the paid days form the front of the list: with 4 claimed, days
  // 1 to 4 are paid and 5 to 7 open.
  const schedulePreview = LEGACY_GIFT_UNITS.map((units, index) => ({
    loginDay: index + 1,
    units,
    coins: units * gift.unitDelta,
    claimed: index < gift.claimedLoginDays,
  }));
  return {
    cumulativeLoginDays,
    isLegacyGrandfathered: state.isLegacyGrandfathered,
    days,
    hasClaimableFreeGift: days.some((day) => day.canClaimFree),
    canWatchAdDoubleToday: days.some((day) => day.canWatchAdDouble),
    legacyUpgradeGift: { ...gift, schedulePreview },
  };
}
