import { startHeadless } from '@engine/testing';
import { DebugLogger } from '@loader/debug/DebugLogger';
import { GameEvent } from '@loader/event/GameEvent';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BattleMainRules } from '../prefab/battle/BattleMainDependencies';
import { createMainSceneRuntimeContext, type MainSceneRuntimeContext } from './MainSceneRuntimeContext';

let game: ReturnType<typeof startHeadless>;
let world: FixtureWorld;
let context: MainSceneRuntimeContext;
let board: BattleMainRules;

beforeEach(async () => {
  game = startHeadless();
  world = await FixtureWorld.create();
  context = createMainSceneRuntimeContext();
  board = context.createBattleMainDependencies();
});

afterEach(() => {
  vi.restoreAllMocks();
  game.dispose();
});

test('a new player finds the starting elements and currencies, also after a restart', async () => {
  await world.restart();
  expect(board.getRuntimeState().discoveredIds).toEqual(['water', 'fire', 'ice', 'black_tea_leaf', 'teapot']);
  expect(world.data.getCurrency('hint_ticket')).toBe(3);
  expect(world.payloadsOf(GameEvent.STORAGE_PLAYER_STATE_SAVED)).toHaveLength(1);
});

test('a scene that starts with nothing to grant saves nothing', () => {
  const before = world.payloadsOf(GameEvent.STORAGE_PLAYER_STATE_SAVED).length;
  createMainSceneRuntimeContext().createBattleMainDependencies();
  expect(world.payloadsOf(GameEvent.STORAGE_PLAYER_STATE_SAVED)).toHaveLength(before);
});

test('a merge reaches the board’s next view, and its preview tells what is known', async () => {
  expect(board.previewMerge(['fire', ' water'])).toMatchObject({ resultId: 'hot_water', isResultUnlocked: false });
  expect(await board.executeMerge(['water', 'fire'])).toMatchObject({ ok: true, isNewDiscovery: true });
  expect(board.previewMerge(['fire', 'water'])).toEqual({
    recipeId: 'recipe_hot_water',
    resultId: 'hot_water',
    resultName: '热水',
    isResultUnlocked: true,
  });
  expect([board.previewMerge(['fire']), board.previewMerge(['fire', 'ice'])]).toEqual([null, null]);
  const { allElements } = board.buildViewData({ ...board.getRuntimeState(), selectedInputIds: [] });
  expect(allElements.find((entry) => entry.id === 'hot_water')).toMatchObject({ canUseInMerge: true, isNew: true });
});

test('a new element loses its badge after it was shown often enough', async () => {
  await board.executeMerge(['water', 'fire']);
  const showBadge = () => {
    context.consumeNewElementBadge('hot_water');
    return board.getRuntimeState().newElementIds;
  };
  expect([showBadge(), showBadge(), showBadge()]).toEqual([['hot_water'], ['hot_water'], []]);
});

test('a day that cannot be prepared stops neither the scene nor a merge', async () => {
  const warn = vi.spyOn(DebugLogger.prototype, 'warn').mockImplementation(() => {});
  vi.spyOn(taskRuntimeService, 'prepareDailyState').mockImplementation(() => {
    throw new Error('no tasks');
  });
  await context.prepareDailyRuntimeState();
  expect(await board.executeMerge(['water', 'fire'])).toMatchObject({ ok: true });
  expect(warn.mock.calls.map(([message]) => message)).toEqual([
    'failed to prepare daily runtime state',
    'failed to reset daily task state',
  ]);
});
