import { expect, it } from 'vitest';
import { ConfigManager } from './ConfigManager';
import { GameConfigRepo } from './GameConfigRepo';
import { GameplayConfigRepo } from './GameplayConfigRepo';

const manager = new ConfigManager([
  [
    'game_config',
    [
      { section: 'economy', key: 'ads_enabled', value: true },
      { section: 'economy', key: 'energy_enabled', value: ' Yes ' },
      { section: 'culinary_encounter', key: 'daily_event_limit', value: 8 },
      { section: 'root', key: 'starting_element_ids', value: 'water' },
      { section: 'root', key: 'starting_element_ids', value: 'fire' },
    ],
  ],
  [
    'ad_reward_rules',
    [
      { ad_reward_id: 'on', enabled: 1 },
      { ad_reward_id: 'off', enabled: 0 },
    ],
  ],
  [
    'failed_attempt_rules',
    [
      { rule_id: 'once', fail_count_min: 1, fail_count_max: 1 },
      { rule_id: 'often', fail_count_min: 2, fail_count_max: 99 },
    ],
  ],
]);

it('reads settings as text and keeps repeated ones as a list', () => {
  const settings = new GameConfigRepo(manager);
  expect(settings.getValue('economy', 'ads_enabled')).toBe('true');
  expect(settings.getValue('culinary_encounter', 'daily_event_limit')).toBe('8');
  expect(settings.getValue('merge', 'slot_count')).toBeUndefined();
  expect(settings.getValues('root', 'starting_element_ids')).toEqual(['water', 'fire']);
});

it('finds rules by id whether they are on or not, and failure rules by count', () => {
  const rules = new GameplayConfigRepo(manager);
  expect(rules.isEnergyEnabled()).toBe(true);
  expect(rules.getAdRewardRuleById('off')).toBeDefined();
  expect(rules.getEnabledAdRewardRules().map((rule) => rule.ad_reward_id)).toEqual(['on']);
  expect([0, 1, 99, 100].map((count) => rules.getFailedAttemptRule(count)?.rule_id)).toEqual([
    undefined,
    'once',
    'often',
    undefined,
  ]);
});

it('tells a table that was never loaded from an empty one', () => {
  expect(manager.tryGetTable('recipes')).toEqual([]);
  expect(() => manager.getTable('recipes')).toThrow('recipes');
});
