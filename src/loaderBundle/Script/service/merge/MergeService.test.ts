import { beforeEach, expect, test, vi } from 'vitest';
import { GameEvent } from '../../event/GameEvent';
import { FixtureWorld, refuseSave } from '../testing/FixtureWorld';
import { recipeRow } from '../testing/fixtureTables';
import { MergeService } from './MergeService';

let world: FixtureWorld;
let service: MergeService;

async function startWith(discovered: string[], tables = {}) {
  world = await FixtureWorld.create({ discovered, tables });
  service = new MergeService(world.config, world.data, world.events, () => {});
}

const player = () => world.data.playerStateModel.getSnapshot();

beforeEach(() => startWith(['water', 'fire', 'ice', 'black_tea', 'milk']));

test('a new drink is discovered, counted and saved in one commit', async () => {
  const result = service.merge([' milk', '', 'black_tea']);
  expect(result).toMatchObject({
    ok: true,
    resultId: 'milk_tea',
    isNewDiscovery: true,
    recipe: { id: 'recipe_milk_tea' },
  });
  expect(world.payloadsOf(GameEvent.STORAGE_PLAYER_STATE_SAVED)).toHaveLength(1);
  expect(world.payloadsOf(GameEvent.DISCOVERY_ELEMENT_ADDED)).toEqual([{ elementIds: ['milk_tea'] }]);

  await world.restart();
  expect(world.data.discoveryModel.has('milk_tea')).toBe(true);
  expect(player()).toMatchObject({
    discoveredRecipeIds: ['recipe_milk_tea'],
    recentElementIds: ['black_tea', 'milk'],
    newElementIds: ['milk_tea'],
    newElementBadgeRemainCounts: { milk_tea: 8 },
    counters: { attempt_recipe_count: 1, success_recipe_count: 1, first_unlock_count: 1 },
    dailyCounters: { attempt_recipe_count: 1, success_recipe_count: 1, first_unlock_count: 1 },
  });
});

test('a known drink made again counts as cooked, not as unlocked', () => {
  service.merge(['milk', 'black_tea']);
  expect(service.merge(['black_tea', 'milk'])).toMatchObject({ ok: true, isNewDiscovery: false });
  expect(player().counters).toMatchObject({ success_recipe_count: 2, first_unlock_count: 1, cook_known_dish_count: 1 });
});

test('a save that fails takes the whole merge back, so that the retry is a first discovery', () => {
  const before = player();
  vi.spyOn(world.data, 'savePlayerStateAndDiscovery').mockImplementationOnce(refuseSave);
  vi.spyOn(world.data, 'savePlayerState').mockImplementationOnce(refuseSave);
  expect(() => service.merge(['milk', 'black_tea'])).toThrow('refused');
  expect(() => service.merge(['water', 'ice'])).toThrow('refused');
  expect(player()).toEqual(before);
  expect(world.data.discoveryModel.has('milk_tea')).toBe(false);
  expect(service.merge(['milk', 'black_tea'])).toMatchObject({ ok: true, isNewDiscovery: true });
});

test.each([
  ['empty_inputs', [' ', '']],
  ['invalid_input', ['water', 'moon']],
  ['invalid_input', ['black_tea', 'sugar']], // not discovered yet
])('refuses with %s and changes nothing', (reason, inputs) => {
  const before = player();
  expect(service.merge(inputs)).toEqual({ ok: false, reason });
  expect(world.payloadsOf(GameEvent.MERGE_FAILED)).toEqual([{ reason, inputs, failCount: 0, failHintGroup: '' }]);
  expect(player()).toEqual(before);
});

test('a combination without a recipe counts its failures whatever the order of the slots', () => {
  service.merge(['ice', 'black_tea']);
  expect(service.merge(['black_tea', 'ice'])).toEqual({ ok: false, reason: 'recipe_not_found' });
  expect(world.payloadsOf(GameEvent.MERGE_FAILED)).toEqual([
    { reason: 'recipe_not_found', inputs: ['ice', 'black_tea'], failCount: 1, failHintGroup: 'basic_pair' },
    { reason: 'recipe_not_found', inputs: ['black_tea', 'ice'], failCount: 2, failHintGroup: 'basic_pair' },
  ]);
  expect(player().counters).toEqual({ attempt_recipe_count: 2 });
});

test('a failure takes the hint group of the recipe that shares most with it', async () => {
  const recipe = (group: string, ...inputs: string[]) => ({ ...recipeRow(group, ...inputs), fail_hint_group: group });
  await startWith(['water', 'fire', 'ice'], {
    recipes: [
      recipe('one_shared', 'water', 'milk', 'sugar'),
      recipe('two_shared', 'water', 'fire', 'sugar'),
      recipe('another_size', 'water', 'fire', 'ice', 'milk'),
      recipe('later', 'ice', 'milk', 'sugar'),
    ],
  });

  service.merge(['water', 'fire', 'ice']);

  expect(world.payloadsOf(GameEvent.MERGE_FAILED)).toMatchObject([{ failHintGroup: 'two_shared' }]);
});

test('a repeated element is given no hint group, so that the player learns about the repetition', () => {
  service.merge(['milk', 'milk']);
  expect(world.payloadsOf(GameEvent.MERGE_FAILED)[0]).toMatchObject({ failHintGroup: '' });
});

test('the day is prepared before its counters rise', () => {
  const prepare = vi.fn(() => void world.data.playerStateModel.resetDailyTaskState('today', []));
  world.data.playerStateModel.incrementDailyCounter('attempt_recipe_count', 7);
  new MergeService(world.config, world.data, world.events, prepare).merge(['milk', 'black_tea']);
  expect(player().dailyCounters.attempt_recipe_count).toBe(1);
});

test('a goal whose last target comes out of the cup is fulfilled before the player meets it', async () => {
  const goal = (id: string, target_ids: string, presentation_style = 'cuisine_goal') => ({
    id,
    type: 'discover_specific_elements',
    target_ids,
    presentation_style,
  });
  await startWith(['black_tea', 'milk'], {
    tasks: [
      goal('fulfilled', 'milk | milk_tea'),
      goal('one_missing', 'milk_tea|iced_tea'),
      goal('another_drink', 'milk'),
      goal('another_style', 'milk_tea', 'daily'),
    ],
  });
  service.merge(['milk', 'black_tea']);
  expect(player().precompletedGoalIds).toEqual(['fulfilled']);
});
