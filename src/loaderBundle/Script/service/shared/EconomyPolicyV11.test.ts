import { describe, expect, it } from 'vitest';
import {
  computeBlackboardIdleCoinDividend,
  computeLegacyUpgradeGiftUnitDelta,
  computeV11SoftCurrencyAdReward,
  getBlackboardBoostPercent,
  getBlackboardHotSaleCoins,
} from './EconomyPolicyV11';

describe('coins', () => {
  it.each([
    [0, 0, 180, 15],
    [90, 0, 195, 75],
    [300, 10, 245, 350],
    [990, 0, 340, 460],
    [Number.NaN, -3, 180, 15],
  ])('of an advert and of the gift for earlier players, with %d discoveries and %d stars', (found, stars, ad, gift) => {
    expect([computeV11SoftCurrencyAdReward(found, stars), computeLegacyUpgradeGiftUnitDelta(found, stars)]).toEqual([
      ad,
      gift,
    ]);
  });

  it.each([
    [0, 0, 0, 0],
    [1, 0, 0, 1],
    [14, 0, 0, 5],
    [100, 0, 0, 35],
    [500, 0, 0, 100],
    [1000, 10, 1, 178],
    [2000, 99, 3, 375],
  ])('beside idle fame: %d fame, %d stars, %d fit stars', (idle, stars, fitStars, coins) => {
    expect(computeBlackboardIdleCoinDividend(idle, stars, fitStars)).toBe(coins);
  });

  it('of the blackboard, by its fit stars', () => {
    expect([5, 2, -1].map(getBlackboardBoostPercent)).toEqual([25, 16, 0]);
    expect([5, 2, -1].map(getBlackboardHotSaleCoins)).toEqual([337, 260, 0]);
  });
});
