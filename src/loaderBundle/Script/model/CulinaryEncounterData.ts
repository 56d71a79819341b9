import { asRecord, type PlainRecord, toNonNegativeInteger, toText } from './records';

export interface CulinaryDailyState {
  /** Day key the counts belong to. */
  date: string;
  encounterCount: number;
  adCount: number;
  wheelAdCount: number;
}

export interface CulinaryRuntimeSnapshot {
  readonly section: string;
}

/** Keeps the record of the culinary encounters: today's counts, and everything else as it was stored. */
export class CulinaryEncounterData {
  private section: PlainRecord;

  constructor(section?: unknown) {
    this.section = { ...asRecord(section) };
  }

  /** The saved form; the constructor takes it again. */
  getSnapshot(): PlainRecord {
    return this.section;
  }

  getRuntimeSnapshot(): CulinaryRuntimeSnapshot {
    return { section: JSON.stringify(this.section) };
  }

  restoreRuntimeSnapshot(snapshot: CulinaryRuntimeSnapshot): void {
    this.section = JSON.parse(snapshot.section);
  }

  getDailyState(): CulinaryDailyState {
    const day = asRecord(this.section.day);
    return {
      date: toText(day.date),
      encounterCount: toNonNegativeInteger(day.encounterCount),
      adCount: toNonNegativeInteger(day.adCount),
      wheelAdCount: toNonNegativeInteger(day.wheelAdCount),
    };
  }

  /** Starts the counts of another day; answers whether anything changed. */
  resetDailyState(dayKey: string): boolean {
    if (!dayKey || dayKey === this.getDailyState().date) return false;
    this.section.day = { date: dayKey, encounterCount: 0, adCount: 0, wheelAdCount: 0 } satisfies CulinaryDailyState;
    return true;
  }
}
