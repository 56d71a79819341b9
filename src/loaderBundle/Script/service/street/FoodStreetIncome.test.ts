import { beforeEach, describe, expect, it } from 'vitest';
import { HOUR_MS } from '../../common/timeUnits';
import type { FoodStreetRecord } from '../../model/FoodStreetData';
import { GUEST_ADVISOR_SPECS } from '../journal/advisorSpecs';
import { setActiveAdvisor } from '../journal/setActiveAdvisor';
import type { FixtureWorld } from '../testing/FixtureWorld';
import { FoodStreetIncome } from './FoodStreetIncome';
import { projectsAt, type StreetPlan, streetRecord } from './testing/buildStreet';
import { startStreet } from './testing/startStreet';
import {
  CAFE,
  COLD_BREW,
  DISABLED_SHOP,
  ESPRESSO,
  LATTE,
  MILK_TEA,
  MOCHA,
  PEARL_TEA,
  TARO_TEA,
} from './testing/streetTables';

let world: FixtureWorld;

beforeEach(async () => {
  world = await startStreet();
});

const summaryOf = (record: FoodStreetRecord, dishFilter?: (id: string) => boolean) =>
  FoodStreetIncome.getIncomeSummary(
    record,
    world.config.foodStreetConfigRepo,
    world.config.elementConfigRepo,
    dishFilter,
  );

describe('a shop', () => {
  it('earns with its drinks, its projects and its pairs', () => {
    const plan = { [CAFE]: { projects: { tableware: 3, service: 1 }, signature: [MOCHA], support: [LATTE] } };
    expect(summaryOf(streetRecord(plan)).shopResults[CAFE]).toEqual({
      baseIncome: 25,
      synergyIncome: 6,
      totalIncome: 31,
      synergyBonusBp: 2000,
      activeSynergyIds: ['pair_1'],
    });
  });

  it('gets no more from its pairs than their cap', () => {
    const plan = { [CAFE]: { level: 3, signature: [MOCHA, LATTE], support: [ESPRESSO, COLD_BREW] } };
    expect(summaryOf(streetRecord(plan)).shopResults[CAFE]).toMatchObject({ synergyBonusBp: 6000, totalIncome: 73 });
  });

  it.each<[string, StreetPlan, Record<string, number>]>([
    [
      'a drink on two menus, for the shop that sorts first',
      { [MILK_TEA]: { signature: [PEARL_TEA] }, [CAFE]: { support: [PEARL_TEA] } },
      { [CAFE]: 20, [MILK_TEA]: 0 },
    ],
    [
      'nothing behind a stranger in its only signature slot',
      { [CAFE]: { signature: [TARO_TEA, MOCHA] } },
      { [CAFE]: 0 },
    ],
    ['no ingredient', { [CAFE]: { support: ['water'] } }, { [CAFE]: 0 }],
    ['nothing at a level without a row', { [CAFE]: { level: 0, signature: [MOCHA] } }, { [CAFE]: 0 }],
    ['nothing when it is disabled', { [DISABLED_SHOP]: { support: [MOCHA] } }, {}],
    ['all three projects', { [CAFE]: { projects: projectsAt(10), signature: [MOCHA] } }, { [CAFE]: 22 }],
  ])('counts %s', (_, plan, incomes) => {
    const results = Object.entries(summaryOf(streetRecord(plan)).shopResults);
    expect(Object.fromEntries(results.map(([id, { totalIncome }]) => [id, totalIncome]))).toEqual(incomes);
  });
});

describe('the street', () => {
  it('gains at least one fame from a bonus, and the sum of combos and advisors', () => {
    const small = streetRecord({ [CAFE]: { signature: [LATTE] }, [MILK_TEA]: {} });
    expect(summaryOf(small).totalIncome).toBe(11);

    const large = streetRecord({
      [CAFE]: { projects: projectsAt(50), signature: [ESPRESSO] },
      [MILK_TEA]: { projects: projectsAt(50), signature: [PEARL_TEA] },
    });
    expect(summaryOf(large).totalIncome).toBe(135); // 128 and 6 %
    setActiveAdvisor(
      [...GUEST_ADVISOR_SPECS.values()].find((advisor) => advisor.streetIncomeBonusPercent === 8)!.guestId,
    );
    expect(summaryOf(large).totalIncome).toBe(145);
  });

  it('remembers the summary of a record, and keeps a filtered one apart', () => {
    const record = streetRecord({ [CAFE]: { signature: [MOCHA], support: [PEARL_TEA] } });
    const summary = summaryOf(record);
    expect(summaryOf(record, (id) => id !== MOCHA).totalIncome).toBe(20);
    expect(summaryOf(record)).toBe(summary);
    expect(summaryOf({ ...record, menus: {} }).totalIncome).toBe(0);
  });
});

it.each([
  ['only stamps the time at first', { time: 0 }, 100, 90, { amount: 0, elapsed: 0 }],
  ['earns by the hour', {}, 100, 90, { amount: 150, elapsed: 1.5 * HOUR_MS, remainder: 0 }],
  ['keeps what is less than one fame', {}, 7, 10, { amount: 1, remainder: 600_000 }],
  ['stops at the cap', { amount: 5, elapsed: 3 * HOUR_MS }, 100, 600, { amount: 105, elapsed: 4 * HOUR_MS }],
  ['fills the cap without any income', { remainder: 9 }, 0, 60, { amount: 0, elapsed: HOUR_MS, remainder: 9 }],
  ['follows a clock that was set back', { elapsed: 7 }, 100, -30, { amount: 0, elapsed: 7 }],
])('the idle income %s', (_, before, hourly, minutes, after) => {
  const start = 100 * HOUR_MS;
  const nowMs = start + minutes * 60_000;
  const idle = { time: start, amount: 0, elapsed: 0, remainder: 0, cap: 2, ...before };
  expect(FoodStreetIncome.settleIdle(idle, hourly, nowMs, 4 * HOUR_MS)).toMatchObject({
    ...after,
    time: nowMs,
    cap: 2,
  });
});
