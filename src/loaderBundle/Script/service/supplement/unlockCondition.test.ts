import { expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { isUnlockConditionMet } from './unlockCondition';

test.each([
  ['', true],
  ['ads_enabled=true&', true],
  ['ads_enabled = YES & energy_enabled=false', true],
  ['ads_enabled=true&energy_enabled=true', false],
  ['food_street.enabled=1', true],
  ['opened_shop_count>0', true], // a switch that nobody configured, asked to be off
  ['unheard_of=true', false],
  ['version_switch=true', true],
])('the condition "%s" is met: %s', async (condition, expected) => {
  const game_config = [
    { section: 'economy', key: 'ads_enabled', value: true },
    { section: 'economy', key: 'energy_enabled', value: false },
    { section: 'food_street', key: 'enabled', value: true },
    { section: 'root', key: 'version_switch', value: 'yes' },
  ];
  const { config } = await FixtureWorld.create({ tables: { game_config } });
  expect(isUnlockConditionMet(config.gameConfigRepo, condition)).toBe(expected);
});
