import { isRecord } from '../../model/records';

/** What the tasks are judged by. */
export interface TaskRuntimeState {
  tutorialComplete: boolean;
  /** The step that opens the first goals is done; also true once the tutorial is complete. */
  tutorialStep013Done: boolean;
  discoveredIds: readonly string[];
  newElementIds: readonly string[];
  /** Since the first day. */
  counters: Readonly<Record<string, number>>;
  /** Since midnight, under the same names. */
  dailyCounters: Readonly<Record<string, number>>;
  claimedTaskIds: readonly string[];
  /** Goals that count as reached whatever has been discovered. */
  precompletedGoalIds: readonly string[];
  /** The task that the player chose to follow, else empty. */
  manualTrackedTaskId: string;
  lastAutoTrackedTaskId: string;
  /** Empty while no seasonal event runs. */
  activeSeasonalTheme: string;
  /** Orders and guests served today. */
  adaptiveOrderCountToday: number;
}

export function isSameTaskState(a: TaskRuntimeState, b: TaskRuntimeState): boolean {
  return (Object.keys(a) as (keyof TaskRuntimeState)[]).every((field) => isSame(a[field], b[field]));
}

function isSame(a: unknown, b: unknown): boolean {
  if (Array.isArray(a) && Array.isArray(b)) return a.length === b.length && a.every((item, index) => item === b[index]);
  if (!isRecord(a) || !isRecord(b)) return a === b;
  const names = Object.keys(a);
  return names.length === Object.keys(b).length && names.every((name) => a[name] === b[name]);
}
