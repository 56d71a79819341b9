import { beforeAll, expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { MergeFailureFeedbackService } from './MergeFailureFeedbackService';

let service: MergeFailureFeedbackService;

beforeAll(async () => {
  const { gameplayConfigRepo, recipeConfigRepo, elementConfigRepo } = (await FixtureWorld.create()).config;
  service = new MergeFailureFeedbackService(gameplayConfigRepo, recipeConfigRepo, elementConfigRepo);
});

const failure = { reason: 'recipe_not_found', inputs: ['water', 'ice'], failCount: 1, failHintGroup: '' };

test.each([
  [1, { hintLevel: 0, text: 'basic_pair的说明', uiEffect: 'soft_shake', responseType: 'response_1' }],
  [0, { hintLevel: 0, uiEffect: 'soft_shake' }],
  [2, { hintLevel: 1, text: '先试试加热', uiEffect: 'hint_chip_glow' }],
  [4, { hintLevel: 2, text: 'basic_pair的说明', uiEffect: 'hint_button_red_dot' }],
  [99, { hintLevel: 3, uiEffect: 'hint_button_pulse' }],
  [100, { hintLevel: 0, uiEffect: 'soft_shake', responseType: 'normal_fail_text' }],
])('failure number %i of a combination', (failCount, expected) => {
  expect(service.build({ ...failure, failCount })).toMatchObject(expected);
});

test.each([
  ['a repeated element', { inputs: ['milk', 'milk '] }, 'duplicate_input'],
  ['three elements', { inputs: ['milk', 'ice', 'fire'] }, 'advanced_triplet'],
  ['four elements', { inputs: ['milk', 'ice', 'fire', 'water'] }, 'master_quad'],
  ['a suggested group', { failHintGroup: 'master_quad' }, 'master_quad'],
  [
    'an unknown group, without a look at repetitions',
    { inputs: ['a', 'a', 'b'], failHintGroup: 'x' },
    'advanced_triplet',
  ],
  ['a bad element', { reason: 'invalid_input', inputs: ['milk', 'ice', 'fire'] }, 'basic_pair'],
])('explains %s', (_, changes, failGroupId) => {
  expect(service.build({ ...failure, ...changes }).failGroupId).toBe(failGroupId);
});

test('only a combination without a recipe leaves an odd cup', () => {
  expect(service.build(failure).failureOutput).toBeDefined();
  expect(service.build({ ...failure, reason: 'config_missing' }).failureOutput).toBeUndefined();
});
