import type { HeadlessGame } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, expect, it, vi } from 'vitest';
import setDialog from '../../../../prefab/set/setDialog';
import { endGame } from '../../../scene/testing/endGame';
import { startMainScene } from '../../../scene/testing/startMainScene';

let game: HeadlessGame;

afterEach(() => endGame(game));

it('begins the tasks of a new day while the board is open', async () => {
  const started = await startMainScene();
  game = started.game;
  const player = started.world.data.playerStateModel;
  player.incrementDailyCounter('attempt_recipe_count');
  vi.spyOn(SystemTimeManager, 'getTodayKey').mockReturnValue('tomorrow');
  EventManager.emit(GameEvent.TIME_DAILY_REFRESHED, { dayKey: 'tomorrow', refreshMs: 0, nowMs: 0 });
  expect(player.getSnapshot().dailyCounters).toEqual({});
});

it('looks at the tasks once a frame, however often is saved', async () => {
  const started = await startMainScene();
  game = started.game;
  const look = vi.spyOn(taskRuntimeService, 'buildViewData');
  const looksFor = async (saves: number) => {
    look.mockClear();
    for (let i = 0; i < saves; i++) {
      started.world.data.addCurrency('soft_currency', 1);
      started.world.data.savePlayerState();
    }
    await game.run(0.1);
    return look.mock.calls.length;
  };
  expect(await looksFor(5)).toBe(await looksFor(1));
});

it('shows the tasks with the number of rewards to fetch, once they are open', async () => {
  let isOpen = false;
  vi.spyOn(taskRuntimeService, 'isTaskEntryUnlocked').mockImplementation(() => isOpen);
  ({ game } = await startMainScene({}, (headless) =>
    headless.addAsset('gameBundle', 'prefab/task/taskDialog', 'prefab', setDialog),
  ));
  expect(game.query('TaskBtn')?.activeInHierarchy).toBe(false);
  isOpen = true;
  const shown: string[] = [];
  for (const claimableCount of [0, 99, 100]) {
    EventManager.emit(GameEvent.TASK_VIEW_UPDATED, { isUnlocked: true, claimableCount });
    shown.push(game.textOf('TaskBtn'));
  }
  expect(shown).toEqual(['任务', '任务 99', '任务 99+']);
});
