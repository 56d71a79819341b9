import type { TaskScope } from '../config/ConfigTypes';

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
  type: string;
  goalGroup: string;
  title: string;
  presentationStyleId: string;
  presentationStyleName: string;
  showClaimStateTitle: boolean;
  description: string;
  current: number;
  target: number;
  /** 0..1 */
  progress: number;
  progressText: string;
  isComplete: boolean;
  isClaimed: boolean;
  canClaim: boolean;
  canTrack: boolean;
  isTracked: boolean;
  isManualTracked: boolean;
  claimStateText: string;
  targetItems: TaskTargetItem[];
  rewards: TaskRewardView[];
}

export interface TaskCategory {
  /** presentation style id */
  id: string;
  title: string;
  completedCount: number;
  totalCount: number;
  /** in display order */
  tasks: TaskItemData[];
}

export interface TaskViewData {
  categories: TaskCategory[];
  /** The first category, empty when there is none. */
  selectedCategoryId: string;
  claimableCount: number;
  /** The row inside `categories` that the tracking bar shows. */
  trackingTask: TaskItemData | null;
  trackingEmptyText: string;
}
