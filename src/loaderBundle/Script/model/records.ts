import { clamp } from '../common/clamp';

/** A JSON record whose members are not known yet. */
export type PlainRecord = Record<string, unknown>;
/** Amounts or counts by id. Made without a prototype, so that every id is only an id ("__proto__" included). */
export type NumberMap = Record<string, number>;

export function isRecord(value: unknown): value is PlainRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** An empty record without inherited members. */
export function emptyMap<T>(): Record<string, T> {
  return Object.create(null) as Record<string, T>;
}

/** A copy with the same members in the same order and without a prototype. */
export function copyMap<T>(source: Readonly<Record<string, T>>): Record<string, T> {
  const copy = emptyMap<T>();
  // For a long record `Object.assign` takes four times as long.
  for (const key of Object.keys(source)) copy[key] = source[key]!;
  return copy;
}

export function asRecord(value: unknown): PlainRecord {
  return isRecord(value) ? value : {};
}

export function asList(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/** The value as a number; what is no finite number counts as 0. Within the exact range, so that sums stay finite. */
export function toFiniteNumber(value: unknown): number {
  const number = isPrimitive(value) ? Number(value || 0) : 0;
  return Number.isFinite(number) ? clamp(number, -Number.MAX_SAFE_INTEGER, Number.MAX_SAFE_INTEGER) : 0;
}

export function toNonNegativeInteger(value: unknown): number {
  return Math.max(0, Math.floor(toFiniteNumber(value)));
}

/** The value as text; a list or a record has none. */
export function toText(value: unknown): string {
  return isPrimitive(value) ? String(value || '') : '';
}

export function toTrimmedText(value: unknown): string {
  return toText(value).trim();
}

/** The texts of a stored list, trimmed, without the empty ones; repeats stay. */
export function toTrimmedTexts(value: unknown): string[] {
  return asList(value).map(toTrimmedText).filter(Boolean);
}

/** The same, each text once. */
export function normalizeStringList(value: unknown): string[] {
  return [...new Set(toTrimmedTexts(value))];
}

/** Converting anything else may throw: a stored record can have members named "toString" and "valueOf". */
function isPrimitive(value: unknown): boolean {
  return typeof value !== 'object';
}
