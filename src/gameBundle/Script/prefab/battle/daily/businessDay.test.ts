/*
 * Plays the business board through the real screens and tables, from the empty list to the paid
 * rewards and the next day. One Diarist, held in player, taps nodes by name and reads their texts;
 * the helpers above the tests prepare a café, teach a drink and follow a row of the board. The
 * long test is one chain: each goTo checks the count that the steps before it must have reached,
 * so moving or dropping a step breaks those after it.
 */
import { loadCounterState } from '@loader/service/counter/counterState';
import { collectCraftableRecipes, evaluateDishAgainstOrder } from '@loader/service/counter/orderMatching';
import { FLAVOR_BUFF_SCHOOLS } from '@loader/service/counter/schoolSpecs';
import { matchesFlavorBuffDish } from '@loader/service/counter/schools';
import { TodayBusinessService } from '@loader/service/daily/TodayBusinessService';
import { TODAY_BUSINESS_ACTIVITIES } from '@loader/service/daily/todayBusinessSpecs';
import { getActiveFortuneDrinkId } from '@loader/service/fortune/fortuneRecord';
import { loadJournalState } from '@loader/service/journal/journalState';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE } from '@loader/service/street/testing/streetTables';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, expect, it } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { GUIDE_SEEN_KEY } from '../../foodStreet/scene/FoodStreetFirstGuide';
import { Diarist } from '../journal/testing/Diarist';

const ENTRY = 'TodayBoardEntryBtn';
const BONUS = 'BoardFullAdBtn';
const CHESTS = ['Tier_chest_3', 'Tier_chest_5', 'Tier_chest_7'];

let player: Diarist;
afterEach(() => player.leave());

/**
 * Joins caption and state in one text: a button that takes no tap ends in " (grey)", so a single
 * comparison checks both.
 */
const look = (name: string) => `${player.reads(name)}${player.canTap(name) ? '' : ' (grey)'}`;

/** Somebody who knows eight coffees and has run a café for two hours. */
async function startWithCafe(): Promise<Diarist> {
  const tables = realTables();
  // The café's shop row gives the theme, and the theme picks its dishes from the collection; the
  // first eight become the known coffees.
  const cafeTheme = tables.food_street_shops!.find(({ shop_id }) => shop_id === CAFE)!.theme_id;
  const coffees = tables.collection_entries!.filter(({ theme_id }) => theme_id === cafeTheme).slice(0, 8);
  const recipes = tables.recipes!.filter(({ result }) => coffees.some(({ dish_id }) => dish_id === result));
  // Results and inputs are both discovered, since a known drink can be mixed only with known
  // materials. Unused input columns are empty and drop out in the filter below.
  const discovered = recipes.flatMap((row) => [row.result, row.input_1, row.input_2, row.input_3, row.input_4]);
  const diarist = await Diarist.start({ tables, discovered: discovered.filter((id) => id) as string[] });
  // Marks the street's first guide as seen, so that it doesn't stand in the way of the taps in the
  // street.
  diarist.game.storage.setItem(GUIDE_SEEN_KEY, '1');
  buildStreet(
    { [CAFE]: { signature: [coffees[0]!.dish_id!] } },
    { time: SystemTimeManager.getNowMs() - 2 * 3_600_000 },
  );
  return diarist;
}

/** The journal's hint names only known drinks, and the day's order may ask for a new one. */
function learnDrinkOfOrder(): void {
  const { data } = player.scene.world;
  const { activeOrder } = loadCounterState();
  // Takes the first craftable recipe whose result satisfies the active order. The ! expects one to
  // exist; without it the next lines would throw.
  const recipe = [...collectCraftableRecipes()].find(({ resultId }) =>
    evaluateDishAgainstOrder(resultId, activeOrder),
  )!;
  // Discovery is changed in the model first and then saved, so that the hint button finds the
  // drink.
  data.discoveryModel.markDiscovered(recipe.resultId);
  data.saveDiscovery();
}

/** Opens the board, which must show that many done, and follows an activity's "前往". */
async function goTo(activityId: string, doneSoFar: number): Promise<void> {
  await player.tap(ENTRY);
  // The title is read before the row is tapped, so it counts what was done before this activity,
  // not with it.
  expect(player.reads('titleNode')).toBe(`今日营业看板 · ${doneSoFar}/7`);
  await player.tap(`ActRow_${activityId}/GoBtn`);
  await player.wait();
  // Following a row must also close the board, or the next taps would meet the dialog instead of
  // the page below.
  expect(player.sees('todayBusinessBoardDialog')).toBe(false);
}

it('plays a day: each 前往 leads to its activity, and the chests and the bonus pay once', async () => {
  player = await startWithCafe();
  // Collects the callbacks of the adverts that are asked for; calling one with true ends that
  // advert as watched.
  const adverts = player.allowAdverts();
  await player.tap(ENTRY);
  expect([...CHESTS, BONUS].map(look)).toEqual([
    '3项 · 30币',
    '5项 · 1配方卡',
    '7项 · 50币',
    '完成全部 7 项后可看广告加领 +200 金币 (grey)',
  ]);
  // Nothing is done yet, so the chest of five answers with 5 - 0 = 5 missing activities instead of
  // paying.
  await player.tap('Tier_chest_5');
  expect(player.lastTip).toBe('今天再完成 5 项营业待办即可领取！');
  await player.tap('closeBtn');

  await goTo('daily_try', 0);
  expect(player.lastTip).toBe('直接在主吧台选择材料完成调制即可累计今日待办~');
  await player.mix('水', '火');
  // What is known already asks for a second tap.
  await player.mixSlots();

  // Still 0 done: the cup just mixed is an attempt, but daily_try needs three of them.
  await goTo('cat_pet', 0);
  await player.tap('petBtn');
  await player.tap('shopCatDialog/Panel/closeBtn');

  await goTo('counter_order', 1);
  learnDrinkOfOrder();
  await player.press('OrderHintBtn');
  await player.press('OrderFillBtn');
  await player.mixSlots();
  // Two activities are done and the first chest needs three, so no dot yet. The fortune below is
  // the third and lights it.
  expect(player.sees(`${ENTRY}/red`)).toBe(false);

  await goTo('daily_fortune', 2);
  await player.tap('dailyFortuneDialog/Panel/ClaimBtn');
  expect(player.sees(`${ENTRY}/red`)).toBe(true);

  await goTo('flavor_school', 3);
  // The school is looked up from the drink of the day's fortune, because the cup counts for
  // flavor_school only if the drink belongs to the chosen school.
  const school = FLAVOR_BUFF_SCHOOLS.find(({ id }) => matchesFlavorBuffDish(getActiveFortuneDrinkId(), id))!;
  await player.press(`School_${school.id}/SchoolBtn`);
  await player.tap('tab_today');
  await player.press('FortuneFillBtn');
  // This cup is also the day's third attempt.
  await player.mixSlots();

  // The count goes from 3 to 5 with one cup: it completes both flavor_school and daily_try.
  await goTo('street_idle', 5);
  await player.tap('incomeBtn');
  await player.tap('normalClaimButton');
  await player.follow();
  // The income dialog may or may not still be open after the reward, so it is closed only when
  // seen.
  if (player.sees('foodStreetIncomeDialog')) await player.tap('closeBtn');
  await player.tap('backBtn');

  await goTo('street_banquet', 6);
  await player.tap('banquetBtn');
  await player.tap('autoPickButton');
  await player.tap('startBanquetButton');
  await player.waitFor('foodStreetBanquetScoreDialog');
  await player.wait(4);
  await player.tap('normalClaimButton');
  await player.follow();
  await player.tapBesidePanel();
  await player.tap('backBtn');

  await player.tap(ENTRY);
  expect(player.reads('ActRow_street_banquet')).toBe(
    '举办或结算 1 场饮品街主题派对 ✓ 饮品街主题派对 (+50~150币) ✓ 已完成',
  );
  expect([...CHESTS, BONUS].map(look)).toEqual([
    '领 3项 · 30币',
    '领 5项 · 1配方卡',
    '领 7项 · 50币',
    '📺 满 7 项看广告加领 +200 金币',
  ]);
  const before = { coins: player.coins, cards: player.cards };
  // Every button is tapped twice to show that a second tap neither pays again nor asks for a
  // second advert.
  for (const button of [...CHESTS, ...CHESTS, BONUS, BONUS]) await player.tap(button);
  expect(adverts).toHaveLength(1);
  adverts[0]!(true);
  // The same advert reports its end twice, yet the bonus is paid once.
  adverts[0]!(true);
  await player.tap(BONUS);
  // Coins are 30 + 50 from the first and last chest and 200 from the bonus, 280 in all; the middle
  // chest gives the one card.
  expect([player.coins - before.coins, player.cards - before.cards, adverts.length]).toEqual([280, 1, 1]);
  expect(loadJournalState().dailyAdCounts.ad_today_board_bonus).toBe(1);
  expect([look(CHESTS[0]!), look(BONUS)]).toEqual([
    '✓ 3项 · 30币 (grey)',
    '✓ 今日满 7 项广告加领已领取 (+200币) (grey)',
  ]);
  expect(player.sees(`${ENTRY}/red`)).toBe(false);

  // A new day empties the list while the dialog is still reachable by its title.
  await player.stayForADay();
  expect(player.reads('titleNode')).toBe('今日营业看板 · 0/7');
});

it('says what the flavour schools still need, instead of opening another page', async () => {
  player = await Diarist.start();
  // The second login day: the hint below asks for day 4, so 2 are missing, or for 40 drinks with 5
  // known, so 35.
  await player.comeBackOn(17);
  await goTo('flavor_school', 0);
  expect([player.lastTip, player.sees('barJournalDialog')]).toEqual([
    '累计登录第 4 天（还差 2 天），或再解锁 35 款饮品开放「吧台装扮与镇店招牌」（5/40）',
    false,
  ]);
});

it('holds the bonus out, grey, on a channel without adverts, and pays none to a dialog that has gone', async () => {
  player = await Diarist.start();
  await player.comeBackOn(17);
  // Marks the activities through the service, since only the rewards matter here and not how the
  // work is done.
  for (const { id } of TODAY_BUSINESS_ACTIVITIES) TodayBusinessService.markActivityDone(id);
  await player.tap(ENTRY);
  for (const chest of CHESTS) await player.tap(chest);
  // With the chests collected, the unclaimed bonus alone keeps the dot lit, although its button
  // can't be tapped.
  expect([look(BONUS), player.sees(`${ENTRY}/red`)]).toEqual(['📺 满 7 项看广告加领 +200 金币 (grey)', true]);
  await player.tap('closeBtn');

  const adverts = player.allowAdverts();
  const coins = player.coins;
  await player.tap(ENTRY);
  await player.tap(BONUS);
  await player.tap('closeBtn');
  // The advert ends as watched, but after closeBtn. Neither the coins nor the claimed flag may
  // change, so the bonus can still be earned later.
  adverts[0]!(true);
  expect([player.coins, TodayBusinessService.getSnapshot().fullAdBonusClaimed]).toEqual([coins, false]);
});
