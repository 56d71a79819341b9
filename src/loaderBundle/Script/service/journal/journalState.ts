import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { emitBarJournalUpdated, readFeatureRecord, writeFeatureRecord } from '../../data/ExtensionSectionStore';
import {
  asList,
  asRecord,
  emptyMap,
  type NumberMap,
  toNonNegativeInteger,
  toText,
  toTrimmedText,
  toTrimmedTexts,
} from '../../model/records';
import { viewToday } from '../shared/barClock';
import { isStillKnown } from '../shared/barPlayer';
import { elementName } from '../shared/barTables';
import { GUEST_ADVISOR_SPECS } from './advisorSpecs';

const SECTION = 'barJournal';
export const RECENT_CRAFTS_MAX = 10;

export interface JournalCraftEntry {
  resultId: string;
  resultName: string;
  recipeId: string;
  inputs: string[];
  craftedAtMs: number;
}

/** The members named "daily" start empty on another day; the others last. */
export interface BarJournalState {
  dayKey: string;
  weatherMode: 'auto';
  /** Adverts watched, by advert reward id. */
  dailyAdCounts: NumberMap;
  dailyCraftedIds: string[];
  dailyWeatherHotBonusCount: number;
  lastSuccessMergeInputs: string[];
  /** Newest first. */
  recentCrafts: JournalCraftEntry[];
  activeAdvisorId: string;
  secondaryAdvisorId: string;
  equippedTitleId: string;
  claimedMilestones: string[];
  banquetHighRankCount: number;
  weatherHotBonusLifetime: number;
  unlockedTapAchievementIds: string[];
  reportedTapAchievementSteps: NumberMap;
}

/** Today's record. Loading never writes: a new day reaches the save with the next change. */
export function loadJournalState(): BarJournalState {
  const stored = readFeatureRecord(SECTION);
  const { dayKey, today } = viewToday(stored);
  const lastInputs = toTrimmedTexts(stored.lastSuccessMergeInputs);
  const activeAdvisorId = readAdvisorId(stored.activeAdvisorId);
  const secondaryAdvisorId = readAdvisorId(stored.secondaryAdvisorId);
  return {
    dayKey,
    weatherMode: 'auto',
    dailyAdCounts: readCounts(today.dailyAdCounts),
    dailyCraftedIds: toTrimmedTexts(today.dailyCraftedIds),
    dailyWeatherHotBonusCount: toNonNegativeInteger(today.dailyWeatherHotBonusCount),
    lastSuccessMergeInputs: lastInputs.length >= SMALLEST_RECIPE && lastInputs.every(isStillKnown) ? lastInputs : [],
    recentCrafts: readCrafts(stored.recentCrafts),
    activeAdvisorId,
    secondaryAdvisorId: secondaryAdvisorId === activeAdvisorId ? '' : secondaryAdvisorId,
    equippedTitleId: toTrimmedText(stored.equippedTitleId),
    claimedMilestones: toTrimmedTexts(stored.claimedMilestones),
    banquetHighRankCount: toNonNegativeInteger(stored.banquetHighRankCount),
    weatherHotBonusLifetime: toNonNegativeInteger(stored.weatherHotBonusLifetime),
    unlockedTapAchievementIds: toTrimmedTexts(stored.unlockedTapAchievementIds),
    reportedTapAchievementSteps: readCounts(stored.reportedTapAchievementSteps),
  };
}

export function saveJournalState(state: BarJournalState): void {
  saveJournalStateSilently(state);
  emitBarJournalUpdated();
}

/** For those who listen to the journal themselves. */
export function saveJournalStateSilently(state: BarJournalState): void {
  writeFeatureRecord(SECTION, state);
}

function readAdvisorId(value: unknown): string {
  const guestId = toTrimmedText(value);
  return GUEST_ADVISOR_SPECS.has(guestId) ? guestId : '';
}

function readCounts(value: unknown): NumberMap {
  const counts = emptyMap<number>();
  for (const [id, stored] of Object.entries(asRecord(value))) {
    const count = toNonNegativeInteger(stored);
    if (count > 0) counts[id.trim()] = count;
  }
  return counts;
}

function readCrafts(value: unknown): JournalCraftEntry[] {
  return asList(value)
    .map(asRecord)
    .map((entry) => ({
      resultId: toText(entry.resultId),
      resultName: toText(entry.resultName) || elementName(toText(entry.resultId)),
      recipeId: toText(entry.recipeId),
      inputs: toTrimmedTexts(entry.inputs),
      craftedAtMs: toNonNegativeInteger(entry.craftedAtMs),
    }))
    .filter(({ resultId, inputs }) => resultId !== '' && inputs.length >= SMALLEST_RECIPE && isStillKnown(resultId))
    .slice(0, RECENT_CRAFTS_MAX);
}
