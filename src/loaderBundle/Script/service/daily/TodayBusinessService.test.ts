/*
 * Checks the day's board of activities from the records that feed it to the rewards that it pays.
 * Every test starts with a fresh street, marks activities or writes feature records, and reads the
 * result through the board's snapshot, the balances or the funnel record. Passing a day shows what
 * expires, and a restart shows what was really stored. A full store stands for a save that fails.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { normalizeTelemetryRecord } from '../../debug/FunnelTelemetryRecord';
import { GameEvent } from '../../event/GameEvent';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { getTodayKey } from '../shared/barClock';
import { passMinutes, startStreet } from '../street/testing/startStreet';
import type { FixtureWorld } from '../testing/FixtureWorld';
import { HOSTILE } from '../testing/FixtureWorld';
import { TodayBusinessService as business } from './TodayBusinessService';
import { TODAY_BOARD_BONUS_AD, TODAY_BUSINESS_ACTIVITIES } from './todayBusinessSpecs';

let world: FixtureWorld;

/**
 * Coins first, then cards; the expected pairs below keep this order.
 */
const balances = () => ['soft_currency', 'hint_ticket'].map((id) => world.data.getCurrency(id));
const doneIds = () => business.getSnapshot().activities.flatMap(({ spec, completed }) => (completed ? spec.id : []));
const passDay = () => passMinutes(24 * 60);

/**
 * Marks from the start of the list each time, so a later call with a higher count repeats earlier
 * marks without harm.
 */
function complete(count: number): void {
  for (const { id } of TODAY_BUSINESS_ACTIVITIES.slice(0, count)) business.markActivityDone(id);
}

beforeEach(async () => {
  world = await startStreet();
});

describe('an activity', () => {
  // The member that holds the day differs: the fortune uses `day`, the others `dayKey`. With the
  // wrong name the record would not count as today's.
  it.each([
    ['cat_pet', 'shopCatNaigai', 'dayKey', { dailyPetCount: 1 }],
    ['daily_fortune', 'dailyFortune', 'day', { claimed: true }],
    ['counter_order', 'phase2Bar', 'dayKey', { completedOrdersToday: 1 }],
    ['flavor_school', 'phase2Bar', 'dayKey', { dailyFlavorBuffCount: 1 }],
  ])('%s follows the record of its feature, for that day', (id, section, dayMember, record) => {
    // A record of today without its counter or flag must not count; the day alone proves nothing.
    world.data.saveOtherExtensionData(section, { [dayMember]: getTodayKey() });
    expect(doneIds()).toEqual([]);
    world.data.saveOtherExtensionData(section, { [dayMember]: getTodayKey(), ...record });
    expect(doneIds()).toEqual([id]);
    passDay();
    expect(doneIds()).toEqual([]);
  });

  it('is done by the third attempt of today, not by those of yesterday', () => {
    const player = world.data.playerStateModel;
    // Starts the counters' day. The board asks for the attempts of a given day key, so they count
    // just while that key is today's.
    player.resetDailyTaskState(SystemTimeManager.getTodayKey(), []);
    player.incrementDailyCounter('attempt_recipe_count', 2);
    expect(doneIds()).toEqual([]);
    player.incrementDailyCounter('attempt_recipe_count');
    expect(doneIds()).toEqual(['daily_try']);
    // Nothing resets the counters here: they still hold three attempts, but under yesterday's key.
    passDay();
    expect(doneIds()).toEqual([]);
  });

  it('is marked and announced once, also past a listener that throws', () => {
    const broken = vi.fn(() => {
      throw new Error('broken');
    });
    const stopListening = business.onChange(broken);
    business.markActivityDone('street_idle');
    business.markActivityDone('street_idle');
    stopListening();
    business.markActivityDone('street_banquet');
    // Its one call comes from the first mark. The repeated mark changes nothing and announces
    // nothing, and the last one comes after it stopped listening.
    expect(broken).toHaveBeenCalledOnce();
    // One event for each of the two activities that were newly marked, in spite of the error
    // thrown in between.
    expect(world.payloadsOf(GameEvent.BAR_JOURNAL_UPDATED)).toHaveLength(2);
    expect(doneIds()).toEqual(['street_idle', 'street_banquet']);
  });
});

it('reads what it can of a damaged record', () => {
  const dayKey = getTodayKey();
  // Names are trimmed before duplicates are dropped, so the first two become one. The empty and
  // the hostile entry go, while `constructor` stays as plain text.
  const markedActivities = [' street_idle ', 'street_idle', '', HOSTILE, 'constructor'];
  const record = { dayKey, markedActivities, claimedTierIds: HOSTILE, fullAdBonusClaimedDayKey: '2020-01-01' };
  world.data.saveOtherExtensionData('todayBusiness', record);
  world.data.saveOtherExtensionData('shopCatNaigai', { dayKey, dailyPetCount: HOSTILE });
  expect(business.loadState()).toEqual({
    dayKey,
    markedActivities: ['street_idle', 'constructor'],
    claimedTierIds: [],
    fullAdBonusClaimedDayKey: '',
  });
  // `constructor` matches no activity, and the hostile pet count does not make the cat's activity
  // done.
  expect(doneIds()).toEqual(['street_idle']);
});

describe('the rewards', () => {
  // Each row gives the activities done, the chest asked for, the answer and the balances after it.
  // With 3 done, the chest for 5 still lacks 2. `__proto__` must be refused as an unknown id and
  // not be found as an inherited member.
  it.each([
    [3, 'chest_3', '今日营业看板达标！获得 金币 x30', [30, 0]],
    [5, 'chest_5', '今日营业看板达标！获得 配方卡 x1', [0, 1]],
    [7, 'chest_7', '今日营业看板达标！获得 金币 x50', [50, 0]],
    [3, 'chest_5', '今天再完成 2 项营业待办即可领取！', [0, 0]],
    [7, '__proto__', '未找到对应营业奖励档位', [0, 0]],
  ])('with %i done, %s answers %s', (count, tierId, message, paid) => {
    complete(count);
    expect([business.claimChestTier(tierId).message, balances()]).toEqual([message, paid]);
  });

  it('are paid once a day, the bonus only for all seven', async () => {
    complete(6);
    // Six are done, so one is missing.
    expect(business.claimFullAdBonus().message).toBe('需完成今日全部 7 项营业待办后才能领取满档加领哦~');
    complete(7);
    for (const tierId of ['chest_3', 'chest_5', 'chest_7']) business.claimChestTier(tierId);
    // The three chests are paid by now, so what is left to claim is the bonus.
    expect(business.getSnapshot().hasClaimableReward).toBe(true);
    expect(business.claimFullAdBonus().message).toBe('营业满档加领成功！获得金币 x200');
    await world.restart();
    expect(business.claimChestTier('chest_3').message).toBe('今天这档营业奖励已经领过啦~');
    expect(business.claimFullAdBonus().message).toBe('今天的满档加领奖金已经领过啦~');
    // Chests paid 30+50 coins and one card, the bonus 200 more: 280 and 1. The refusals after the
    // restart add nothing.
    expect([balances(), business.getSnapshot().hasClaimableReward]).toEqual([[280, 1], false]);
    passDay();
    // The marks belong to the day before, so the seven have to be done again before the new day
    // pays.
    complete(7);
    expect([business.claimChestTier('chest_3').ok, business.claimFullAdBonus().ok]).toEqual([true, true]);
  });

  it('count in the funnel when they are paid, not when they are refused', () => {
    const counts = () => {
      const record = normalizeTelemetryRecord(world.data.getOtherExtensionData('v11Telemetry'));
      return [record.boardChestClaimCount, record.adViewsByPlacement[TODAY_BOARD_BONUS_AD] ?? 0];
    };
    const claimAll = () => [
      business.claimChestTier('chest_3'),
      business.claimChestTier('chest_5'),
      business.claimFullAdBonus(),
    ];
    // Without a record the funnel goes on from what this run has counted before.
    world.data.saveOtherExtensionData('v11Telemetry', {});
    // With three done, only the first chest pays; the other chest and the bonus are refused and
    // leave the counts at 1 and 0.
    complete(3);
    claimAll();
    expect(counts()).toEqual([1, 0]);
    // Now the second chest and the bonus pay in the first round. The second round is refused
    // throughout, so the counts end at 2 and 1.
    complete(7);
    claimAll();
    claimAll();
    expect(counts()).toEqual([2, 1]);
  });

  it.each([
    ['a chest', () => business.claimChestTier('chest_3')],
    ['the bonus', business.claimFullAdBonus],
  ])('%s that cannot be stored is neither paid nor used up', async (_, claim) => {
    // Done while the store still has room, so that the marks outlast the restart and the claim can
    // be tried again.
    complete(7);
    world.isStoreFull = true;
    expect([claim().message, balances()]).toEqual([SAVE_FAILED_MESSAGE, [0, 0]]);
    world.isStoreFull = false;
    await world.restart();
    expect(claim().ok).toBe(true);
  });
});
