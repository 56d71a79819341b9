import { asRecord, normalizeStringList } from './records';

/** The rewards of the collection book that have been paid, by volume and by theme type. */
export interface CollectionRecord {
  claimed_collection_group_ids: readonly string[];
  claimed_collection_category_ids: readonly string[];
}

/** The collection book's record. Which drinks have been found is the discovery model's matter. */
export class CollectionData {
  private record = readRecord({});

  /** Fields that this version does not know stay in the record. */
  load(record?: unknown): void {
    this.record = readRecord(record);
  }

  getData(): CollectionRecord {
    return this.record;
  }
}

function readRecord(value: unknown): CollectionRecord {
  const record = asRecord(value);
  return {
    ...record,
    claimed_collection_group_ids: readIds(record.claimed_collection_group_ids),
    claimed_collection_category_ids: readIds(record.claimed_collection_category_ids),
  };
}

const readIds = (value: unknown) =>
  normalizeStringList(Array.isArray(value) ? value.filter((id) => typeof id === 'string') : []);
