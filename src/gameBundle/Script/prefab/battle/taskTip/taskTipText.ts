import { escapeRichText } from '@engine';
import { coloredText, palette } from '@loader/kit';
import type { TaskItemData } from '@loader/service/task/TaskViewData';

/** The usual green is too deep for the dark plate. */
const DONE_COLOR = '#6FDCA0';

/** "Title：target、target（1/2）" as rich text: green for what is done, pink for what is not. */
export function taskTipText({ title, description, targetItems, progressText, isComplete }: TaskItemData): string {
  const targets = targetItems.map(({ id, name, isComplete }) => colored(name || id, isComplete));
  const body = targets.length > 0 ? targets.join('、') : escapeRichText(description);
  const progress = progressText && colored(`（${progressText}）`, isComplete);
  return `${escapeRichText(title)}：${body}${progress}`;
}

const colored = (text: string, isDone: boolean) => coloredText(text, isDone ? DONE_COLOR : palette.pink);
