import { asRecord, type PlainRecord } from './records';

/** The collection book's record. */
export class CollectionData {
  private record: PlainRecord = {};

  load(record?: unknown): void {
    this.record = { ...asRecord(record) };
  }

  getData(): PlainRecord {
    return this.record;
  }
}
