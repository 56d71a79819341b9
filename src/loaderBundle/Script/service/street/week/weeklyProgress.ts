import { emitBarJournalUpdated, readFeatureRecord, writeFeatureRecord } from '../../../data/ExtensionSectionStore';
import { asRecord, normalizeStringList, toNonNegativeInteger } from '../../../model/records';
import { getNowMs, getTodayKey } from '../../shared/barClock';
import { FLAVOR_WEEK_TASKS, FLAVOR_WEEK_TIERS, type FlavorWeekTaskId } from './flavorWeekTables';

const SECTION = 'phase3Street';

export interface FlavorWeekState {
  weekKey: string;
  taskProgress: Record<FlavorWeekTaskId, number>;
  /** In the order of the claims. */
  claimedTierIds: string[];
}

/** Monday is 0. */
const weekdayOf = (date: Date) => (date.getDay() + 6) % 7;

/** "W_" and the local date of the week's Monday. */
export function getWeekKey(nowMs = getNowMs()): string {
  const now = new Date(nowMs);
  // By the calendar and at noon: when the clocks change, a day has not 24 hours and may have no midnight.
  const monday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - weekdayOf(now), 12);
  return `W_${getTodayKey(monday.getTime())}`;
}

/** Today included: 7 on Monday, 1 on Sunday. */
export function getDaysLeftInWeek(nowMs = getNowMs()): number {
  return 7 - weekdayOf(new Date(nowMs));
}

export function createEmptyState(weekKey = getWeekKey()): FlavorWeekState {
  return { weekKey, taskProgress: readProgress(null), claimedTierIds: [] };
}

/** A record of another week reads as this week's empty one: tiers that were not claimed are lost on Monday. */
export function loadWeekState(nowMs = getNowMs()): FlavorWeekState {
  const weekKey = getWeekKey(nowMs);
  const stored = readFeatureRecord(SECTION);
  if (stored.weekKey !== weekKey) return createEmptyState(weekKey);
  const isTier = (id: string) => FLAVOR_WEEK_TIERS.some(({ tierId }) => tierId === id);
  return {
    weekKey,
    taskProgress: readProgress(stored.taskProgress),
    claimedTierIds: normalizeStringList(stored.claimedTierIds).filter(isTier),
  };
}

/** Answers whether it is stored. */
export function saveWeekState(state: FlavorWeekState): boolean {
  const isStored = writeFeatureRecord(SECTION, state);
  if (isStored) emitBarJournalUpdated();
  return isStored;
}

/** How the other features report to the week. Answers whether the count was written: never once the task is complete. */
export function recordWeeklyTaskProgress(taskId: FlavorWeekTaskId, amount = 1, nowMs = getNowMs()): boolean {
  const task = FLAVOR_WEEK_TASKS.find(({ id }) => id === taskId);
  if (!task || !(amount > 0)) return false;
  const state = loadWeekState(nowMs);
  const count = state.taskProgress[taskId];
  if (count >= task.target) return false;
  state.taskProgress[taskId] = Math.min(task.target, count + Math.floor(amount));
  return saveWeekState(state);
}

function readProgress(stored: unknown): FlavorWeekState['taskProgress'] {
  const counts = FLAVOR_WEEK_TASKS.map(({ id }) => [id, toNonNegativeInteger(asRecord(stored)[id])]);
  return Object.fromEntries(counts);
}
