import type { TaskRow } from '../../config/ConfigTypes';
import type { TargetCost } from './TargetCosts';

export interface TaskDefinition {
  row: TaskRow;
  /** Place in the table. */
  order: number;
  /** The elements that it asks for, each once. */
  targetIds: readonly string[];
}

/** How far the player is with a task, and what the rest will cost. */
export interface TaskStanding extends TargetCost {
  task: TaskDefinition;
  /** 0..target */
  current: number;
  /** at least 1 */
  target: number;
  isComplete: boolean;
  isClaimed: boolean;
}

export const canClaim = ({ isComplete, isClaimed }: TaskStanding) => isComplete && !isClaimed;

/** Daily tasks end with the day; only the others are followed on the bar. */
export const canFollow = ({ task, isClaimed }: TaskStanding) => task.row.task_scope !== 'daily' && !isClaimed;
