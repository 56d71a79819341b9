import type { GameDataManager } from '../../data/GameDataManager';
import { raiseTaskRewards, type TaskPayout } from '../encounter/taskBonus';
import type { TaskItemData, TaskViewData } from './TaskViewData';

export interface TaskClaimResult extends TaskPayout {
  ok: boolean;
  /** What the player is told when there is no reward to show. */
  message: string;
}

/** Pays a finished task once: rewards, claim and bonus are saved together or not at all. */
export class TaskClaimService {
  constructor(private readonly data: GameDataManager) {}

  /** The task must be claimable in the view that the player acts on. An error means that nothing has changed. */
  claim(taskId: string, view: TaskViewData): TaskClaimResult {
    const task = view.categories.flatMap(({ tasks }) => tasks).find(({ id }) => id === taskId);
    if (!task?.canClaim) return refuse(task);
    const payout = raiseTaskRewards(taskId, task.rewards);
    this.data.settleTaskClaim(taskId, payout.rewards, payout.culinaryEffectId);
    return { ok: true, message: '任务完成', ...payout };
  }
}

function refuse(task: TaskItemData | undefined): TaskClaimResult {
  const message = !task ? '这项任务已经不在清单上了' : task.isClaimed ? '这份奖励已经领过了' : '任务还没有完成';
  return { ok: false, message, rewards: [], culinaryEffectId: '', culinaryEffectText: '' };
}
