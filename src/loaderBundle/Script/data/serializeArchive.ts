import { isRecord, type PlainRecord } from '../model/records';
import type { PlayerDataArchive } from './GameDataTypes';

/** The compact JSON of an archive in parts, one for each section: a long text is costly to join only to be hashed. */
export function serializeArchive(archive: PlayerDataArchive): string[] {
  return serializeRecord(archive, (sections) => serializeRecord(sections, (value) => [JSON.stringify(value)]));
}

function serializeRecord(record: PlainRecord, serializeInner: (record: PlainRecord) => string[]): string[] {
  const members = Object.entries(record).flatMap(([name, value]) => [
    ',',
    `${JSON.stringify(name)}:`,
    ...(isRecord(value) ? serializeInner(value) : [JSON.stringify(value)]),
  ]);
  return ['{', ...members.slice(1), '}'];
}
