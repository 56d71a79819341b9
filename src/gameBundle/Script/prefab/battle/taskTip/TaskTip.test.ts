/*
 * Runs `TaskTip` in a headless game and checks its text, its size and the feedback it plays. Tests
 * feed it task states through `track`, let game time pass with `game.run` and look for nodes by
 * name. News arise only from the difference between two states, so the first `track` of a test
 * just sets the starting point. The shared `isCovered` flag plays the part of a dialog lying over
 * the line.
 */
import { GameNode } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import type { TaskItemData, TaskTargetItem, TaskViewData } from '@loader/service/task/TaskViewData';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { taskTip } from '../../../../prefab/battle/parts/taskTip';
import { TaskTip } from './TaskTip';

let game: HeadlessGame;
let tip: TaskTip;
let isCovered: boolean;

beforeEach(() => {
  game = startHeadless();
  isCovered = false;
  const taskButton = game.scene.addChild(new GameNode('TaskBtn', { width: 152, height: 152 }));
  const text = taskTip(game.scene);
  tip = text.node.parent!.addComponent(TaskTip, {
    text,
    // Read through a closure, so a test can cover and uncover the line by setting the variable.
    isCovered: () => isCovered,
    getTaskButton: () => taskButton,
  });
});
afterEach(() => game.dispose());

const target = (id: string, name: string, isComplete = false): TaskTargetItem => ({ id, name, isComplete });

/**
 * Fills in a minimal task with the id `first`, so calls that name no other id continue the same
 * task. Null stands for no tracked task.
 */
function track(task: Partial<TaskItemData> | null, trackingEmptyText = ''): void {
  const trackingTask = task && {
    ...({ id: 'first', title: '第一杯饮品', description: '', targetItems: [], progressText: '' } as object),
    ...task,
  };
  tip.refresh({ trackingTask, trackingEmptyText } as TaskViewData);
}

const tea = target('black_tea', '红茶');
const teaDone = target('black_tea', '红茶', true);
const milkTea = target('milk_tea', '奶茶');
/**
 * A node that does not exist counts as hidden, as marks are created and destroyed with each
 * feedback.
 */
const isShown = (name: string) => game.query(name)?.activeInHierarchy ?? false;

it('says what the tracked task still wants', () => {
  track({ targetItems: [teaDone, milkTea], progressText: '1/2' });
  expect(game.textOf('TaskNode')).toBe('第一杯饮品：红茶、奶茶（1/2）');
  const color = (text: string) => game.find('TaskLab').children.find((piece) => game.textOf(piece) === text)!.color;
  expect(color('红茶')).not.toBe(color('奶茶（1/2）'));
  // Characters with a meaning in rich text must come out as plain text.
  track({ title: '1 < 2', description: '多调几杯 & 再来' });
  expect(game.textOf('TaskNode')).toBe('1 < 2：多调几杯 & 再来');
  track(null, '今天的任务都完成啦');
  expect(game.textOf('TaskNode')).toBe('今天的任务都完成啦');
  track(null);
  expect(isShown('TaskNode')).toBe(false);
});

it('keeps a long task inside its plate, which grows for the second line', () => {
  const targetItems = Array.from({ length: 6 }, (_, i) => target(`tea_${i}`, '松仁芝士鲜奶茶'));
  track({ targetItems, progressText: '0/6' });
  const { width, height } = game.find('TaskLab');
  expect(width).toBeLessThanOrEqual(920);
  // At the smallest size of 28 with a gap of 4, two lines take 64. The taller plate of 86 then
  // leaves 22, which satisfies the margin of 20 below.
  expect(height).toBeLessThanOrEqual(66);
  const plate = game.find('TaskNode');
  const grown = plate.height;
  expect(grown - height).toBeGreaterThanOrEqual(20);
  track({ targetItems: [milkTea] });
  expect(plate.height).toBeLessThan(grown);
});

it('ticks what has been reached, and stamps a finished task', async () => {
  track({ targetItems: [tea, milkTea] });
  await game.run(0.5);
  expect(isShown('TaskFeedbackOverlay')).toBe(false);
  track({ targetItems: [teaDone, milkTea] });
  await game.run(0.5);
  const tick = game.find('icon-tick');
  const words = game
    .find('TaskLab')
    .children.find((piece) => game.textOf(piece) === '红茶')!
    .worldBox();
  expect(tick.worldPosition().x).toBeCloseTo(words.x + words.width / 2, 0);
  // With the 0.5 seconds before, this outlasts the 1.2 seconds of a reached target, so the stamp
  // starts on an idle line.
  await game.run(1);
  track({ targetItems: [teaDone, milkTea], isComplete: true });
  await game.run(0.5);
  expect([isShown('CompletionStamp'), isShown('TaskRewardRing')]).toEqual([true, true]);
  // Longer than the 1.6 seconds of a finished task, after which marks, ring and tweens must be
  // gone.
  await game.run(2);
  expect([isShown('CompletionStamp'), isShown('TaskRewardRing')]).toEqual([false, false]);
  expect(game.counts().tweens).toBe(0);
});

it('ticks the target, not its name in the title or what is written behind it', async () => {
  const title = '泡出红茶';
  track({ title, targetItems: [tea], progressText: '0/1' });
  // This yields two pieces of news, and the reached target plays first, so after 0.3 seconds the
  // tick is still up.
  track({ title, targetItems: [teaDone], progressText: '1/1', isComplete: true });
  await game.run(0.3);
  const words = game.find('TaskLab').children.find((piece) => game.textOf(piece) === '红茶（1/1）')!;
  const { x, width } = words.worldBox();
  // The piece has seven characters and the name is the first two. Its middle lies one character
  // in, which is 1/7 of the width.
  expect((game.find('icon-tick').worldPosition().x - x) / width).toBeCloseTo(1 / 7);
});

it('celebrates when nothing lies over it, even what a dialog has interrupted', async () => {
  track({ targetItems: [tea, milkTea] });
  isCovered = true;
  track({ targetItems: [teaDone, milkTea] });
  await game.run(3);
  expect(isShown('icon-tick')).toBe(false);
  isCovered = false;
  // The line looks again every 0.2 seconds, so 0.4 is enough to notice a change of cover, yet
  // shorter than the feedback itself.
  await game.run(0.4);
  expect(isShown('icon-tick')).toBe(true);
  isCovered = true;
  await game.run(0.4);
  expect(isShown('icon-tick')).toBe(false);
  isCovered = false;
  await game.run(0.4);
  expect(isShown('icon-tick')).toBe(true);
});

it('still celebrates a step when the player has looked at another task and come back behind a dialog', async () => {
  track({ targetItems: [tea, milkTea] });
  isCovered = true;
  track({ targetItems: [teaDone, milkTea] });
  // Going to the second task and back adds two slides behind the waiting step. The step must
  // survive because its task is tracked again when the cover goes.
  track({ id: 'second', title: '冰饮' });
  track({ targetItems: [teaDone, milkTea] });
  isCovered = false;
  await game.run(0.4);
  expect(isShown('icon-tick')).toBe(true);
});

it('marks a finished task as claimable', () => {
  track({ canClaim: true });
  expect(isShown('ClaimableMark')).toBe(true);
  track({ id: 'second' });
  expect(isShown('ClaimableMark')).toBe(false);
});

it('drops what belongs to a task that is no longer tracked', async () => {
  const place = game.find('TaskLab').x;
  track({ targetItems: [tea, milkTea] });
  isCovered = true;
  track({ targetItems: [teaDone, milkTea] });
  track({ id: 'second', title: '冰饮' });
  isCovered = false;
  // The slide starts at the look after 0.2 seconds and takes 0.32, so it is caught halfway, with
  // the text still partly transparent.
  await game.run(0.35);
  expect(isShown('icon-tick')).toBe(false);
  const text = game.find('TaskLab');
  expect(text.opacity).toBeLessThan(255);
  // New feedback cuts the slide short, and the text must be back at its place and fully opaque at
  // once.
  track({ id: 'second', title: '冰饮', isComplete: true });
  expect([text.x, text.opacity]).toEqual([place, 255]);
  await game.run(2);
  // Once nothing is left to play, the repeated look must have been unscheduled.
  expect(game.counts().timers).toBe(0);
});
