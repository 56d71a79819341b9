import type { TaskItemData } from '@loader/service/task/TaskViewData';

export type TaskFeedbackKind = 'tracking_updated' | 'target_completed' | 'task_completed';

/** One step of the tracked task that is worth showing. */
export interface TaskFeedback {
  kind: TaskFeedbackKind;
  task: TaskItemData;
  /** Targets that have just been reached. */
  completedTargetIds: string[];
}

/** Compares the tracked task with how it stood when it was looked at last. */
export class TaskTrackingFeedbackTracker {
  private last: TaskItemData | null = null;

  get trackedTaskId(): string {
    return this.last?.id ?? '';
  }

  /** The first task after a start or a reset is no news. */
  observe(task: TaskItemData | null): TaskFeedback[] {
    const before = this.last;
    this.last = task;
    if (!task || !before) return [];
    if (task.id !== before.id) return [{ kind: 'tracking_updated', task, completedTargetIds: [] }];
    const wasComplete = new Set(completeTargets(before));
    const completedTargetIds = completeTargets(task).filter((id) => !wasComplete.has(id));
    const feedback: TaskFeedback[] = [];
    if (completedTargetIds.length > 0) feedback.push({ kind: 'target_completed', task, completedTargetIds });
    if (task.isComplete && !before.isComplete) feedback.push({ kind: 'task_completed', task, completedTargetIds });
    return feedback;
  }
}

function completeTargets(task: TaskItemData): string[] {
  return task.targetItems.filter(({ isComplete }) => isComplete).map(({ id }) => id);
}
