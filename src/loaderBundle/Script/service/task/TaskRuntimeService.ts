import { AppRuntime } from '../../app/AppRuntime';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import { GameDataManager } from '../../data/GameDataManager';
import { settlePlayerChange } from '../../data/settlePlayerChange';
import { unlessUnwritable } from '../../data/unlessUnwritable';
import { EventManager } from '../../event/EventManager';
import { GameEvent } from '../../event/GameEvent';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { getAdaptiveOrderCountToday } from '../daily/adaptiveOrders';
import { isAnythingLeftToDiscover } from '../shared/barPlayer';
import { FeatureUnlockService } from '../tutorial/FeatureUnlockService';
import { TaskBonusUpkeep } from './TaskBonusUpkeep';
import { type TaskClaimResult, TaskClaimService } from './TaskClaimService';
import { TaskProgressService } from './TaskProgressService';
import type { TaskRuntimeState } from './TaskRuntimeState';
import type { TaskItemData, TaskViewData } from './TaskViewData';

/** In place of the tracked task. */
const ALL_FOUND_TEXT = '图鉴里的饮品已经全部集齐，想喝什么就调什么吧！';

/** Connects the tasks to the running game. */
export class TaskRuntimeService {
  private services: { config: ConfigRuntime; progress: TaskProgressService; bonuses: TaskBonusUpkeep } | null = null;

  /** Also notes which task the bar follows; a store that cannot be written to does not keep the tasks from showing. */
  buildViewData(): TaskViewData {
    const view = this.readViewData();
    if (!GameDataManager.instance.isWaitingForRestart()) {
      this.updateBonuses(view);
      this.noteTrackedTask(view);
    }
    return view;
  }

  buildRuntimeState(): TaskRuntimeState {
    const { playerStateModel, discoveryModel, tutorialStateModel } = GameDataManager.instance;
    const { gameConfigRepo } = AppRuntime.getConfigRuntime();
    const hasSeason = gameConfigRepo.isOn('seasonal_event', 'enabled');
    const tutorialComplete = tutorialStateModel.isCompleted();
    return {
      ...playerStateModel.getTaskSnapshot(),
      discoveredIds: discoveryModel.getSnapshot(),
      tutorialComplete,
      tutorialStep013Done: tutorialComplete || tutorialStateModel.hasFlag('tutorial_step_013_done'),
      activeSeasonalTheme: hasSeason ? (gameConfigRepo.getValue('seasonal_event', 'active_theme') ?? '').trim() : '',
      adaptiveOrderCountToday: getAdaptiveOrderCountToday(),
    };
  }

  /** Starts the daily tasks and counters of a new day; nothing on the same day. */
  prepareDailyState(): void {
    const data = GameDataManager.instance;
    if (data.isWaitingForRestart()) return;
    const dailyTaskIds = AppRuntime.getConfigRuntime()
      .gameplayConfigRepo.getDailyTasks()
      .map((task) => task.id);
    if (!data.playerStateModel.resetDailyTaskState(SystemTimeManager.getTodayKey(), dailyTaskIds)) return;
    this.getServices().bonuses.startDay(dailyTaskIds);
    data.runUnplayed(() => data.savePlayerState());
  }

  isTaskEntryUnlocked(): boolean {
    const { gameplayConfigRepo } = AppRuntime.getConfigRuntime();
    return new FeatureUnlockService(gameplayConfigRepo, GameDataManager.instance.tutorialStateModel).isFeatureUnlocked(
      'task',
    );
  }

  /** Pays a finished task. `data` is what the tasks look like afterwards. */
  claimTask(taskId: string): TaskClaimResult & { data: TaskViewData } {
    this.prepareDailyState();
    const before = this.buildViewData();
    const result = new TaskClaimService(GameDataManager.instance).claim(taskId, before);
    if (!result.ok) return { ...result, data: before };
    const data = this.buildViewData();
    const { claimableCount } = data;
    EventManager.emit(GameEvent.TASK_VIEW_UPDATED, { isUnlocked: this.isTaskEntryUnlocked(), claimableCount });
    return { ...result, data };
  }

  /** Lets the bar follow a task of the player's choice. Daily, claimed and unknown tasks change nothing. */
  trackTask(taskId: string): TaskViewData {
    const view = this.buildViewData();
    const task = itemsOf(view).find(({ id }) => id === taskId);
    return !task || task.isClaimed || task.scope === 'daily' ? view : this.chooseTrackedTask(taskId);
  }

  /** The bar chooses by itself again. Nothing happens when the player follows another task than the given one. */
  clearTrackedTask(taskId = ''): TaskViewData {
    const { manualTrackedTaskId } = GameDataManager.instance.playerStateModel.getTaskSnapshot();
    if (taskId && taskId !== manualTrackedTaskId) return this.buildViewData();
    return this.chooseTrackedTask('');
  }

  getClaimableCount(): number {
    return this.buildViewData().claimableCount;
  }

  /** What each unfinished task pays without a bonus, all currencies together. */
  getAvailableTaskRewardAmounts(): number[] {
    return itemsOf(this.buildViewData())
      .filter((task) => !task.isClaimed && !task.canClaim)
      .map((task) => task.rewards.reduce((sum, { amount }) => sum + amount, 0))
      .filter((sum) => sum > 0);
  }

  getTrackedTaskMissingPurchasableElementIds(): string[] {
    const { trackingTask } = this.readViewData();
    if (!trackingTask) return [];
    const discoveredIds = GameDataManager.instance.discoveryModel.getSnapshot();
    return this.getServices().progress.getMissingPurchasableElementIds(trackingTask.id, discoveredIds);
  }

  private readViewData(): TaskViewData {
    const view = this.getServices().progress.build(this.buildRuntimeState());
    if (view.trackingTask || isAnythingLeftToDiscover()) return view;
    return { ...view, trackingEmptyText: ALL_FOUND_TEXT };
  }

  /** A restart brings new tables. */
  private getServices() {
    const config = AppRuntime.getConfigRuntime();
    if (this.services?.config !== config) {
      const { gameplayConfigRepo, elementConfigRepo, recipeConfigRepo } = config;
      this.services = {
        config,
        progress: new TaskProgressService(gameplayConfigRepo, elementConfigRepo, recipeConfigRepo),
        bonuses: new TaskBonusUpkeep(gameplayConfigRepo.getTasks()),
      };
    }
    return this.services;
  }

  private updateBonuses(view: TaskViewData): void {
    if (this.getServices().bonuses.update(itemsOf(view))) saveOrWarn('保存任务加成绑定失败');
  }

  private chooseTrackedTask(taskId: string): TaskViewData {
    const data = GameDataManager.instance;
    settlePlayerChange(
      data,
      () => data.playerStateModel.setManualTrackedTaskId(taskId),
      () => data.savePlayerState(),
    );
    return this.buildViewData();
  }

  /** Afterwards the player's choice, else the last automatic one, names the task on the bar. */
  private noteTrackedTask({ trackingTask }: TaskViewData): void {
    if (trackingTask?.isManualTracked) return;
    const player = GameDataManager.instance.playerStateModel;
    const isNewChoice = player.setLastAutoTrackedTaskId(trackingTask?.id ?? '');
    const isChoiceOutdated = player.clearManualTrackedTaskId();
    if (isNewChoice || isChoiceOutdated) saveOrWarn('保存任务追踪失败');
  }
}

function saveOrWarn(warning: string): void {
  const data = GameDataManager.instance;
  unlessUnwritable(`[TaskRuntimeService] ${warning}`, () => data.runUnplayed(() => data.savePlayerState()));
}

function itemsOf({ categories }: TaskViewData): TaskItemData[] {
  return categories.flatMap(({ tasks }) => tasks);
}

export const taskRuntimeService = new TaskRuntimeService();
