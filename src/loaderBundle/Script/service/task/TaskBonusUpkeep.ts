import { FULL_RATE_BP } from '../../common/basisPoints';
import type { TaskRow } from '../../config/ConfigTypes';
import { GameDataManager } from '../../data/GameDataManager';
import {
  bindCulinaryTaskRewardBonus,
  calculateCulinaryTaskReward,
  getCulinaryTaskRewardRateBp,
} from '../encounter/taskBonus';
import type { TaskItemData } from './TaskViewData';

/** Gives the task bonus of an encounter to the tasks that are finished while it runs, not to those finished before. */
export class TaskBonusUpkeep {
  /** The tasks that were shown unfinished the last time. */
  private openTaskIds = new Set<string>();

  constructor(private readonly allTasks: readonly TaskRow[]) {}

  /** Answers whether the player's data has changed; the caller saves. */
  update(shownTasks: readonly TaskItemData[]): boolean {
    const { playerStateModel: player, culinaryEncounterData: record } = GameDataManager.instance;
    const before = record.getTaskBonusBindings();
    for (const { taskId } of before) {
      const isStale = player.isTaskClaimed(taskId) || getCulinaryTaskRewardRateBp(taskId) === FULL_RATE_BP;
      if (isStale) record.removeTaskBonusBinding(taskId);
    }
    const finished = shownTasks.filter((task) => task.isComplete && !task.isClaimed && this.openTaskIds.has(task.id));
    const orderOf = (task: TaskItemData) => this.allTasks.findIndex(({ id }) => id === task.id);
    for (const { id } of finished.sort((a, b) => orderOf(a) - orderOf(b))) bindCulinaryTaskRewardBonus(id);
    this.openTaskIds = new Set(shownTasks.filter((task) => !task.isComplete).map(({ id }) => id));
    shownTasks.forEach(showBonus);
    return record.getTaskBonusBindings() !== before;
  }

  /** The daily tasks of a new day start without the bonus of the day before. */
  startDay(dailyTaskIds: readonly string[]): void {
    for (const id of dailyTaskIds) GameDataManager.instance.culinaryEncounterData.removeTaskBonusBinding(id);
    this.openTaskIds.clear();
  }
}

/** The amounts stay those of the table. The view may be an earlier one, so a label without a bonus is written too. */
function showBonus({ id, rewards }: TaskItemData): void {
  const rateBp = getCulinaryTaskRewardRateBp(id);

  for (const reward of rewards) {
    const { baseAmount, bonusAmount, totalAmount } = calculateCulinaryTaskReward(reward.amount, rateBp);
    const split = rateBp === FULL_RATE_BP ? '' : `（${baseAmount}+${bonusAmount}）`;
    reward.label = `${reward.label.split('\n')[0]}\nx${totalAmount}${split}`;
  }
}
