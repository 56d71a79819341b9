/*
 * Follows the two login gifts over several dates: the opening gift that a new player claims by
 * hand, and the legacy gift that is paid out by itself. Each test starts a Diarist, moves the
 * clock with comeBackOn or stayForADay, and compares the change in coins and cards with the
 * captions on the screen. The gift day follows the number of login days and not the calendar,
 * which is why DATES has a gap.
 */
import { countLoginDays, loadRetentionState } from '@loader/service/daily/retentionState';
import { loadJournalState } from '@loader/service/journal/journalState';
import { elementRow } from '@loader/service/testing/fixtureTables';
import { BASICS, DRINKS, smallBarTables } from '@loader/service/testing/smallBar';
import { afterEach, describe, expect, it } from 'vitest';
import { Diarist } from '../journal/testing/Diarist';

/** Seven login days; nobody comes on the 19th and the 20th. */
const DATES = [16, 17, 18, 21, 22, 23, 24];
const OPENING = 'OpeningGiftEntryBtn';
const LEGACY = 'LegacyUpgradeGiftEntryBtn';
const CLAIM = 'OpenNormalClaimBtn';
const DOUBLE = 'OpenAdDoubleBtn';

let player: Diarist;
afterEach(() => player.leave());

/**
 * Reads the free button first and the advert button second; " (grey)" marks one that takes no tap.
 */
const buttons = () => [CLAIM, DOUBLE].map((name) => `${player.reads(name)}${player.canTap(name) ? '' : ' (grey)'}`);

/** The coins and cards that come in meanwhile. */
async function gainOf(action: () => Promise<unknown>): Promise<number[]> {
  // Takes the balances before the action and returns differences, so the tests don't depend on
  // what the player owned at the start.
  const [coinsBefore, cardsBefore] = [player.coins, player.cards];
  await action();
  return [player.coins - coinsBefore, player.cards - cardsBefore];
}

async function watchDouble(adverts: ((isWatched: boolean) => void)[]): Promise<void> {
  await player.tap(DOUBLE);
  // The advert doesn't end by itself: its callback is taken off the list and told that it was
  // watched to the end. The wait then lets the reward arrive.
  adverts.pop()!(true);
  await player.wait();
}

describe('a new player', () => {
  const start = () => Diarist.start({ discovered: BASICS, isFirstVisitToday: true });

  it('has no gift to look at during the tutorial', async () => {
    // With isNewPlayer the tutorial is running, and neither entry may show.
    player = await Diarist.start({ discovered: BASICS, isNewPlayer: true });
    expect([player.sees(OPENING), player.sees(LEGACY)]).toEqual([false, false]);
  });

  it('takes a gift on each of seven login days, whatever lies between them', async () => {
    player = await start();
    const gains = [];
    for (const [index, date] of DATES.entries()) {
      const day = index + 1;
      await player.comeBackOn(date);
      // The dot waits for a claim, the legacy entry stays away from a new player, and no gift is
      // handed out unasked.
      expect([player.sees(`${OPENING}/red`), player.sees(LEGACY), player.sees('getItemDialog')]).toEqual([
        true,
        false,
        false,
      ]);
      await player.tap(OPENING);
      expect(player.reads('titleNode')).toBe(`7 日开张礼 · 第 ${day} 天`);
      expect(player.reads(`OpenDayCard_${day}/DayState`)).toBe('🎁 今日可领');
      if (day < 7) expect(player.reads('OpenDayCard_7')).toBe('第7天 · 200币 🔒 第 7 天解锁');
      gains.push(
        await gainOf(async () => {
          // The second tap must add nothing, as the gains below show one gift for each day.
          await player.tap(CLAIM);
          await player.tap(CLAIM);
        }),
      );
      // No adverts are allowed yet in this test, so the double reads "暂不可用" rather than offering
      // the day's gift again.
      expect(buttons()).toEqual([day < 7 ? '✓ 今日免费已领 (grey)' : '✓ 全部免费礼已领 (grey)', '暂不可用 (grey)']);
      expect([player.sees(OPENING), player.sees(`${OPENING}/red`)]).toEqual([true, false]);
    }
    expect(gains).toEqual([
      [80, 1],
      [100, 1],
      [120, 2],
      [150, 0],
      [150, 2],
      [200, 0],
      [200, 0],
    ]);
    expect(player.lastTip).toBe('领取【第7天 · 满月序章】：金币 x200');

    // Gifts that were never doubled bring the entry back each day, until that day's advert is used.
    await player.comeBackOn(25);
    const adverts = player.allowAdverts();
    await player.tap(OPENING);
    // No free gift is left on the eighth login day, so the advert pays the latest one again: day 7
    // with 200 coins and no card.
    expect(await gainOf(() => watchDouble(adverts))).toEqual([200, 0]);
    // Everything is claimed and today's advert is used, so the entry has nothing more to give
    // until tomorrow.
    expect(player.sees(OPENING)).toBe(false);
    await player.comeBackOn(26);
    expect(player.sees(OPENING)).toBe(true);
  });

  it('doubles one gift a day: the earliest that waits, else the latest taken', async () => {
    player = await start();
    await player.comeBackOn(17);
    // Adverts are allowed again after each change of date, hence let: the list must be the one
    // that belongs to the present day.
    let adverts = player.allowAdverts();
    await player.tap(OPENING);
    // Two login days without a claim leave two gifts. Only the earliest is featured as today's;
    // the second merely waits.
    expect([player.reads('OpenDayCard_1'), player.reads('OpenDayCard_2/DayState')]).toEqual([
      '第1天 · 80币 + 1卡 🎁 今日可领',
      '🎁 待领取',
    ]);
    expect(buttons()).toEqual(['普通领取 (第1天)', '📺 看广告双倍第1天']);
    // Doubling an unclaimed gift pays both portions at once: 2 x 80 coins and 2 x 1 card.
    expect(await gainOf(() => watchDouble(adverts))).toEqual([160, 2]);
    expect([player.reads('OpenDayCard_1/DayState'), ...buttons()]).toEqual([
      '✓ 已双倍领取',
      '普通领取 (第2天)',
      '✓ 今日广告双倍已领 (grey)',
    ]);
    expect(loadJournalState().dailyAdCounts).toEqual({ ad_seven_day_opening_double: 1 });

    await player.comeBackOn(18);
    adverts = player.allowAdverts();
    await player.tap(OPENING);
    // Two taps take gifts 2 and 3, one each. With nothing free left, the advert turns to the
    // latest taken.
    await player.tap(CLAIM);
    await player.tap(CLAIM);
    expect(buttons()).toEqual(['✓ 今日免费已领 (grey)', '📺 广告再领1份第3天']);
    // Gift 3 was already paid once, so the advert adds just one more portion: 120 coins and 2
    // cards.
    expect(await gainOf(() => watchDouble(adverts))).toEqual([120, 2]);
  });

  it('gets nothing for an advert that is cut short, or that ends after the dialog has gone', async () => {
    player = await start();
    const adverts = player.allowAdverts();
    await player.tap(OPENING);
    const gain = await gainOf(async () => {
      await player.tap(DOUBLE);
      // An advert that is broken off leaves the button usable, so the second tap can ask for
      // another.
      adverts.pop()!(false);
      await player.tap(DOUBLE);
      await player.tap('closeBtn');
      // This one was watched to the end, but the dialog closed first: no gain, and the day's
      // advert isn't counted either.
      adverts.pop()!(true);
    });
    expect([gain, loadJournalState().dailyAdCounts]).toEqual([[0, 0], {}]);
  });

  it('gets the next gift without starting anew, on the bar and in the street', async () => {
    player = await start();
    await player.tap(OPENING);
    await player.tap(CLAIM);
    await player.stayForADay();
    // The dialog stayed open over midnight and must show the new day by itself, without being
    // opened again.
    expect([player.reads('titleNode'), buttons()[0]]).toEqual(['7 日开张礼 · 第 2 天', '普通领取 (第2天)']);
    await player.tap('closeBtn');
    // Hides the bar as a visit to the street does. The third login day has to be counted although
    // the board is inactive.
    player.board.node.active = false;
    await player.stayForADay();
    expect(countLoginDays(loadRetentionState())).toBe(3);
  });

  it('keeps the new day’s double when the advert of the day before ends after midnight', async () => {
    player = await start();
    const adverts = player.allowAdverts();
    await player.tap(OPENING);
    await player.tap(DOUBLE);
    await player.stayForADay();
    adverts.pop()!(true);
    await player.wait();
    expect(buttons()[1]).toBe('📺 看广告双倍第2天');
    // The reward goes to gift 1 and is booked on the 16th, the day on which the advert began.
    // Booked on the 17th, it would use up the double of gift 2.
    expect(player.scene.world.data.getOtherExtensionData('v11Retention')).toMatchObject({
      adDoubledOpeningDays: [1],
      lastOpeningAdDayKey: '2025-06-16',
    });
  });
});

it('pays a legacy player by itself on seven login days, and tells of it once each day', async () => {
  // Thirteen more known elements make the difference here: the start is otherwise that of the new
  // player above, but this much discovery counts as a legacy player.
  const spices = Array.from({ length: 13 }, (_, index) => `spice_${index}`);
  const tables = { elements: [...smallBarTables.elements!, ...spices.map((id) => elementRow(id, id, 'seasoning'))] };
  player = await Diarist.start({ tables, discovered: [...BASICS, ...DRINKS, ...spices], isFirstVisitToday: true });
  await player.wait();
  for (const [index, coins] of [30, 30, 30, 15, 15, 15, 15].entries()) {
    const day = index + 1;
    // Day 1 was paid during the start, before anything could be measured, so gains are compared
    // from day 2 on.
    if (day > 1) expect(await gainOf(() => player.comeBackOn(DATES[index]!))).toEqual([coins, 0]);
    expect(player.reads('getItemDialog')).toContain(`老店升级礼（第${day}/7天）金币 ×${coins}`);
    expect(player.reads('comLayer')).toContain(`🏆 老店升级礼（第 ${day}/7 天）\n已自动到账 +${coins} 金币！`);

    // Coming back at another hour of the same date pays nothing and doesn't repeat the dialog, but
    // the dot stays until the player has looked.
    expect(await gainOf(() => player.comeBackOn(DATES[index]!, 20))).toEqual([0, 0]);
    expect([player.sees('getItemDialog'), player.sees(OPENING), player.sees(`${LEGACY}/red`)]).toEqual([
      false,
      true,
      true,
    ]);
    await player.tap(LEGACY);
    expect(player.reads('titleNode')).toBe(`老店升级礼 · ${day}/7 天`);
    expect(player.reads(`LDay_${day}`)).toBe(`第 ${day} 登录日 · +${coins} 币 ✓ 已自动到账`);
    if (day < 7) expect(player.reads('LDay_7/DayState')).toBe('待登录自动发 (1份)');
    await player.tap('LegacyOkBtn');
    expect([player.sees('retentionGiftDialog'), player.sees(`${LEGACY}/red`)]).toEqual([false, false]);
  }

  // An eighth login day brings no eighth gift.
  expect(await gainOf(() => player.comeBackOn(25))).toEqual([0, 0]);
  expect([player.sees('getItemDialog'), player.sees(`${LEGACY}/red`)]).toEqual([false, false]);
  await player.tap(LEGACY);
  // The total agrees with the days: 3 x 30 + 4 x 15 = 150 coins, or ten portions of 15.
  expect(player.reads('TotalStat')).toBe('已自动到账 150 / 150 金币（每份 15 币）');

  const { data } = player.scene.world;
  const week = [1, 2, 3, 4, 5, 6, 7];
  const firstPlace = player.game.find(OPENING).y;
  const record = data.getOtherExtensionData('v11Retention') as object;
  // Writes a finished opening week straight into the record, since playing it would take seven
  // more days. Spreading the old record keeps its other fields.
  data.saveOtherExtensionData('v11Retention', { ...record, claimedOpeningDays: week, adDoubledOpeningDays: week });
  player.board.refreshImmediately();
  // With all gifts claimed and doubled the opening entry goes for good, and the legacy entry moves
  // up into the place it held.
  expect([player.sees(OPENING), player.game.find(LEGACY).y]).toEqual([false, firstPlace]);
});
