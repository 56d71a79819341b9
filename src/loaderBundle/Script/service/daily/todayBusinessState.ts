import { readExtensionSection, writeExtensionSection } from '../../data/ExtensionSectionStore';
import { GameDataManager } from '../../data/GameDataManager';
import { asRecord, toTrimmedText, toTrimmedTexts } from '../../model/records';
import { getTodayKey } from '../journal/barClock';
import { createChangeListeners } from '../journal/createChangeListeners';
import type { BusinessActivityId } from './todayBusinessSpecs';

const TODAY_BUSINESS_SECTION_KEY = 'todayBusiness';
const TODAY_BUSINESS_STORAGE_KEY = 'tevrn_today_business_v1';

export interface TodayBusinessState {
  dayKey: string;
  /** Only what no other feature's record tells. */
  markedActivities: string[];
  claimedTierIds: string[];
  fullAdBonusClaimedDayKey: string;
}

export const businessListeners = createChangeListeners();

/** The board starts empty every day. */
export function loadBusinessState(): TodayBusinessState {
  const dayKey = getTodayKey();
  const record = asRecord(readExtensionSection(TODAY_BUSINESS_SECTION_KEY, TODAY_BUSINESS_STORAGE_KEY));
  const stored = record.dayKey === dayKey ? record : {};
  return {
    dayKey,
    markedActivities: [...new Set(toTrimmedTexts(stored.markedActivities))],
    claimedTierIds: [...new Set(toTrimmedTexts(stored.claimedTierIds))],
    fullAdBonusClaimedDayKey: toTrimmedText(stored.fullAdBonusClaimedDayKey) === dayKey ? dayKey : '',
  };
}

export function saveBusinessState(state: TodayBusinessState): void {
  const isStored = writeExtensionSection(TODAY_BUSINESS_SECTION_KEY, TODAY_BUSINESS_STORAGE_KEY, state);
  if (isStored) GameDataManager.instance.afterCommit(businessListeners.notifyChange);
}

export function markActivityDone(activityId: BusinessActivityId): void {
  const state = loadBusinessState();
  if (state.markedActivities.includes(activityId)) return;
  saveBusinessState({ ...state, markedActivities: [...state.markedActivities, activityId] });
}
