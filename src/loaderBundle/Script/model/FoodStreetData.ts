import { asRecord, copyMap, emptyMap, type PlainRecord, toNonNegativeInteger } from './records';

export interface FoodStreetShopState {
  level: number;
  /** Level by project id. */
  projects: Record<string, number>;
}

export interface FoodStreetMenu {
  signature: string[];
  support: string[];
}

/** Whole numbers; times in milliseconds. */
export interface FoodStreetIdleState {
  /** Corrected time of the last settlement, 0 = never settled. */
  time: number;
  amount: number;
  elapsed: number;
  remainder: number;
  cap: number;
}

export interface FoodStreetRecord {
  shops: Record<string, FoodStreetShopState>;
  menus: Record<string, FoodStreetMenu>;
  idle: FoodStreetIdleState;
  banquet: PlainRecord;
  banquetBook: PlainRecord & { bestRecords: PlainRecord };
  /** Kept as it came. */
  [later: string]: unknown;
}

/** The only form in which the street changes balances; the delta is whole and not 0. */
export interface FoodStreetCurrencyChange {
  currencyId: string;
  delta: number;
}

/** Keeps the street's record. Callers never change it in place: they save a new one. */
export class FoodStreetData {
  private record: FoodStreetRecord = normalizeRecord({});

  load(record?: unknown): void {
    this.record = normalizeRecord(record);
  }

  /** The same object until the next `load`. */
  getData(): FoodStreetRecord {
    return this.record;
  }
}

function normalizeRecord(value: unknown): FoodStreetRecord {
  const stored = asRecord(value);
  const idle = asRecord(stored.idle);
  const book = asRecord(stored.banquetBook);
  return {
    ...stored,
    shops: mapMembers(stored.shops, (shop) => ({
      ...shop,
      level: toNonNegativeInteger(shop.level),
      projects: mapValues(shop.projects, toNonNegativeInteger),
    })),
    menus: mapMembers(stored.menus, (menu) => ({
      ...menu,
      signature: toTextList(menu.signature),
      support: toTextList(menu.support),
    })),
    idle: {
      ...idle,
      time: toNonNegativeInteger(idle.time),
      amount: toNonNegativeInteger(idle.amount),
      elapsed: toNonNegativeInteger(idle.elapsed),
      remainder: toNonNegativeInteger(idle.remainder),
      cap: toNonNegativeInteger(idle.cap),
    },
    banquet: { ...asRecord(stored.banquet) },
    banquetBook: { ...book, bestRecords: copyMap(asRecord(book.bestRecords)) },
  };
}

function mapMembers<T>(value: unknown, convert: (member: PlainRecord) => T): Record<string, T> {
  return mapValues(value, (member) => convert(asRecord(member)));
}

function mapValues<T>(value: unknown, convert: (member: unknown) => T): Record<string, T> {
  const result = emptyMap<T>();
  for (const [key, member] of Object.entries(asRecord(value))) result[key] = convert(member);
  return result;
}

function toTextList(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : [];
}
