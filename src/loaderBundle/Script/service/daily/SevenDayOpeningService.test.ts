/*
 * Plays login days on a small bar and checks what the legacy gift and the opening gifts pay. Each
 * test opens its own bar with a chosen number of discoveries, moves its clock from day to day and
 * compares the answers with the coins and cards held. The shared `bar` is closed after every test.
 * Expected sums follow from the gift tables, so a change of those amounts has to be carried over
 * here.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { getAdRuleInfo } from '../shared/adQuota';
import { computeLegacyUpgradeGiftUnitDelta } from '../shared/EconomyPolicyV11';
import { SmallBar } from '../testing/smallBar';
import { claimForAdvert } from './claimForAdvert';
import { OPENING_GIFT_DOUBLE_AD } from './openingGifts';
import { SevenDayOpeningService as Opening } from './SevenDayOpeningService';

let bar: SmallBar;
afterEach(() => bar.close());

const discoveries = (count: number) => ({ discovered: Array.from({ length: count }, (_, i) => `element${i}`) });

/**
 * Moving the clock comes first, because the session counts whatever day the clock shows.
 */
function enter(day: number) {
  bar.moveTo(day);
  return Opening.onSessionEnter();
}

describe('login days', () => {
  it('count each day once; twelve discoveries at the first session are a new player for good', async () => {
    bar = await SmallBar.open(discoveries(12));
    expect(Opening.getCumulativeLoginDays()).toBe(1);
    enter(1);
    // This makes thirteen, above the limit of twelve, but the baseline was taken at the first
    // session and is not taken again.
    bar.world.data.discoveryModel.markDiscovered('one more');
    // Day 1 is already counted and day 5 adds one; going back to either finds its key in the list,
    // so the count stays at 2.
    expect([1, 5, 5, 1].map((day) => enter(day).cumulativeLoginDays)).toEqual([1, 2, 2, 2]);
    expect([Opening.isLegacyGrandfathered(), bar.coins]).toEqual([false, 0]);
  });

  it('pay an older save on seven of them, whatever lies between', async () => {
    bar = await SmallBar.open(discoveries(13));
    // Seven days hold 2+2+2+1+1+1+1 = 10 units. With 15 coins a unit that is 150 in all and 30 on
    // the first day.
    expect(enter(1)).toEqual({
      cumulativeLoginDays: 1,
      autoLegacyCoinsGranted: 30,
      autoLegacyDayIndex: 1,
      legacyTotalUnitsCoins: 150,
    });
    // Day 1 was paid above and gives 0. Days 2 and 9 pay the second and third double units, and
    // day 10 the first single one.
    expect([1, 2, 9, 10].map((day) => enter(day).autoLegacyCoinsGranted)).toEqual([0, 30, 30, 15]);
    expect(
      Opening.getSnapshot()
        .legacyUpgradeGift.schedulePreview.filter((day) => !day.claimed)
        .map((day) => day.loginDay),
    ).toEqual([5, 6, 7]);
    // Three more logins pay the last three units; on day 14 the table has no entry left, which
    // gives index 0.
    expect([11, 12, 13, 14].map((day) => enter(day).autoLegacyDayIndex)).toEqual([5, 6, 7, 0]);
    expect([Opening.isLegacyGrandfathered(), bar.coins]).toEqual([true, 150]);
  });

  it('size an older save’s gift once, by what it held at its first session', async () => {
    bar = await SmallBar.open(discoveries(400));
    bar.world.data.foodStreetData.load({ shops: { cafe: { level: 2 } } });
    // Without a record the funnel goes on from what this run has counted before.
    bar.world.data.saveOtherExtensionData('v11Telemetry', {});
    const { legacyTotalUnitsCoins } = enter(1);
    // The first 400 ids are known already, so this adds 500 discoveries that must not enlarge the
    // gift.
    for (const id of discoveries(900).discovered) bar.world.data.discoveryModel.markDiscovered(id);
    expect(enter(2).legacyTotalUnitsCoins).toBe(legacyTotalUnitsCoins);
    const unitDelta = computeLegacyUpgradeGiftUnitDelta(400, 2);
    // Two sessions have paid two units each, hence four times the unit.
    expect(Opening.loadState().legacyUpgradeGift).toMatchObject({
      snapshotDiscoveredCount: 400,
      snapshotTotalStars: 2,
      unitDelta,
      totalCoinsGranted: 4 * unitDelta,
    });
    expect(bar.world.data.getOtherExtensionData('v11Telemetry')).toMatchObject({ migratedLegacyGiftDelta: unitDelta });
  });

  it('take a star of the street for an older save too', async () => {
    bar = await SmallBar.open(discoveries(3));
    bar.world.data.foodStreetData.load({ shops: { cafe: { level: 1 } } });
    // Three discoveries alone would make a new player; the star decides. The first day pays two
    // units of 28 coins.
    expect([enter(1).autoLegacyCoinsGranted, Opening.isLegacyGrandfathered()]).toEqual([56, true]);
  });

  it('and the gifts wait for the next launch when nothing can be stored', async () => {
    bar = await SmallBar.open(discoveries(13));
    bar.world.isStoreFull = true;
    expect([enter(1).autoLegacyCoinsGranted, Opening.claimOpeningGiftDay(1).message, bar.coins]).toEqual([
      0,
      SAVE_FAILED_MESSAGE,
      0,
    ]);
    bar.world.isStoreFull = false;
    // Neither the baseline nor the day's payment was stored, so the same day 1 can still pay after
    // the restart: 30 from the legacy gift and 80 from the opening gift.
    await bar.world.restart();
    expect([enter(1).autoLegacyCoinsGranted, Opening.claimOpeningGiftDay(1).coins, bar.coins]).toEqual([30, 80, 110]);
  });
});

describe('opening gifts', () => {
  it('open day by day and pay once', async () => {
    bar = await SmallBar.open(discoveries(0));
    // No session has been entered yet, but the count already reads 1, so day 1 is open and day 2
    // is not. Day 8 has no gift.
    expect([1, 1, 2, 8].map((day) => Opening.claimOpeningGiftDay(day).message)).toEqual([
      '领取【第1天 · 开业初尝】：金币 x80 + 配方卡 x1',
      '第 1 天开张礼已领取',
      '累计登录第 2 天即可解锁该开张礼',
      '未找到对应开张礼档位',
    ]);
    for (let day = 1; day <= 7; day++) enter(day);
    for (let day = 2; day <= 6; day++) Opening.claimOpeningGiftDay(day);
    expect(Opening.claimOpeningGiftDay(7).message).toBe('领取【第7天 · 满月序章】：金币 x200');
    // Coins are 80+100+120+150+150+200+200 = 1000 and cards 1+1+2+0+2+0+0 = 6.
    expect([
      bar.coins,
      bar.cards,
      Opening.loadState().claimedOpeningCosmetic,
      Opening.getSnapshot().hasClaimableFreeGift,
    ]).toEqual([1000, 6, true, false]);
  });

  it.each([
    [1, true, 160, 1],
    [2, false, 0, 0],
    [8, false, 0, 0],
  ])('of day %i, doubled on the first day, count their advert only when they pay', async (day, ok, coins, adverts) => {
    bar = await SmallBar.open(discoveries(0));
    // Days 2 and 8 are refused, one as locked and one as unknown, so the quota stays at 0.
    const claim = claimForAdvert(OPENING_GIFT_DOUBLE_AD, () => Opening.claimOpeningGiftWithAdDouble(day));

    expect([claim.ok, bar.coins, getAdRuleInfo(OPENING_GIFT_DOUBLE_AD).usedToday]).toEqual([ok, coins, adverts]);
  });

  it('are doubled once each, one a day', async () => {
    bar = await SmallBar.open(discoveries(0));
    enter(1);
    enter(2);
    expect(Opening.claimOpeningGiftAdDouble(1).message).toBe('请先免费领取当日开张礼后再翻倍~');
    expect(Opening.claimOpeningGiftWithAdDouble(1).message).toBe('双倍领取【第1天 · 开业初尝】：金币 x160 + 配方卡 x2');
    Opening.claimOpeningGiftDay(2);
    expect([
      Opening.claimOpeningGiftAdDouble(2).message,
      Opening.claimOpeningGiftWithAdDouble(2).message,
      Opening.getSnapshot().canWatchAdDoubleToday,
    ]).toEqual(['今天已经双倍领取过 1 份开张礼了，明天再来吧~', '今天已经使用过开张礼双倍广告，明天再来吧~', false]);
    // Only the clock moves, without a session: the login count stays at 2, but a new day allows
    // another advert. Gift 1 is doubled already, which leaves gift 2.
    bar.moveTo(3);
    expect(
      Opening.getSnapshot()
        .days.filter((day) => day.canWatchAdDouble)
        .map((day) => day.spec.day),
    ).toEqual([2]);
    expect([1, 2].map((day) => Opening.claimOpeningGiftWithAdDouble(day).message)).toEqual([
      '第 1 天开张礼已经双倍领过啦~',
      '双倍开张礼成功！额外获得 金币 x100 + 配方卡 x1',
    ]);
    // Gift 1 paid 160 coins and 2 cards at once; gift 2 paid 100 and 1 twice, on different days.
    expect([bar.coins, bar.cards]).toEqual([360, 4]);
  });
});
