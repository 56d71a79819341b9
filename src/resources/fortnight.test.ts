/*
 * Lets one DailyPlayer play fourteen days in a row and checks the shown amounts against the stored
 * ones twice a day, on arrival and on leaving. The player keeps a ledger of what the screen said:
 * a purse summed from it and the lines themselves. After the last day the same lines are searched
 * for the highlights, so a feature that silently stops paying or announcing is noticed as well.
 * The days build on one another, so they have to run in order within a single test.
 */
import { GameDataManager } from '@loader/data/GameDataManager';
import { afterEach, expect, it } from 'vitest';
import { DailyPlayer } from './testing/DailyPlayer';

const DAYS = 14;
const DISCOVERIES_A_DAY = 8;
/** The first shop is a gift; the second needs a whole volume of its drinks. */
const SECOND_SHOP_VOLUME = 'collection_drinks_milk_tea_01';
/** By then the last tip of an errand has had its turn. */
const LAST_TIP_SECONDS = 1.2;

/** What the player must have been shown, and how often at least. */
const HIGHLIGHTS: [what: string, shown: RegExp, times: number][] = [
  ['the opening gifts', /^领取【第\d天/, 7],
  ['a purchase', /^-\d+ 金币/, 5],
  ['an announcement', /^🎉 解锁【/, 1],
  ['the fortune, once the journal is open', /今日饮签\+\d+/, DAYS - 1],
  ['orders', /点单\+\d+/, DAYS],
  ['a card for a run of orders', /连单\+1配方卡/, 1],
  ['the end of a guest’s story', /小周连载完结/, 1],
  ['the cat’s coins', /^\+\d+ 金币$/, DAYS],
  ['the cat’s bounty', /爪印线索达成/, 1],
  ['the cat in the street', /偶遇巡街奶盖/, DAYS],
  ['chests', /^今日营业看板达标/, DAYS],
  ['fame of parties and of the shops', /^x\d+ 口碑/, 2 * DAYS - 1],
  ['the blackboard, from the second day', /^热卖爆发结算成功/, DAYS - 1],
  ['the first tier of both weeks', /周】20分奖励/, 2],
];

let player: DailyPlayer;
afterEach(() => player.leave());

/**
 * Compares three stored currencies with the purse that the ledger has added up. The lines since
 * sinceLine become the failure message, so a mismatch shows the day's messages up to that moment.
 */
function expectBalancesAsShown(when: string, sinceLine: number): void {
  const data = GameDataManager.instance;
  const [coins, cards, fame] = ['soft_currency', 'hint_ticket', 'fame'].map((id) => data.getCurrency(id));
  const { purse, lines } = player.ledger;
  expect({ coins, cards, fame }, [when, ...lines.slice(sinceLine)].join('\n')).toEqual(purse);
}

/**
 * The order carries meaning: the errands at home come before the street, and the week tiers and
 * chests are claimed last, when the day's activities count towards them.
 */
async function playDay(): Promise<void> {
  await player.takeOpeningGift();
  await player.playWithCat();
  await player.discover(DISCOVERIES_A_DAY, player.notes.drinksOf(SECOND_SHOP_VOLUME));
  await player.claimTasks();
  await player.drinkFortune();
  await player.serveOrders(2);
  await player.serveGuest('zhou');

  await player.goOut();
  await player.openShop('cafeBtn');
  await player.openShop('milkTeaBtn');
  await player.collectIncome();
  await player.giveParty();
  await player.writeBlackboard();
  await player.goHome();

  await player.claimWeekTiers();
  await player.openChests();
  await player.wait(LAST_TIP_SECONDS);
}

it('a new player comes for a fortnight, and owns each day exactly what the screen has said', async () => {
  player = new DailyPlayer();
  // This array is read again after the loop, so the ledger must append to it and not replace it.
  const { lines } = player.ledger;
  // Day 1 falls on a Monday and day 14 on a Sunday, so the run covers two whole calendar weeks.
  for (let day = 1; day <= DAYS; day++) {
    const firstLine = lines.length;
    // At all hours between 9 and 21, so that the weather changes.
    await player.comeAt(new Date(2025, 5, 15 + day, 9 + (day % 5) * 3));
    if (day === 1) await player.learn();
    expectBalancesAsShown(`On arriving on day ${day}`, firstLine);
    await playDay();
    expectBalancesAsShown(`On leaving on day ${day}`, firstLine);
  }

  // Soft expectations report every missing highlight in one run, instead of stopping at the first.
  for (const [what, shown, times] of HIGHLIGHTS) {
    expect.soft(lines.filter((line) => shown.test(line)).length, what).toBeGreaterThanOrEqual(times);
  }
  expect(player.openedShops).toEqual(['cafeBtn', 'milkTeaBtn']);
  expect(Math.min(player.met.encounters, player.met.wheels)).toBeGreaterThan(0);
  // A single log entry of a level other than info, on whichever day, fails the run and is shown by
  // its text.
  expect(player.game.logs.filter(({ level }) => level !== 'info').map(({ text }) => text)).toEqual([]);
});
