import { engine } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { DAY_MS } from '@loader/common/timeUnits';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import GameUtil from '@loader/util/GameUtil';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import taskDialog from '../../../prefab/task/taskDialog';
import { TaskDialog } from './TaskDialog';

let game: HeadlessGame;
let world: FixtureWorld;
beforeEach(async () => {
  game = startHeadless();
  const tables = realTables();
  const discovered = tables.elements!.slice(0, 60).map(({ id }) => id!);
  world = await FixtureWorld.create({ tables, discovered });
  GameUtil.initializeConfigManager(world.config.configManager);
  world.data.tutorialStateModel.markCompleted();
  for (const number of [1, 2, 3]) world.data.playerStateModel.markTaskClaimed(`tutorial_0${number}`);
  world.data.savePlayerState();
});
afterEach(() => {
  vi.restoreAllMocks();
  game.dispose();
});

async function open(at?: 'tracked-task'): Promise<TaskDialog> {
  const dialog = game.scene.addChild(taskDialog.instantiate()).getComponent(TaskDialog)!;
  dialog.show(at);
  await game.run(0.5);
  return dialog;
}

const tapTab = async (title: string) => {
  const tabs = game.find('categoryTabList').children;
  game.tap(tabs.find((tab) => tab.active && game.textOf(tab) === title)!);
  await game.run(0.6);
};
const rows = () => game.find('scrollView/content').children.map((row) => game.textOf(row));
const tips = () => world.payloadsOf(GameEvent.UI_TIP_REQUESTED);
/** Title of the chosen tab. */
const chosenTab = () => game.textOf(game.find('CategoryTabCheckmark').parent!);

it('claims a reward once, and hands over to the next tab when the lessons are over', async () => {
  await open();
  await tapTab('店长教学');
  expect(rows()[0]).toBe('第一杯饮品 用红茶和牛奶调出第一杯奶茶。 1/1 金币 x100 领取');
  game.tap('claimBtn');
  game.tap('claimBtn');
  await game.run(0.5);
  const items = [{ id: 'soft_currency', type: 'currency', count: 100 }];
  expect(world.payloadsOf(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED)).toEqual([{ data: { items } }]);
  expect(chosenTab()).toBe('今日订单');
  expect(game.textOf('categoryTabList')).toBe('今日订单 品类目标 派对目标 时令限定');
});

it('shows and pays every reward of a task that has several', async () => {
  const tables = realTables();
  const tasks = tables.tasks!.map((task) => ({ ...task, reward_hint_ticket: 2 }));
  world = await FixtureWorld.create({ tables: { ...tables, tasks }, discovered: ['hot_water'] });
  await open();
  await tapTab('店长教学');
  expect(rows()[0]).toContain('金币 x30 配方卡 x2 领取');
  const balances = () => ['soft_currency', 'hint_ticket'].map((id) => world.data.getCurrency(id));
  const [coins, cards] = balances();
  game.tap('claimBtn');
  expect(balances()).toEqual([coins! + 30, cards! + 2]);
});

it('takes the dot off a tab whose rewards are all claimed, and says when a tab is empty', async () => {
  const goals = realTables().tasks!.filter(({ presentation_style }) => presentation_style === 'seasonal_commission');
  for (const { id } of goals) world.data.playerStateModel.markTaskClaimed(id!);
  await open();
  await tapTab('今日订单');
  const hasDot = () => game.find('CategoryTabCheckmark').parent!.getChildByName('red')!.active;
  expect(hasDot()).toBe(true);
  game.tap('claimBtn');
  await game.run(0.5);
  expect(hasDot()).toBe(false);
  await tapTab('时令限定');
  expect(game.textOf('emptyTaskNode')).toBe('暂无任务');
  game.find('taskDialog').destroy();
  await open();
  expect(rows()[0]).toContain('领取');
});

it('lists the orders of the new day when the day turns', async () => {
  world.data.playerStateModel.incrementDailyCounter('attempt_recipe_count');
  await open();
  await tapTab('今日订单');
  const first = rows();
  game.tap('claimBtn');
  await game.run(0.5);
  expect(rows()).not.toEqual(first);
  const nowMs = engine.clock.deviceNowMs() + DAY_MS;
  game.setDeviceTime(nowMs);
  EventManager.emit(GameEvent.TIME_DAILY_REFRESHED, { dayKey: SystemTimeManager.getTodayKey(), refreshMs: 0, nowMs });
  await game.run(0.5);
  expect([chosenTab(), rows()]).toEqual(['今日订单', first]);
});

it('returns to the tab and the place where the player was', async () => {
  const dialog = await open();
  await tapTab('品类目标');
  await game.drag('scrollView', 0, 600);
  await game.run(1);
  const place = dialog.scrollView.getScrollOffY();
  expect(place).toBeGreaterThan(300);
  await tapTab('派对目标');
  await tapTab('品类目标');
  expect(dialog.scrollView.getScrollOffY()).toBe(place);
  dialog.closeDialog();
  await game.run(0.5);
  const next = await open();
  expect([chosenTab(), next.scrollView.getScrollOffY()]).toEqual(['品类目标', place]);
});

it('opens at the task of the bar when its line was tapped, whatever tab was open last', async () => {
  const { categories } = taskRuntimeService.buildViewData();
  const last = categories.find(({ title }) => title === '品类目标')!.tasks.at(-1)!;
  taskRuntimeService.trackTask(last.id);
  const dialog = await open();
  await tapTab('今日订单');
  dialog.closeDialog();
  await game.run(0.5);
  const { scrollView } = await open('tracked-task');
  expect([chosenTab(), rows().some((row) => row.includes(last.title))]).toEqual(['品类目标', true]);
  expect(scrollView.getScrollOffY()).toBeGreaterThan(0);
});

it('lets the player choose the task for the bar and let go of it, without moving the list', async () => {
  const dialog = await open();
  await tapTab('派对目标');
  await game.drag('scrollView', 0, 2000);
  await game.run(1);
  const place = dialog.scrollView.getScrollOffY();
  game.tap('trackBtn');
  await game.run(0.6);
  const chosen = taskRuntimeService.buildViewData().trackingTask!;
  expect([chosen.isManualTracked, dialog.scrollView.getScrollOffY()]).toEqual([true, place]);
  expect(rows().find((row) => row.includes(chosen.title))).toContain('取消追踪');
  game.tap(game.find('trackBtn'));
  await game.run(0.6);
  expect(taskRuntimeService.buildViewData().trackingTask!.isManualTracked).toBe(false);
});

it('ends in a tip whatever fails', async () => {
  vi.spyOn(engine.log, 'warn').mockImplementation(() => {});
  await open();
  await tapTab('今日订单');
  world.isStoreFull = true;
  game.tap('claimBtn');
  await game.run(0.6);
  expect(tips()).toEqual([{ text: '任务奖励领取失败' }]);
  expect(rows()[0]).toContain('领取');
  game.find('taskDialog').destroy();
  vi.spyOn(taskRuntimeService, 'prepareDailyState').mockImplementation(() => {
    throw new Error('no day');
  });
  await open();
  expect(tips().at(-1)).toEqual({ text: '任务数据加载失败' });
  expect(game.query('taskDialog')).toBeNull();
});
