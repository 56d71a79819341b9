import { writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { tryToStore } from '../../data/tryChange';
import {
  asRecord,
  emptyMap,
  isRecord,
  type PlainRecord,
  toNonNegativeInteger,
  toText,
  toTrimmedText,
} from '../../model/records';
import { viewToday } from '../shared/barClock';
import { isTakenBack, saveUnasked } from '../shared/barPlayer';
import { EPISODES_IN_STORY } from './RegularGuestSpec';
import { readCompanionRecord } from './readCompanionRecord';
import { findGuest, REGULAR_GUEST_SPECS } from './stories/guests';

const SECTION = 'regularGuestStory';

export interface GuestProgress {
  completedEpisodes: number;
  lastServedDrinkId: string;
  lastServedDrinkName: string;
  /** On the device's clock; 0 until the story is complete. */
  unlockedPostcardAt: number;
  encoreCount: number;
  lastEncoreDayKey: string;
}

export interface RegularGuestStoryState {
  dayKey: string;
  /** Perfect serves of the day, episodes and encores together. */
  dailyCompletedCount: number;
  /** Visits that adverts have added to the day. */
  bonusVisitQuota: number;
  boostNextServe: boolean;
  totalEncoreStamps: number;
  /** Only guests who have been served perfectly. */
  guests: Record<string, GuestProgress>;
}

/** The record as of today. The change of day reaches the save with the next write. */
export function loadGuestState(): RegularGuestStoryState {
  const state = readState(readCompanionRecord(SECTION));
  if (!Object.values(state.guests).some(({ lastServedDrinkId }) => isTakenBack(lastServedDrinkId))) return state;
  // It belongs to progress that was rolled back.
  const empty = readState({});
  saveUnasked(() => tryToStore(() => saveGuestState(empty)));
  return empty;
}

/** Guests whom only a later version knows keep their stories. */
export function saveGuestState(state: RegularGuestStoryState): void {
  const stored = Object.entries(asRecord(readCompanionRecord(SECTION).guests));
  const strangers = Object.fromEntries(stored.filter(([id]) => !findGuest(id)));
  writeFeatureRecord(SECTION, { ...state, guests: { ...state.guests, ...strangers } });
}

export function getGuestProgress(state: RegularGuestStoryState, guestId: string): GuestProgress {
  return Object.hasOwn(state.guests, guestId) ? state.guests[guestId]! : readProgress({});
}

function readState(stored: PlainRecord): RegularGuestStoryState {
  const { dayKey, today } = viewToday(stored);
  const guests = emptyMap<GuestProgress>();
  for (const { id } of REGULAR_GUEST_SPECS) {
    const progress = asRecord(stored.guests)[id];
    if (isRecord(progress)) guests[id] = readProgress(progress);
  }
  return {
    dayKey,
    dailyCompletedCount: toNonNegativeInteger(today.dailyCompletedCount),
    bonusVisitQuota: toNonNegativeInteger(today.bonusVisitQuota),
    boostNextServe: today.boostNextServe === true,
    totalEncoreStamps: toNonNegativeInteger(stored.totalEncoreStamps),
    guests,
  };
}

function readProgress(stored: PlainRecord): GuestProgress {
  return {
    ...stored,
    completedEpisodes: Math.min(EPISODES_IN_STORY, toNonNegativeInteger(stored.completedEpisodes)),
    lastServedDrinkId: toTrimmedText(stored.lastServedDrinkId),
    lastServedDrinkName: toText(stored.lastServedDrinkName),
    unlockedPostcardAt: toNonNegativeInteger(stored.unlockedPostcardAt),
    encoreCount: toNonNegativeInteger(stored.encoreCount),
    lastEncoreDayKey: toText(stored.lastEncoreDayKey),
  };
}
