import { startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DAY_MS } from '../../common/timeUnits';
import type { AdRewardRuleRow } from '../../config/ConfigTypes';
import { GameEvent } from '../../event/GameEvent';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { buildStreet } from '../street/testing/buildStreet';
import { TaskBonusUpkeep } from '../task/TaskBonusUpkeep';
import { FixtureWorld, refuseSave } from '../testing/FixtureWorld';
import { ResourceSupplementService } from './ResourceSupplementService';

const NOON = Date.UTC(2026, 7, 12, 4);

let world: FixtureWorld;
let game: ReturnType<typeof startHeadless>;

const advert = (ad_reward_id: string, changes: Partial<AdRewardRuleRow>): Partial<AdRewardRuleRow> => ({
  ad_reward_id,
  enabled: 1,
  reward_action_type: 'currency_grant',
  reward_id: '',
  reward_currency_id: '',
  reward_amount: '',
  daily_limit: 0,
  cooldown_seconds: 0,
  unlock_condition: 'ads_enabled=true',
  ...changes,
});
const exchange = (purchase_id: string, changes: object) => ({
  purchase_id,
  enabled: 1,
  cost_currency_id: 'soft_currency',
  cost_amount: 390,
  target_currency_id: 'hint_ticket',
  target_amount: 1,
  daily_limit: 2,
  cooldown_seconds: 0,
  unlock_condition: '',
  ...changes,
});

beforeEach(async () => {
  game = startHeadless();
  SystemTimeManager.init(NOON);
  world = await FixtureWorld.create({
    discovered: ['water'],
    currencies: { soft_currency: 1000, hint_ticket: 0 },
    tables: {
      game_config: [{ section: 'economy', key: 'ads_enabled', value: true }],
      reward_tables: [{ reward_id: 'one_card', soft_currency: 0, hint_ticket: 1, energy: 0 }],
      ad_reward_rules: [
        advert('ad_card', { reward_id: 'one_card', daily_limit: 3, cooldown_seconds: 60 }),
        advert('ad_coins', { reward_currency_id: 'soft_currency', reward_amount: 195 }),
        advert('ad_switched_off', { reward_id: 'one_card', unlock_condition: 'ads_enabled=true&energy_enabled=true' }),
        advert('ad_fame', { reward_currency_id: 'fame', reward_amount: 100, reward_action_type: 'street_fame' }),
      ],
      currency_purchase_rules: [exchange('buy_card', {}), exchange('buy_nothing', { cost_amount: 0 })],
    },
  });
});

afterEach(() => game.dispose());

const service = (currencyId = 'hint_ticket') => new ResourceSupplementService(world.config, world.data, currencyId);
const balances = () => [world.data.getCurrency('soft_currency'), world.data.getCurrency('hint_ticket')];

test('lists what gives the currency, adverts before exchanges', () => {
  expect(service().buildOptions()).toEqual([
    { id: 'ad_card', type: 'ad_reward', usedCount: 0, cooldownUntil: 0 },
    { id: 'buy_card', type: 'currency_purchase', usedCount: 0, cooldownUntil: 0 },
  ]);
  expect(service('soft_currency').buildOptions()).toMatchObject([{ id: 'ad_coins', displayRewardAmount: 180 }]);
  buildStreet({ cafe: { level: 3 } });
  expect(service('soft_currency').buildOptions()).toMatchObject([{ id: 'ad_coins', displayRewardAmount: 186 }]);
  expect(service('fame').buildOptions()).toEqual([]);
  const street = new ResourceSupplementService(world.config, world.data, 'fame', () => 700);
  expect(street.buildOptions()).toMatchObject([{ id: 'ad_fame', displayRewardAmount: 700 }]);
});

test('an exchange pays, receives and counts in one save, until the day’s limit or the purse stops it', () => {
  expect(service().purchaseCurrency('buy_card')).toEqual({ ok: true, currencyId: 'hint_ticket', amount: 1 });
  expect(balances()).toEqual([610, 1]);
  service().purchaseCurrency('buy_card');
  expect(service().purchaseCurrency('buy_card')).toEqual({ ok: false, reason: 'daily_limit' });

  SystemTimeManager.init(NOON + DAY_MS);
  expect(service().purchaseCurrency('buy_card')).toEqual({
    ok: false,
    reason: 'insufficient_currency',
    costCurrencyId: 'soft_currency',
  });
  expect(balances()).toEqual([220, 2]);
});

test.each([
  ['buy_nothing', 'invalid_config'],
  ['buy_moon', 'unavailable'],
])('the exchange %s is refused as %s', (purchaseId, reason) => {
  expect([service().purchaseCurrency(purchaseId), balances()]).toEqual([{ ok: false, reason }, [1000, 0]]);
});

test('the first exchange of a day starts the whole day, so that no daily task keeps yesterday’s bonus', () => {
  service().purchaseCurrency('buy_card');
  const releaseTaskBonuses = vi.spyOn(TaskBonusUpkeep.prototype, 'startDay');
  SystemTimeManager.init(NOON + DAY_MS);
  service().purchaseCurrency('buy_card');
  expect(releaseTaskBonuses).toHaveBeenCalledOnce();
});

test('an advert pays what was shown, then waits for its cooldown, which outlasts the day', () => {
  expect(service().claimAdReward('ad_card')).toMatchObject({ ok: true, amount: 1 });
  expect(service().claimAdReward('ad_card')).toEqual({ ok: false, reason: 'cooldown' });
  expect(service('soft_currency').claimAdReward('ad_coins', { amount: 250 })).toMatchObject({ amount: 250 });
  expect(service('soft_currency').claimAdReward('ad_card')).toEqual({ ok: false, reason: 'unavailable' });
  expect(balances()).toEqual([1250, 1]);

  SystemTimeManager.init(NOON + 59_999);
  expect(service().buildOptions()[0]).toMatchObject({ usedCount: 1 });
  expect(service().claimAdReward('ad_card')).toMatchObject({ reason: 'cooldown' });
  SystemTimeManager.init(NOON + DAY_MS);
  expect(service().claimAdReward('ad_card', { cooldownSeconds: 2 * 86_400 })).toMatchObject({ ok: true });
  SystemTimeManager.init(NOON + 2 * DAY_MS);
  expect(service().claimAdReward('ad_card')).toMatchObject({ reason: 'cooldown' });
});

test('a save that fails gives everything back', () => {
  const before = [balances(), service().buildOptions()];
  vi.spyOn(world.data, 'savePlayerState').mockImplementation(refuseSave);
  expect(() => service().purchaseCurrency('buy_card')).toThrow();
  expect(() => service().claimAdReward('ad_card')).toThrow();
  vi.restoreAllMocks();
  expect([balances(), service().buildOptions()]).toEqual(before);
  expect(world.payloadsOf(GameEvent.PLAYER_CURRENCY_CHANGED)).toEqual([]);
});
