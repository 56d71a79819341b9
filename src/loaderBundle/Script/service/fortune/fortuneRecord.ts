import { emitBarJournalUpdated, readFeatureRecord, writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { toNonNegativeInteger, toTrimmedText } from '../../model/records';
import { getTodayKey } from '../shared/barClock';
import { isStillKnown } from '../shared/barPlayer';

const SECTION = 'dailyFortune';

export interface FortuneRecord {
  day: string;
  /** Free and advert rerolls together. */
  rerollCount: number;
  adRerollCount: number;
  /** The claimed drink; without a claim it means nothing. */
  candidateId: string;
  claimed: boolean;
  /** The coins for making the drink again are paid. */
  buffGranted: boolean;
}

/** Today's record: a fresh one on a new day, and when the save no longer knows its drink. */
export function loadFortuneRecord(): FortuneRecord {
  const day = getTodayKey();
  const stored = readFeatureRecord(SECTION);
  const candidateId = toTrimmedText(stored.candidateId);
  if (stored.day !== day || (candidateId && !isStillKnown(candidateId))) {
    return { day, rerollCount: 0, adRerollCount: 0, candidateId: '', claimed: false, buffGranted: false };
  }
  return {
    day,
    rerollCount: toNonNegativeInteger(stored.rerollCount),
    adRerollCount: toNonNegativeInteger(stored.adRerollCount),
    candidateId,
    // older saves name a drink only once it is claimed
    claimed: Boolean(stored.claimed ?? candidateId),
    buffGranted: Boolean(stored.buffGranted),
  };
}

export function saveFortuneRecord(record: FortuneRecord): void {
  writeFeatureRecord(SECTION, record);
  emitBarJournalUpdated();
}

/** Empty until today's fortune is claimed. */
export function getActiveFortuneDrinkId(): string {
  const { claimed, candidateId } = loadFortuneRecord();
  return claimed ? candidateId : '';
}
