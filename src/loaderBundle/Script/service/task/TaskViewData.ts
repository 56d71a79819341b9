import type { TaskScope } from '../../config/ConfigTypes';

/** One element that a task asks for. */
export interface TaskTargetItem {
  id: string;
  name: string;
  isComplete: boolean;
}

export interface TaskRewardView {
  /** currency id */
  id: string;
  /** The currency's name, a line break, "x" and the amount. */
  label: string;
  /** whole, above 0; the base amount of the table */
  amount: number;
}

/** One task as the task dialog and the tracking bar show it. */
export interface TaskItemData {
  id: string;
  scope: TaskScope;
  title: string;
  description: string;
  /** 0..1 */
  progress: number;
  /** "2/3" */
  progressText: string;
  isComplete: boolean;
  isClaimed: boolean;
  canClaim: boolean;
  /** The player may choose it for the bar, or has chosen it and may let go of it. */
  canTrack: boolean;
  /** The bar follows it. */
  isTracked: boolean;
  /** The bar follows it because the player chose it. */
  isManualTracked: boolean;
  claimStateText: string;
  targetItems: TaskTargetItem[];
  rewards: TaskRewardView[];
}

export interface TaskCategory {
  /** presentation style id */
  id: string;
  title: string;
  /** in display order */
  tasks: TaskItemData[];
}

export interface TaskViewData {
  categories: TaskCategory[];
  claimableCount: number;
  /** The row inside `categories` that the tracking bar shows. */
  trackingTask: TaskItemData | null;
  trackingEmptyText: string;
}
