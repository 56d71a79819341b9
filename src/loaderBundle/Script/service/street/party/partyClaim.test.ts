/*
 * Plays a party from submission to payout on a stocked street and checks what is stored, paid and
 * reported. Each test starts from a new world with empty balances, so the balances after a claim
 * are the reward itself. Fame is fixed when the party is submitted, while coins and hint tickets
 * follow the score at the claim. The tests also move the clock, restart the world, fill the store
 * and make listeners fail, to show that a party is paid once and survives all of these.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import { loadCounterState } from '../../counter/counterState';
import * as schools from '../../counter/schools';
import { loadBusinessState } from '../../daily/todayBusinessState';
import { loadJournalState } from '../../journal/journalState';
import * as milestones from '../../journal/milestones';
import { type FixtureWorld, refuseSave } from '../../testing/FixtureWorld';
import { getStreetRecord } from '../openShops';
import { buildStreet } from '../testing/buildStreet';
import { EARNING_STREET, GOOD_TABLE, makeFortuneDrink, partyTables } from '../testing/partyTables';
import { passMinutes, startStreet } from '../testing/startStreet';
import { COLD_BREW, FLAT_WHITE, LATTE, PEARL_TEA, TARO_TEA } from '../testing/streetTables';
import { loadWeekState } from '../week/weeklyProgress';
import { claimBanquet, claimDoubledBanquet, findBanquetDoubleAdvert } from './partyClaim';
import { submitBanquet } from './submitParty';

let world: FixtureWorld;
let day: string;

/**
 * The order matters: the paid amounts in the table of cases below list fame, coins and hint
 * tickets in the same way.
 */
const balances = () => ['fame', 'soft_currency', 'hint_ticket'].map((id) => world.data.getCurrency(id));

beforeEach(async () => {
  world = await startStreet({ tables: partyTables(), currencies: { hint_ticket: 0 } });
  buildStreet(EARNING_STREET);
  day = SystemTimeManager.getTodayKey();
});

// Without this, the refusing spies of one test would stay in place for the next ones.
afterEach(() => vi.restoreAllMocks());

// Coins are 50 plus the score, so 30 points pay 80 and 83 points pay 133. The hint ticket needs 75
// points or a high grade. Doubling comes after the cap of 150 coins, which is why 266 can be paid.
it.each([
  ['30 points', [COLD_BREW, FLAT_WHITE, PEARL_TEA, TARO_TEA], claimBanquet, [45, 80, 0]],
  ['83 points', GOOD_TABLE, claimBanquet, [112, 133, 1]],
  ['83 points, doubled', GOOD_TABLE, claimDoubledBanquet, [224, 266, 2]],
])('pays once for %s', (_, dishIds, claim, paid) => {
  submitBanquet(day, dishIds);
  expect(balances()).toEqual([0, 0, 0]);
  // The entries run from left to right, so the first claim closes the party for both kinds of
  // claim after it.
  expect([claim(day).ok, claimBanquet(day).ok, claimDoubledBanquet(day).ok]).toEqual([true, false, false]);
  expect([balances(), findBanquetDoubleAdvert(day)]).toEqual([paid, null]);
});

it('pays the same after a reload, days later and with the shop gone', async () => {
  submitBanquet(day, GOOD_TABLE);
  world.data.saveFoodStreet({ ...getStreetRecord(), shops: {}, menus: {} });
  passMinutes(5 * 24 * 60);
  await world.restart();
  expect(submitBanquet(SystemTimeManager.getTodayKey(), GOOD_TABLE).ok).toBe(false);
  // The stored party belongs to the earlier day, so today's key finds nothing to claim.
  expect(claimBanquet(SystemTimeManager.getTodayKey()).ok).toBe(false);
  expect(claimBanquet(day)).toEqual({ ok: true, fame: 112, coins: 133, hintTickets: 1 });
});

// The fortune's drink lifts the score from 83 to 91 after the submission: coins become 50 + 91 =
// 141, but fame stays at the stored 112.
it('keeps the fame of the submission, while coins and grade follow the bonuses of the claim', () => {
  submitBanquet(day, GOOD_TABLE);
  makeFortuneDrink(LATTE);
  expect(claimBanquet(day)).toMatchObject({ fame: 112, coins: 141 });
  expect(loadJournalState().banquetHighRankCount).toBe(1);
});

it('tells the school and the week of the submission, and the business board of the claim', () => {
  schools.setActiveFlavorBuff('banquet_star');
  const reports = () => [
    loadCounterState().dailyFlavorBuffLocked,
    loadWeekState().taskProgress.banquet_submits,
    loadBusinessState().markedActivities,
  ];
  // One drink short of a full table, so the submission is refused and nobody is told.
  submitBanquet(day, GOOD_TABLE.slice(1));
  expect(reports()).toEqual([false, 0, []]);
  submitBanquet(day, GOOD_TABLE);
  expect(reports()).toEqual([true, 1, []]);
  claimBanquet(day);
  expect(reports()).toEqual([true, 1, ['street_banquet']]);
});

// The listeners write inside the same change as the party, so each step raises the revision by
// one, not by one for each report.
it('is submitted in one change and claimed in another, with all that is told of it', () => {
  const revision = () => world.data.requireLocalStorage().loadSyncState().revision;
  const before = revision();
  submitBanquet(day, GOOD_TABLE);
  expect(revision()).toBe(before + 1);
  claimBanquet(day);
  expect(revision()).toBe(before + 2);
});

// The school fails at the submission and the journal at the claim, yet the week and the board,
// which come after them, still get their reports.
it('is submitted and paid, and tells the others, when one who is told of it fails', () => {
  const lock = vi.spyOn(schools, 'lockFlavorBuffOnBanquetSubmit').mockImplementation(refuseSave);
  const count = vi.spyOn(milestones, 'recordBanquetResult').mockImplementation(refuseSave);
  expect([submitBanquet(day, GOOD_TABLE).ok, claimBanquet(day).ok]).toEqual([true, true]);
  expect([lock.mock.calls.length, count.mock.calls]).toEqual([1, [['乙']]]);
  expect([loadWeekState().taskProgress.banquet_submits, loadBusinessState().markedActivities]).toEqual([
    1,
    ['street_banquet'],
  ]);
});

// A failed save must leave both the balances and the claim untouched, so that the same doubled
// claim succeeds after a restart.
it('changes nothing when the claim cannot be stored', async () => {
  submitBanquet(day, GOOD_TABLE);
  world.isStoreFull = true;
  expect([claimDoubledBanquet(day), balances()]).toMatchObject([{ reason: 'storage_failed' }, [0, 0, 0]]);
  world.isStoreFull = false;
  await world.restart();
  expect([claimDoubledBanquet(day).ok, balances()]).toEqual([true, [224, 266, 2]]);
});

it('doubles one party a day', () => {
  submitBanquet(day, GOOD_TABLE);
  passMinutes(24 * 60);
  const next = SystemTimeManager.getTodayKey();
  // The first party is claimed before the next is submitted, because an unclaimed one would be in
  // its way. Its doubling happens on the new day and uses up that day's advert, so the second
  // party can only be claimed plainly.
  expect([claimDoubledBanquet(day).ok, submitBanquet(next, GOOD_TABLE).ok]).toEqual([true, true]);
  expect([findBanquetDoubleAdvert(next), claimDoubledBanquet(next).ok, claimBanquet(next).ok]).toEqual([
    null,
    false,
    true,
  ]);
});

it('takes a party on a street that was stored without one', () => {
  const { shops, menus } = getStreetRecord();
  world.data.foodStreetData.load({ shops, menus });
  expect(submitBanquet(day, GOOD_TABLE).ok).toBe(true);
});
