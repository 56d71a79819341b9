/*
 * Checks the task button of the main scene: hidden while tasks are locked, then labelled with the
 * count of claimable rewards, which is capped in the text.
 */
import type { HeadlessGame } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { taskRuntimeService } from '@loader/service/TaskRuntimeService';
import { afterEach, expect, it, vi } from 'vitest';
import setDialog from '../../../prefab/set/setDialog';
import { startMainScene } from '../../scene/testing/startMainScene';

let game: HeadlessGame;

afterEach(() => {
  vi.restoreAllMocks();
  AppRuntime.clear();
  game.dispose();
});

it('shows the tasks with the number of rewards to fetch, once they are open', async () => {
  // The mocked method reads this variable at each call, so the test can open the tasks in
  // mid-game.
  let isOpen = false;
  vi.spyOn(taskRuntimeService, 'isTaskEntryUnlocked').mockImplementation(() => isOpen);
  ({ game } = await startMainScene({}, (headless) =>
    headless.addAsset('gameBundle', 'prefab/task/taskDialog', 'prefab', setDialog),
  ));
  expect(game.query('TaskBtn')?.activeInHierarchy).toBe(false);
  isOpen = true;
  const shown: string[] = [];
  // The values straddle the cap: 0 shows no number, 99 is the last one written out, and 100 turns
  // into 99+.
  for (const claimableCount of [0, 99, 100]) {
    EventManager.emit(GameEvent.TASK_VIEW_UPDATED, { isUnlocked: true, claimableCount });
    shown.push(game.textOf('TaskBtn'));
  }
  expect(shown).toEqual(['任务', '任务 99', '任务 99+']);
});
