import { isRecord, type PlainRecord } from '../model/records';
import { tryParseJson } from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';
import { warnDataError } from './warnDataError';

const BACKUP_NAME = 'invalid_other_backup';

/** The save's "other" text, which holds the record of each feature by its name. Parsed once for each text. */
export class ExtensionSections {
  /** No records: the text is unreadable. */
  private parsed: { text: string | null; records: PlainRecord | null } = { text: null, records: {} };

  constructor(private readonly storage: LocalDataStorage) {}

  /** The stored records, not to be changed; none when the text is unreadable. */
  read(): PlainRecord {
    return this.parse() ?? {};
  }

  /** The text to store for these records. An unreadable one that it will replace is kept on the device first. */
  prepareText(records: PlainRecord): string {
    if (!this.parse()) {
      this.storage.keepBackup(BACKUP_NAME, this.parsed.text!);
      warnDataError('unreadable feature records are replaced, a copy is kept', BACKUP_NAME);
    }
    this.parsed = { text: JSON.stringify(records), records };
    return this.parsed.text!;
  }

  static removeBackup(storage: LocalDataStorage): void {
    storage.removeBackup(BACKUP_NAME);
  }

  private parse(): PlainRecord | null {
    const text = this.storage.lastKnownCommonData('other');
    if (text !== this.parsed.text) {
      const records = text === null ? {} : tryParseJson(text);
      this.parsed = { text, records: isRecord(records) ? records : null };
    }
    return this.parsed.records;
  }
}

/** An independent copy of parsed JSON; several times as fast as `structuredClone` or parsing it again. */
export function copyJson(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(copyJson);
  const copy: PlainRecord = { ...value };
  for (const name in copy) if (typeof copy[name] === 'object') copy[name] = copyJson(copy[name]);
  return copy;
}
