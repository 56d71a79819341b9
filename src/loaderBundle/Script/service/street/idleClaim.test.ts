import { beforeEach, describe, expect, it } from 'vitest';
import { PlatformManager } from '../../channel/PlatformManager';
import { TestPlatform } from '../../channel/testing/TestPlatform';
import { DAY_MS, HOUR_MS } from '../../common/timeUnits';
import { loadBusinessState } from '../daily/todayBusinessState';
import { GUEST_ADVISOR_SPECS } from '../journal/advisorSpecs';
import { setActiveAdvisor } from '../journal/setActiveAdvisor';
import type { FixtureWorld } from '../testing/FixtureWorld';
import type { FixtureTables } from '../testing/fixtureTables';
import {
  claimDoubledIdleIncome,
  claimIdleIncome,
  expandIdleCap,
  getIdleOffer,
  settleIdleIncomeFromAhead,
} from './idleClaim';
import { buildStreet } from './testing/buildStreet';
import { passMinutes, START_MS, startStreet } from './testing/startStreet';
import { CAFE, MOCHA, PEARL_TEA, streetTables } from './testing/streetTables';

const GROUP_COUNTER = 'food_street_ad:group:food_street_daily';

let world: FixtureWorld;

const balances = () => ['fame', 'soft_currency'].map((id) => world.data.getCurrency(id));

beforeEach(async () => {
  world = await startStreet();
  // 34 fame an hour
  buildStreet({ [CAFE]: { signature: [MOCHA], support: [PEARL_TEA] } }, { time: START_MS });
});

describe('a claim', () => {
  it('holds an advisor’s bonus for the hours that the advisor was seated, no more and no fewer', () => {
    const { guestId } = [...GUEST_ADVISOR_SPECS.values()].find((advisor) => advisor.streetIncomeBonusPercent === 8)!;
    passMinutes(60);
    setActiveAdvisor(guestId);
    expect(getIdleOffer().fame).toBe(34);
    passMinutes(120);
    setActiveAdvisor('');
    passMinutes(60);
    expect(claimIdleIncome()).toMatchObject({ fame: 34 + 2 * 36 + 34 });
  });

  it('waits for ten minutes, and keeps what is less than one fame', () => {
    passMinutes(9);
    expect([getIdleOffer().isTooEarly, claimIdleIncome().ok]).toEqual([true, false]);
    passMinutes(1);
    expect(claimIdleIncome()).toEqual({ ok: true, fame: 5, coins: 2 });
    expect([balances(), claimIdleIncome().ok]).toEqual([[5, 2], false]);
    passMinutes(50);
    expect(claimIdleIncome()).toMatchObject({ fame: 29 });
  });

  it.each([
    ['plain', claimIdleIncome],
    ['doubled', claimDoubledIdleIncome],
  ])('is marked on the business board once it has paid: %s', (_, claim) => {
    claim();
    expect(loadBusinessState().markedActivities).toEqual([]);

    passMinutes(60);
    claim();
    expect(loadBusinessState().markedActivities).toEqual(['street_idle']);
  });

  it('goes on from the next launch after a clock that ran ahead', () => {
    buildStreet({ [CAFE]: { signature: [MOCHA], support: [PEARL_TEA] } }, { time: START_MS + 3 * DAY_MS });
    settleIdleIncomeFromAhead();
    passMinutes(60);
    expect(getIdleOffer().fame).toBe(34);
  });

  it('starts a full cap over that has earned nothing', () => {
    buildStreet({ [CAFE]: {} }, { time: START_MS });
    passMinutes(239);
    expect(claimIdleIncome().ok).toBe(false);
    passMinutes(1);
    expect([getIdleOffer().doubleAdvert, claimIdleIncome()]).toEqual([null, { ok: true, fame: 0, coins: 0 }]);
    expect(getIdleOffer().preview.elapsedMs).toBe(0);
  });

  it('changes nothing when it cannot be stored', async () => {
    passMinutes(120);
    world.isStoreFull = true;
    expect(claimIdleIncome()).toMatchObject({ ok: false, reason: 'storage_failed' });
    expect([balances(), getIdleOffer().fame]).toEqual([[0, 0], 68]);
    world.isStoreFull = false;
    await world.restart();
    expect([balances(), getIdleOffer().fame]).toEqual([[0, 0], 68]);
  });
});

describe('a doubled claim', () => {
  it('needs an hour, doubles the coins of the plain amount, and comes three times a day', () => {
    passMinutes(59);
    expect(claimDoubledIdleIncome().ok).toBe(false);
    passMinutes(1);
    const claims = [1, 2, 3, 4].map(() => {
      const claim = claimDoubledIdleIncome();
      passMinutes(60);
      return claim.ok && [claim.fame, claim.coins];
    });
    expect(claims).toEqual([[68, 24], [68, 24], [68, 24], false]);
    expect(world.data.playerStateModel.getSnapshot().dailyCounters).toEqual({
      'food_street_ad:rule:ad_food_street_idle_double': 3,
      [GROUP_COUNTER]: 3,
    });
  });

  it.each([
    ['the shared quota is used up', () => world.data.playerStateModel.incrementDailyCounter(GROUP_COUNTER, 9)],
    ['the channel has no adverts', () => PlatformManager.instance.setPlatform(new TestPlatform())],
  ])('is not offered when %s', (_, prevent) => {
    passMinutes(60);
    expect(getIdleOffer().doubleAdvert?.placementId).toBe('rewarded_idle_double');
    prevent();
    expect(getIdleOffer().doubleAdvert).toBeNull();
  });

  const tables = streetTables();
  const withRule = (change: object) => ({
    ad_reward_rules: tables.ad_reward_rules!.map((rule) => ({ ...rule, ...change })),
  });

  it.each<[string, FixtureTables]>([
    ['adverts are off', { game_config: tables.game_config!.filter(({ key }) => key !== 'ads_enabled') }],
    ['its rule is off', withRule({ enabled: 0 })],
    ['its rule is for another action', withRule({ reward_action_type: 'currency_grant' })],
    ['its rule has no placement', withRule({ placement_id: ' ' })],
  ])('is refused when %s', async (_, changed) => {
    world = await startStreet({ tables: { ...tables, ...changed } });
    buildStreet({ [CAFE]: { signature: [MOCHA] } }, { time: START_MS });
    passMinutes(60);

    expect([claimDoubledIdleIncome().ok, claimIdleIncome().ok]).toEqual([false, true]);
  });
});

it('pays no past hours for a longer cap, and ends at the longest', () => {
  passMinutes(7 * 60);
  expect(expandIdleCap()).toEqual({ ok: true, capMs: 8 * HOUR_MS });
  expect(getIdleOffer().fame).toBe(4 * 34);
  passMinutes(60);
  expect(getIdleOffer().fame).toBe(5 * 34);
  expect([expandIdleCap().ok, expandIdleCap().ok, getIdleOffer().preview.capMs]).toEqual([true, false, 12 * HOUR_MS]);
  expect(world.data.getOtherExtensionData('v11Telemetry')).toBeNull();
});
