/*
 * Loads and saves the board's marks and claims for the current day. Callers load a state, copy it
 * with one field changed and save it whole, so a field left out of the copy would be lost.
 * Listeners hear of a change after the commit.
 */
import { readFeatureRecord, writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { GameDataManager } from '../../data/GameDataManager';
import { normalizeStringList, toTrimmedText } from '../../model/records';
import { viewToday } from '../shared/barClock';
import { createChangeListeners } from '../shared/createChangeListeners';
import type { BusinessActivityId } from './todayBusinessSpecs';

const SECTION = 'todayBusiness';

export interface TodayBusinessState {
  dayKey: string;
  /** Only what no other feature's record tells. */
  markedActivities: string[];
  claimedTierIds: string[];
  /**
   * Either equal to dayKey or empty: a claim from another day is dropped on loading.
   */
  fullAdBonusClaimedDayKey: string;
}

export const businessListeners = createChangeListeners();

/** The board starts empty every day. */
export function loadBusinessState(): TodayBusinessState {
  const { dayKey, today } = viewToday(readFeatureRecord(SECTION));
  return {
    dayKey,
    markedActivities: normalizeStringList(today.markedActivities),
    claimedTierIds: normalizeStringList(today.claimedTierIds),
    fullAdBonusClaimedDayKey: toTrimmedText(today.fullAdBonusClaimedDayKey) === dayKey ? dayKey : '',
  };
}

export function saveBusinessState(state: TodayBusinessState): void {
  const isStored = writeFeatureRecord(SECTION, state);
  // A write that reports failure notifies nobody.
  if (isStored) GameDataManager.instance.afterCommit(businessListeners.notifyChange);
}

export function markActivityDone(activityId: BusinessActivityId): void {
  const state = loadBusinessState();
  // Repeating an activity on the same day neither writes nor notifies.
  if (state.markedActivities.includes(activityId)) return;
  saveBusinessState({ ...state, markedActivities: [...state.markedActivities, activityId] });
}
