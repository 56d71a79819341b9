import { writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { tryToStore } from '../../data/tryChange';
import { type PlainRecord, toFiniteNumber, toNonNegativeInteger, toText, toTrimmedText } from '../../model/records';
import { readCompanionRecord } from '../guest/readCompanionRecord';
import { getNowMs, viewToday } from '../shared/barClock';
import { isTakenBack, saveUnasked } from '../shared/barPlayer';
import { elementName } from '../shared/barTables';
import { SHOP_CAT_OUTING_DURATION_MS } from './catPerks';
import { generateClueScrap } from './generateClueScrap';
import { readClue, type ShopCatClue } from './ShopCatClue';

const SECTION = 'shopCatNaigai';
const MIN_OUTING_MS = 10_000;
/** An outing that starts later than this was stored by a clock that ran ahead. */
const MAX_START_AHEAD_MS = 60_000;

export type ShopCatStatus = 'idle' | 'outing' | 'clue_ready';

export interface ShopCatState {
  dayKey: string;
  /** Pets of the day that paid. */
  dailyPetCount: number;
  /** Strolls included. */
  dailyOutingCount: number;
  /** Energetic outings that adverts have added to the day. */
  bonusOutingQuota: number;
  /** Paid or not, and one for each patrol. */
  totalPets: number;
  completedClues: number;
  status: ShopCatStatus;
  outingStartedAt: number;
  outingDurationMs: number;
  sniffedDrinkId: string;
  sniffedDrinkName: string;
  /** Fixed when she leaves, shown when she is back. */
  clue: ShopCatClue | null;
  dailyStreetPatrolDayKey: string;
}

/** The cat as of now: whoever looks first after her time is up brings her home. */
export function loadCatState(): ShopCatState {
  const stored = readCompanionRecord(SECTION);
  const state = readState(stored);
  if (isTakenBack(state.sniffedDrinkId)) {
    // The record belongs to progress that was rolled back.
    const fresh = readState({});
    saveUnasked(() => trySaveCatState(fresh));
    return fresh;
  }
  if (state.status !== 'outing') return state;
  const isDue = getRemainingOutingMs(state) === 0;
  if (isDue) comeHome(state);
  // A mended start must be kept, or each look would start her outing anew.
  if (isDue || state.outingStartedAt !== stored.outingStartedAt) saveUnasked(() => trySaveCatState(state));
  return state;
}

export function saveCatState(state: ShopCatState): void {
  writeFeatureRecord(SECTION, state);
}

export function trySaveCatState(state: ShopCatState): boolean {
  return tryToStore(() => saveCatState(state));
}

export function getRemainingOutingMs(state: ShopCatState): number {
  return state.status === 'outing' ? Math.max(0, state.outingStartedAt + state.outingDurationMs - getNowMs()) : 0;
}

/** Ends the outing in the given record. One that has lost its clue gets a new one. */
export function comeHome(state: ShopCatState): void {
  state.clue ??= generateClueScrap(state.sniffedDrinkId);
  state.status = state.clue ? 'clue_ready' : 'idle';
}

function readState(stored: PlainRecord): ShopCatState {
  const { dayKey, today } = viewToday(stored);
  const clue = readClue(stored.clue);
  const status = readStatus(stored.status, clue);
  const sniffedDrinkId = toTrimmedText(stored.sniffedDrinkId);
  const startedAt = Math.max(0, toFiniteNumber(stored.outingStartedAt));
  const isStartLost = status === 'outing' && (startedAt === 0 || startedAt > getNowMs() + MAX_START_AHEAD_MS);
  return {
    dayKey,
    dailyPetCount: toNonNegativeInteger(today.dailyPetCount),
    dailyOutingCount: toNonNegativeInteger(today.dailyOutingCount),
    bonusOutingQuota: toNonNegativeInteger(today.bonusOutingQuota),
    totalPets: toNonNegativeInteger(stored.totalPets),
    completedClues: toNonNegativeInteger(stored.completedClues),
    status,
    outingStartedAt: isStartLost ? getNowMs() : startedAt,
    outingDurationMs: Math.max(MIN_OUTING_MS, toFiniteNumber(stored.outingDurationMs) || SHOP_CAT_OUTING_DURATION_MS),
    sniffedDrinkId,
    sniffedDrinkName: toText(stored.sniffedDrinkName) || elementName(sniffedDrinkId),
    clue,
    dailyStreetPatrolDayKey: toText(stored.dailyStreetPatrolDayKey),
  };
}

function readStatus(stored: unknown, clue: ShopCatClue | null): ShopCatStatus {
  return stored === 'outing' || (stored === 'clue_ready' && clue) ? stored : 'idle';
}
