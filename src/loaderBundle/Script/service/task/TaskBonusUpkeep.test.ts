import { beforeEach, expect, it } from 'vitest';
import { SoloPlayer } from '../encounter/testing/SoloPlayer';
import { createTaskRewardGetItemDialogData } from './TaskRewardDialogDataBuilder';
import { taskRuntimeService } from './TaskRuntimeService';

let player: SoloPlayer;

beforeEach(async () => {
  player = await SoloPlayer.start();
});

const tasks = () => taskRuntimeService.buildViewData().categories.flatMap((category) => category.tasks);
const rewardOf = (taskId: string) => tasks().find(({ id }) => id === taskId)!.rewards[0]!;
const holders = () => player.record.getTaskBonusBindings().map(({ taskId }) => taskId);

function gainBonus(remainingCount: number, remainingValue: number): void {
  player.gain('effect_task_bonus_i');
  player.record.replaceActiveEffects(
    player.record.getActiveEffects().map((effect) => ({ ...effect, remainingCount, remainingValue })),
  );
}

/** Finishes both daily tasks that count merges and discoveries. */
function finishDailyTasks(): void {
  player.world.data.playerStateModel.incrementDailyCounter('attempt_recipe_count', 3);
  player.world.data.playerStateModel.incrementDailyCounter('first_unlock_count');
  tasks();
}

it('doubles the tasks that are finished while the bonus runs, up to its cap', async () => {
  const [first, second] = [rewardOf('daily_try_3').amount, rewardOf('daily_new_1').amount];
  const finishedBefore = tasks().find(({ canClaim }) => canClaim)!;
  gainBonus(3, first + 5);
  finishDailyTasks();
  await player.restart();
  expect(holders()).toEqual(['daily_try_3', 'daily_new_1']);
  expect(taskRuntimeService.claimTask(finishedBefore.id)).toMatchObject({ ok: true, culinaryEffectId: '' });
  expect(rewardOf('daily_try_3').label).toBe(`金币\nx${2 * first}（${first}+${first}）`);

  const { coins } = player;
  expect(taskRuntimeService.claimTask('daily_try_3').culinaryEffectText).toBe(`本次任务奖励翻倍，额外获得${first}金币`);
  expect(rewardOf('daily_new_1').label).toBe(`金币\nx${second + 5}（${second}+5）`);
  taskRuntimeService.claimTask('daily_new_1');
  expect(player.coins - coins).toBe(2 * first + second + 5);
  expect([holders(), player.record.getActiveEffects()]).toMatchObject([[], [{ remainingCount: 1, remainingValue: 0 }]]);
});

it('names no bonus beside a reward for which it had no coins left', () => {
  gainBonus(1, 0);
  finishDailyTasks();
  expect(holders()).toEqual(['daily_try_3']);
  const claim = taskRuntimeService.claimTask('daily_try_3');
  expect(createTaskRewardGetItemDialogData(claim)).toEqual({
    items: [expect.objectContaining({ id: 'soft_currency' })],
  });
});

it('lends each use to one task, and takes it back from a daily task at midnight', () => {
  const { label } = rewardOf('daily_try_3');
  gainBonus(1, 300);
  finishDailyTasks();
  expect(holders()).toEqual(['daily_try_3']);
  player.waitADay();
  taskRuntimeService.prepareDailyState();
  expect([rewardOf('daily_try_3').label, holders(), player.record.getActiveEffects().length]).toEqual([label, [], 1]);
});

it('shows the plain reward again when the bonus that a task held is gone', () => {
  const { label } = rewardOf('daily_try_3');
  gainBonus(1, 300);
  finishDailyTasks();
  player.record.replaceActiveEffects([]);

  expect([rewardOf('daily_try_3').label, holders()]).toEqual([label, []]);
});
