import { escapeRichText, type GameNode, type RichText } from '@engine';
import type { TaskViewData } from '@loader/service/TaskViewData';
import { taskTipText } from './taskTipText';

/** The line above the drawer that says what the tracked task still wants. */
export class TaskTip {
  constructor(
    private readonly node: GameNode,
    private readonly text: RichText,
  ) {}

  /** Without tasks the line is hidden. */
  refresh(tasks: TaskViewData | null): void {
    const task = tasks?.trackingTask ?? null;
    const emptyText = tasks?.trackingEmptyText.trim() ?? '';
    this.node.active = task !== null || emptyText !== '';
    const text = task ? taskTipText(task) : escapeRichText(emptyText);
    if (text !== this.text.string) this.text.string = text;
  }
}
