import type { GameDataManager } from '../../data/GameDataManager';
import type { TaskReward } from '../../data/settleTaskClaim';
import { raiseTaskRewards } from '../../features/culinaryEncounters';
import type { TaskItemData, TaskViewData } from './TaskViewData';

export interface TaskClaimResult {
  ok: boolean;
  /** What the player is told when there is no reward to show. */
  message: string;
  /** What was paid. */
  rewards: readonly TaskReward[];
  /** The bonus that raised the rewards, empty texts without one. */
  culinaryEffectId: string;
  culinaryEffectText: string;
}

/** Pays a finished task once: rewards, claim and bonus are saved together or not at all. */
export class TaskClaimService {
  constructor(private readonly data: GameDataManager) {}

  /** The task must be claimable in the view that the player acts on. An error means that nothing has changed. */
  claim(taskId: string, view: TaskViewData): TaskClaimResult {
    const task = view.categories.flatMap(({ tasks }) => tasks).find(({ id }) => id === taskId);
    if (!task?.canClaim) return refuse(task);
    const rewards = task.rewards.map(({ id, amount }) => ({ currencyId: id, amount, baseAmount: amount }));
    const payout = raiseTaskRewards(taskId, rewards);
    this.data.settleTaskClaim(taskId, payout.rewards, payout.culinaryEffectId);
    return { ok: true, message: '任务完成', ...payout };
  }
}

function refuse(task: TaskItemData | undefined): TaskClaimResult {
  const message = !task ? '这项任务已经不在清单上了' : task.isClaimed ? '这份奖励已经领过了' : '任务还没有完成';
  return { ok: false, message, rewards: [], culinaryEffectId: '', culinaryEffectText: '' };
}
