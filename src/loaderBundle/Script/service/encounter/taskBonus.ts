import { applyRate, FULL_RATE_BP } from '../../common/basisPoints';
import { clamp } from '../../common/clamp';
import type { TaskReward } from '../../data/settleTaskClaim';
import type { CulinaryEffectInstance } from '../../model/culinaryRecords';
import { culinaryRecord, culinaryTables } from './culinaryRuntime';
import { describeTaskRate } from './effectTexts';
import { isUsable } from './rewards';

const MAX_TASK_RATE_BP = 20_000;

export interface CulinaryTaskRewardSplit {
  baseAmount: number;
  bonusAmount: number;
  totalAmount: number;
}

/** What a claim pays, and the bonus that raised it: empty texts without one. */
export interface TaskPayout {
  rewards: readonly TaskReward[];
  culinaryEffectId: string;
  culinaryEffectText: string;
}

/** The uses of the bonus in force that no task holds yet. */
export function getCulinaryTaskRewardBonusUseCount(): number {
  const record = culinaryRecord();
  const bonus = record.getCurrentEffect('task_bonus');
  if (!bonus) return 0;
  const held = record.getTaskBonusBindings().filter((binding) => binding.effectInstanceId === bonus.effectInstanceId);
  return Math.max(0, bonus.remainingCount - held.length);
}

/** Lets a finished task hold one use of the bonus in force, while there are uses left. */
export function bindCulinaryTaskRewardBonus(taskId: string): boolean {
  const record = culinaryRecord();
  const bonus = record.getCurrentEffect('task_bonus');
  if (!bonus || getCulinaryTaskRewardBonusUseCount() === 0) return false;
  return record.addTaskBonusBinding(taskId, bonus.effectInstanceId);
}

function findBoundEffect(taskId: string): CulinaryEffectInstance | undefined {
  const binding = culinaryRecord().getTaskBonusBinding(taskId);
  return binding && culinaryRecord().getEffectByInstanceId(binding.effectInstanceId);
}

/** The rate by which a task's rewards are raised; the full rate, which adds nothing, unless it holds a working bonus. */
export function getCulinaryTaskRewardRateBp(taskId: string): number {
  const effect = findBoundEffect(taskId);
  const row = effect && culinaryTables().getEffectById(effect.effectId);
  if (!isUsable(row) || row.effect_type !== 'task_bonus') return FULL_RATE_BP;
  return clamp(Math.floor(row.rate_bp), FULL_RATE_BP, MAX_TASK_RATE_BP);
}

/** The bonus ends at what the effect in force has left to give. */
export function calculateCulinaryTaskReward(baseAmount: number, rateBp: number): CulinaryTaskRewardSplit {
  const cap = culinaryRecord().getCurrentEffect('task_bonus')?.remainingValue ?? Number.POSITIVE_INFINITY;
  const bonusAmount = Math.min(cap, applyRate(baseAmount, rateBp) - baseAmount);
  return { baseAmount, bonusAmount, totalAmount: baseAmount + bonusAmount };
}

export function raiseTaskRewards(taskId: string, rewards: readonly { id: string; amount: number }[]): TaskPayout {
  const rateBp = getCulinaryTaskRewardRateBp(taskId);
  const lines = rewards.map(({ id, amount }) => ({ id, ...calculateCulinaryTaskReward(amount, rateBp) }));
  const bonus = lines.reduce((sum, { bonusAmount }) => sum + bonusAmount, 0);
  return {
    rewards: lines.map(({ id, totalAmount, baseAmount }) => ({ currencyId: id, amount: totalAmount, baseAmount })),
    culinaryEffectId: findBoundEffect(taskId)?.effectId ?? '',
    culinaryEffectText: bonus > 0 ? `本次任务${describeTaskRate(rateBp)}，额外获得${bonus}金币` : '',
  };
}
