import { applyRate } from '../common/basisPoints';
import {
  type FoodStreetMenu,
  type FoodStreetMenuValidationContext,
  FoodStreetMenuValidator,
} from './FoodStreetMenuValidator';
import { asRecord, copyMap, emptyMap, type PlainRecord, toNonNegativeInteger, toTrimmedText } from './records';

export interface FoodStreetShopState {
  level: number;
  /** Level by project id. */
  projects: Record<string, number>;
}

/** Whole numbers; times in milliseconds. */
export interface FoodStreetIdleState {
  /** Corrected time of the last settlement, 0 = never settled. */
  time: number;
  /** Fame earned and not claimed yet. */
  amount: number;
  /** Time counted towards the cap since the last claim. */
  elapsed: number;
  /** Fame × milliseconds that do not make a whole fame yet. */
  remainder: number;
  /** Expansions of the cap. */
  cap: number;
}

/** The one party that is stored at a time. */
export interface FoodStreetBanquetState {
  /** The clock's day key; empty when there has been no party. */
  day: string;
  dishes: string[];
  claimed: boolean;
  /** The fame, fixed at the submission like the three members below. */
  reward: number;
  templateId: string;
  totalScore: number;
  gradeId: string;
}

export interface FoodStreetRecord {
  shops: Record<string, FoodStreetShopState>;
  menus: Record<string, FoodStreetMenu>;
  idle: FoodStreetIdleState;
  banquet: FoodStreetBanquetState;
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
  private record: FoodStreetRecord = normalizeFoodStreetRecord({});

  load(record?: unknown): void {
    this.record = normalizeFoodStreetRecord(record);
  }

  /** The same object until the next `load`. */
  getData(): FoodStreetRecord {
    return this.record;
  }

  validateMenus(
    menus: FoodStreetRecord['menus'],
    context: FoodStreetMenuValidationContext,
  ): { valid: boolean; errors: string[] } {
    const { errors } = new FoodStreetMenuValidator(context).inspect(menus);
    return { valid: errors.length === 0, errors };
  }

  /** Takes off the menus whatever breaks their rules; answers whether there was anything. */
  sanitizeMenus(context: FoodStreetMenuValidationContext): boolean {
    const { menus, errors } = new FoodStreetMenuValidator(context).inspect(this.record.menus);
    if (errors.length > 0) this.record = { ...this.record, menus };
    return errors.length > 0;
  }

  /** The record with a new party. None while the last one is unclaimed, and none for a second one on its day. */
  createBanquetSubmissionData(
    day: string,
    dishIds: readonly string[],
    templateId: string,
    totalScore: number,
    gradeId: string,
    reward: number,
  ): FoodStreetRecord | null {
    const last = this.record.banquet;
    const party = createBanquetState({ day, dishes: dishIds, templateId, totalScore, gradeId, reward });
    if (!party.day || party.day === last.day || (last.day && !last.claimed)) return null;
    return { ...this.record, banquet: party };
  }

  /** The record with the party of that day claimed, and the fame to pay for it. None when there is nothing to claim. */
  createBanquetClaimData(day: string, multiplierBp: number): { data: FoodStreetRecord; rewardAmount: number } | null {
    const { banquet } = this.record;
    if (!banquet.day || banquet.day !== day.trim() || banquet.claimed) return null;
    return {
      data: { ...this.record, banquet: { ...banquet, claimed: true } },
      rewardAmount: applyRate(banquet.reward, toNonNegativeInteger(multiplierBp)),
    };
  }
}

/** A party of whatever was stored, with the members that this version does not know; without anything the empty form. */
export function createBanquetState(value?: unknown): FoodStreetBanquetState {
  const stored = asRecord(value);
  return {
    ...stored,
    day: toTrimmedText(stored.day),
    dishes: toTextList(stored.dishes),
    claimed: stored.claimed === true,
    reward: toNonNegativeInteger(stored.reward),
    templateId: toTrimmedText(stored.templateId),
    totalScore: toNonNegativeInteger(stored.totalScore),
    gradeId: toTrimmedText(stored.gradeId),
  };
}

/** Whatever comes in, every block is there with its type. */
export function normalizeFoodStreetRecord(value: unknown): FoodStreetRecord {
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
    banquet: createBanquetState(stored.banquet),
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
