import { AppRuntime } from '../app/AppRuntime';
import { GameDataManager } from '../data/GameDataManager';
import { SystemTimeManager } from '../time/SystemTimeManager';
import { FeatureUnlockService } from './FeatureUnlockService';
import type { TaskViewData } from './TaskViewData';

/** Connects the tasks to the running game. */
export class TaskRuntimeService {
  /** None until the task list joins here. */
  buildViewData(): TaskViewData | null {
    return null;
  }

  /** Starts the daily tasks and counters of a new day; nothing on the same day. */
  prepareDailyState(): void {
    const data = GameDataManager.instance;
    const dailyTaskIds = AppRuntime.getConfigRuntime()
      .gameplayConfigRepo.getDailyTasks()
      .map((task) => task.id);
    const isNewDay = data.playerStateModel.resetDailyTaskState(SystemTimeManager.getTodayKey(), dailyTaskIds);
    if (isNewDay) data.savePlayerState();
  }

  isTaskEntryUnlocked(): boolean {
    const { gameplayConfigRepo } = AppRuntime.getConfigRuntime();
    return new FeatureUnlockService(gameplayConfigRepo, GameDataManager.instance.tutorialStateModel).isFeatureUnlocked(
      'task',
    );
  }
}

export const taskRuntimeService = new TaskRuntimeService();
