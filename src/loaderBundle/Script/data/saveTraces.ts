import { COINS } from '../model/currencyIds';
import { asList, asRecord, toNonNegativeInteger } from '../model/records';
import { type PlayerDataPayload, parsePlayerDataArchive } from './GameDataTypes';
import { parseSection, readMember } from './saveProgress';

/** Tells a player two saves of equal progress apart. */
export interface SaveTraces {
  coins: number;
  /** When the bar last mixed a drink or the street last settled its income; 0 before either. */
  changedAtMs: number;
}

export function readSaveTraces({ serializedData }: PlayerDataPayload): SaveTraces {
  const archive = parsePlayerDataArchive(serializedData);
  if (!archive) return { coins: 0, changedAtMs: 0 };
  const journal = asRecord(asRecord(parseSection(archive, 'other')).barJournal);
  const { craftedAtMs } = asRecord(asList(journal.recentCrafts)[0]);
  const { time } = asRecord(asRecord(parseSection(archive, 'foodStreet')).idle);
  return {
    coins: toNonNegativeInteger(asRecord(readMember(archive, 'economy', 'currencies'))[COINS]),
    changedAtMs: Math.max(toNonNegativeInteger(craftedAtMs), toNonNegativeInteger(time)),
  };
}
