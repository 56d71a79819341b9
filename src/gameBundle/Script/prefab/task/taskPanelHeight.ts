import { clamp } from '@loader/common/clamp';
import { TASK_ROW_HEIGHT } from './TaskItem';

/** From the panel's upper edge to the list, and from the list to the lower edge. */
export const LIST_TOP = 176;
export const LIST_BOTTOM = 36;
export const ROW_GAP = 14;

/** A part of the next row shows that the list goes on. */
const MOST_ROWS = 5.25;

/** Height of the task panel for a tab with so many rows; the note that there are none takes the place of one. */
export function taskPanelHeight(rows: number): number {
  const shown = clamp(rows, 1, MOST_ROWS);
  return Math.round(LIST_TOP + shown * (TASK_ROW_HEIGHT + ROW_GAP) + LIST_BOTTOM);
}
