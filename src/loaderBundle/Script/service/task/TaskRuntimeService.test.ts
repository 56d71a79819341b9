import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { GameEvent } from '../../event/GameEvent';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { FixtureWorld, refuseSave } from '../testing/FixtureWorld';
import { taskRuntimeService as service } from './TaskRuntimeService';

const COFFEE = 'manual_cuisine_early_01';
const ICED_TEA = 'manual_cuisine_early_02';

let game: HeadlessGame;
let world: FixtureWorld;
beforeEach(async () => {
  game = startHeadless();
  const discovered = ['water', 'fire', 'ice', 'black_tea_leaf', 'hot_water', 'black_tea', 'milk', 'milk_tea'];
  world = await FixtureWorld.create({ tables: realTables(), discovered });
  world.data.tutorialStateModel.markCompleted();
  const player = world.data.playerStateModel;
  for (const number of [1, 2, 3, 4]) player.markTaskClaimed(`tutorial_0${number}`);
  service.prepareDailyState();
  player.markPrecompletedGoal(COFFEE);
  world.data.savePlayerState();
  world.emitted.length = 0;
});
afterEach(() => {
  vi.restoreAllMocks();
  SystemTimeManager.dispose();
  game.dispose();
});

const trackedId = () => service.buildViewData().trackingTask?.id;
const savedPair = () => {
  const { manualTrackedTaskId, lastAutoTrackedTaskId } = world.data.playerStateModel.getSnapshot();
  return [manualTrackedTaskId, lastAutoTrackedTaskId];
};

it('follows the task that the player chooses, until it is let go or claimed', async () => {
  expect([trackedId(), savedPair()]).toEqual([COFFEE, ['', COFFEE]]);
  for (const id of ['daily_try_3', 'tutorial_01', 'unknown']) service.trackTask(id);
  expect(trackedId()).toBe(COFFEE);
  expect(service.trackTask(ICED_TEA).trackingTask).toMatchObject({ id: ICED_TEA, canTrack: true });
  await world.restart();
  expect(service.clearTrackedTask(COFFEE).trackingTask?.id).toBe(ICED_TEA);
  expect(service.clearTrackedTask(ICED_TEA).trackingTask?.id).toBe(COFFEE);
  service.trackTask(COFFEE);
  service.claimTask(COFFEE);
  expect(savedPair()).toEqual(['', trackedId()]);
});

it('pays a finished task once and tells the board', () => {
  const { claimableCount } = service.buildViewData();
  expect(service.claimTask(ICED_TEA)).toMatchObject({ ok: false, message: '任务还没有完成' });
  expect(service.claimTask(COFFEE)).toMatchObject({ ok: true, rewards: [{ currencyId: 'soft_currency', amount: 55 }] });
  expect(service.claimTask(COFFEE)).toMatchObject({ ok: false });
  expect(world.data.getCurrency('soft_currency')).toBe(55);
  const news = [{ isUnlocked: true, claimableCount: claimableCount - 1 }];
  expect(world.payloadsOf(GameEvent.TASK_VIEW_UPDATED)).toEqual(news);
});

it('shows the tasks while the store cannot be written to, and changes nothing that it cannot keep', () => {
  world.isStoreFull = true;
  expect(trackedId()).toBe(COFFEE);
  expect(() => service.trackTask(ICED_TEA)).toThrow();
  expect(() => service.claimTask(COFFEE)).toThrow();
  expect(trackedId()).toBe(COFFEE);
  expect(world.data.getCurrency('soft_currency')).toBe(0);
});

it('begins a new day when the local date changes, and only then', () => {
  SystemTimeManager.init(new Date(2026, 2, 2, 0, 0, 1).getTime());
  service.claimTask('daily_dish_1');
  world.data.playerStateModel.incrementDailyCounter('attempt_recipe_count');
  const today = () => {
    service.prepareDailyState();
    const { tasks } = service.buildViewData().categories.find(({ id }) => id === 'today_menu')!;
    return tasks.map(({ id, progressText }) => `${id} ${progressText}`);
  };
  const sameDay = ['daily_try_3 1/3', 'daily_new_1 0/1'];
  expect(today()).toEqual(sameDay);
  SystemTimeManager.init(new Date(2026, 2, 2, 23, 59, 59).getTime());
  expect(today()).toEqual(sameDay);
  SystemTimeManager.init(new Date(2026, 2, 3, 0, 0, 1).getTime());
  expect(today()).toEqual(['daily_dish_1 1/1', 'daily_try_3 0/3', 'daily_new_1 0/1']);
});

it('keeps quiet between a full reset and the restart', () => {
  world.data.resetAllGameData();
  const save = vi.spyOn(world.data, 'savePlayerState').mockImplementation(refuseSave);
  SystemTimeManager.init(new Date(2026, 2, 3).getTime());
  service.prepareDailyState();
  expect(trackedId()).toBe('tutorial_01');
  expect(save).not.toHaveBeenCalled();
});

it('tells what the unfinished tasks pay and what the followed one lacks', () => {
  expect(service.getClaimableCount()).toBe(2);
  const amounts = service.getAvailableTaskRewardAmounts();
  expect(amounts).toEqual(expect.arrayContaining([45, 55, 90]));
  // one that waits to be claimed
  expect(amounts).not.toContain(110);
  service.trackTask('manual_banquet_early_01');
  const missing = service.getTrackedTaskMissingPurchasableElementIds();
  expect(missing.map((id) => world.config.elementConfigRepo.getById(id)!.purchasable)).toContain(1);
  expect(missing).not.toContain('milk');
});
