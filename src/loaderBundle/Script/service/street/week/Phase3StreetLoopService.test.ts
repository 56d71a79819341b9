/*
 * Tests the street's combos and its flavour week through the service object, against a fixture
 * world with a clock, a store and currencies. Each test starts a fresh street, whose clock stands
 * in the week of 2026-12-07, when the tea theme rules. From there the tests follow the week's
 * course: reports raise the task counts, complete tasks give points, points unlock tiers, and
 * claims pay out. Restarts and a full store show what was really kept, and the last test walks
 * whole weeks in zones where the clocks change.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppRuntime } from '../../../app/AppRuntime';
import { SAVE_FAILED_MESSAGE } from '../../../data/tryChange';
import { GameEvent } from '../../../event/GameEvent';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import type { FixtureWorld } from '../../testing/FixtureWorld';
import { HOSTILE } from '../../testing/FixtureWorld';
import { streetRecord } from '../testing/buildStreet';
import { passMinutes, startStreet } from '../testing/startStreet';
import { CAFE, ESPRESSO, LATTE, MILK_TEA, MOCHA, PEARL_TEA, RED_WINE, streetTables } from '../testing/streetTables';
import type { FlavorWeekTaskId } from './flavorWeekTables';
import { Phase3StreetLoopService as week } from './Phase3StreetLoopService';
import { STREET_COMBO_SPECS } from './streetCombos';

let world: FixtureWorld;

/**
 * Three reports fill any task, since the count stops at the target, be it 3 or 1. Each id given is
 * therefore worth 20 points.
 */
const complete = (...taskIds: FlavorWeekTaskId[]) => taskIds.map((id) => week.recordWeeklyTaskProgress(id, 3));
/**
 * Coins, fame and recipe cards, in this order.
 */
const balances = () => ['soft_currency', 'fame', 'hint_ticket'].map((id) => world.data.getCurrency(id));

beforeEach(async () => {
  // Each drink fits the tea theme by a different route: MOCHA by craft, with a capital to show
  // that case is ignored, LATTE by kind and ESPRESSO by occasion. PEARL_TEA has no tags and fits
  // by its name alone.
  const dish_context_tags = [
    { dish_id: MOCHA, cooking_tag: 'Brew' },
    { dish_id: LATTE, cuisine_domain: 'milk_tea' },
    { dish_id: ESPRESSO, dining_scene_tag: 'wellness' },
  ];
  // The tickets are set to 0 so that the balances below show rewards alone.
  world = await startStreet({ tables: { ...streetTables(), dish_context_tags }, currencies: { hint_ticket: 0 } });
});

// Puts back the time zone that the last test replaces, which would otherwise leak into later
// tests.
afterEach(() => vi.unstubAllEnvs());

describe('combos', () => {
  // Opens every shop that a combo asks for. The café is asked for twice, but both entries carry
  // the same level.
  const allShops = (level: number) =>
    streetRecord(
      Object.fromEntries(
        STREET_COMBO_SPECS.flatMap((spec) => spec.requirements.map(({ shopId }) => [shopId, { level }])),
      ),
    );

  // With a stored level of 0 an open shop still counts as level 1, so only combo_world_fusion,
  // which needs level 2, is missing: 63 - 8 = 55. The pattern for that row shows the gap, as the
  // tavern follows straight after the tour. Both sums are cut to 35 in the signature.
  it.each([
    ['no street', null, 0, 0, /^:0$/],
    ['café and milk tea', streetRecord({ [CAFE]: {}, [MILK_TEA]: {} }), 1, 6, /^combo_morning_duo:6$/],
    ['all shops with a broken level', allShops(0), 7, 55, /tour,combo_night_tavern,combo_grand_cellar:35$/],
    ['all shops at level 2', allShops(2), 8, 63, /combo_world_fusion.*:35$/],
  ])('of %s', (_, record, activeCount, rawBonusPercent, signature) => {
    const evaluation = week.evaluateStreetCombos(record);
    expect(evaluation).toMatchObject({ activeCount, rawBonusPercent, totalCount: 8 });
    expect(evaluation.signature).toMatch(signature);
  });
});

it('picks the theme by the signed hash of the week', () => {
  // Four Mondays that between them reach all four themes. A changed hash or a new order of the
  // theme list would alter the expected ids.
  const themes = ['W_2026-11-30', 'W_2026-12-07', 'W_2026-12-21', 'W_2026-12-28'].map(
    (key) => week.getThemeForWeek(key).id,
  );
  expect(themes).toEqual(['cozy_coffee_sweet', 'oriental_tea', 'night_tavern', 'summer_ice']);
});

it('counts crafts of the theme by craft, kind, occasion or name, up to the target', () => {
  // The blank id and the name of an inherited object property must find no drink.
  const crafts = [RED_WINE, ' ', 'constructor', MOCHA, LATTE, ESPRESSO, PEARL_TEA];
  // Matching knows no limit, so the fourth fitting drink still matches here, while below it no
  // longer counts because the target of 3 is reached.
  expect(crafts.map((id) => week.matchesWeeklyThemeDish(id))).toEqual([false, false, false, true, true, true, true]);
  expect(crafts.map((id) => week.recordCraftForWeeklyTheme(id))).toEqual([
    false,
    false,
    false,
    true,
    true,
    true,
    false,
  ]);
  // Only the three stored counts announce a change; the refused crafts are silent.
  expect(world.payloadsOf(GameEvent.BAR_JOURNAL_UPDATED)).toHaveLength(3);
  expect(week.getWeeklySnapshot()).toMatchObject({ points: 20, maxPoints: 100, hasClaimableReward: true });
});

it('repairs a stored week', () => {
  // The week key must be the current one, or the whole record would read as empty and nothing
  // would be left to repair.
  world.data.saveOtherExtensionData('phase3Street', {
    weekKey: 'W_2026-12-07',
    taskProgress: { counter_orders: 9, regular_guests: HOSTILE, theme_crafts: -1, other: 4 },
    claimedTierIds: ['fw_t2', ' fw_t2', 'fw_t9', HOSTILE],
  });
  // The padded id is trimmed into a duplicate and dropped, and fw_t9 is no tier.
  expect(week.loadState().claimedTierIds).toEqual(['fw_t2']);
  // In the order of the task list: the stored 9 shows as the target 3, while the negative and the
  // malformed count become 0.
  expect(week.getWeeklySnapshot().tasks.map(({ current }) => current)).toEqual([0, 3, 0, 0, 0]);
  // Refused for different reasons: the first task is already full, and an amount of 0 is no
  // progress.
  expect([week.recordWeeklyTaskProgress('counter_orders'), week.recordWeeklyTaskProgress('theme_crafts', 0)]).toEqual([
    false,
    false,
  ]);
});

describe('a tier', () => {
  // Gives 60 points, enough for the first three tiers and short of the fourth.
  beforeEach(() => void complete('counter_orders', 'regular_guests', 'banquet_submits'));

  it('is paid once, in any order', async () => {
    // Covers both payments and each refusal in turn: claimed already, not yet unlocked, and
    // unknown.
    const messages = ['fw_t3', 'fw_t2', 'fw_t3', 'fw_t4', 'constructor'].map(
      (id) => week.claimWeeklyTierReward(id).message,
    );
    expect(messages).toEqual([
      '领取【🍵 东方茶韵周】60分奖励：+150金币 · +1配方卡！',
      '领取【🍵 东方茶韵周】40分奖励：+120金币 · +120口碑！',
      '该档周常奖励已领取',
      '周积分达到 80 分后可领取（当前 60 分）',
      '未找到该周常奖励档位',
    ]);
    // After a restart only stored data is left: 150 + 120 coins, 120 fame and one card, with the
    // claims in the order they were made.
    await world.restart();
    expect([balances(), week.loadState().claimedTierIds]).toEqual([
      [270, 120, 1],
      ['fw_t3', 'fw_t2'],
    ]);
  });

  it('is neither marked nor paid when that cannot be stored', async () => {
    // The tasks were stored before this, so the tier is unlocked and only the claim itself can
    // fail.
    world.isStoreFull = true;
    expect(week.claimWeeklyTierReward('fw_t1')).toMatchObject({ ok: false, coins: 0, message: SAVE_FAILED_MESSAGE });
    expect(balances()).toEqual([0, 0, 0]);
    world.isStoreFull = false;
    await world.restart();
    // The failed claim left no mark, so the same tier still pays its 80 coins.
    expect([week.claimWeeklyTierReward('fw_t1').ok, balances()]).toEqual([true, [80, 0, 0]]);
  });

  it('is refused while no account is loaded', () => {
    // From here reports and claims find no account to write to; they must answer without throwing.
    AppRuntime.clear();
    complete('counter_orders');
    expect([week.claimWeeklyTierReward('fw_t1').ok, week.loadState().claimedTierIds]).toEqual([false, []]);
  });
});

// Months count from 0, so 2 is March. The hours are the true length of the week: 7 × 24 = 168,
// less or plus the hour of the change.
it.each([
  ['Europe/Berlin', [2026, 2, 23], 167, 'W_2026-03-23', 'W_2026-03-30'],
  ['America/New_York', [2026, 9, 26], 169, 'W_2026-10-26', 'W_2026-11-02'],
  // Here the Sunday of the change has no midnight.
  ['America/Santiago', [2026, 7, 31], 167, 'W_2026-08-31', 'W_2026-09-07'],
] as const)('turns on Monday in %s, in a week whose clocks change', (zone, [year, month, day], hours, key, nextKey) => {
  // Must come before the date below is built, because its midnight is read in this zone.
  vi.stubEnv('TZ', zone);
  SystemTimeManager.init(new Date(year, month, day).getTime());
  complete('counter_orders', 'regular_guests');
  // Leaves the tier at 40 points open, which keeps `hasClaimableReward` true for the whole week.
  week.claimWeeklyTierReward('fw_t1');
  const theme = week.getThemeForWeek(key);

  // A set keeps the order of first insertion, so the check after the loop also proves that the
  // days count down.
  const daysLeft = new Set<number>();
  // For 167 hours that makes 334 steps. The last snapshot is taken half an hour before the week
  // ends, and the step after it lands on the next Monday.
  for (let halfHour = 0; halfHour < 2 * hours; halfHour++) {
    const snapshot = week.getWeeklySnapshot();
    expect(snapshot).toMatchObject({ weekKey: key, theme, points: 40, hasClaimableReward: true });
    daysLeft.add(snapshot.daysLeft);
    passMinutes(30);
  }
  expect([...daysLeft]).toEqual([7, 6, 5, 4, 3, 2, 1]);

  const next = week.getWeeklySnapshot();
  expect(next).toMatchObject({ weekKey: nextKey, daysLeft: 7, points: 0, theme: week.getThemeForWeek(nextKey) });
  expect(next.tiers.filter(({ unlocked, claimed }) => unlocked || claimed)).toEqual([]);
  // One task gives 20 points, so fw_t1 can be claimed again in the new week, while fw_t2 at 40
  // stays locked.
  complete('style_or_share');
  expect([week.claimWeeklyTierReward('fw_t1').ok, week.claimWeeklyTierReward('fw_t2').ok]).toEqual([true, false]);
});
