import type { PlayerDataArchive } from '@loader/data/GameDataTypes';

const LONG_MAP = 15;

export type MemberPath = readonly string[];

/** The archive with its sections as values instead of texts. */
export function openArchive({ playerProfile, commonData }: PlayerDataArchive): Record<string, unknown> {
  const sections = Object.entries(commonData).map(([name, text]) => [name, JSON.parse(text || 'null')]);
  return { playerProfile, ...Object.fromEntries(sections) };
}

export function closeArchive({ playerProfile, ...sections }: Record<string, unknown>): unknown {
  const texts = Object.entries(sections).map(([name, value]) => [name, JSON.stringify(value)]);
  return { playerProfile, commonData: Object.fromEntries(texts) };
}

/** Each value in which the two differ, as "path: before > after". */
export function listChanges(before: unknown, after: unknown, path = ''): string[] {
  if (!hasMembers(before) || !hasMembers(after)) {
    return before === after ? [] : [`${path}: ${JSON.stringify(before)} > ${JSON.stringify(after)}`];
  }
  const names = [...new Set([...Object.keys(before), ...Object.keys(after)])];
  return names.flatMap((name) => listChanges(before[name], after[name], path ? `${path}.${name}` : name));
}

/** Each value with its place, but for its number in a list. */
export function listValues(value: unknown, place = ''): string[] {
  if (!hasMembers(value)) return [`${place}: ${value}`];
  const isList = Array.isArray(value);
  return Object.entries(value).flatMap(([name, member]) => listValues(member, isList ? place : `${place}.${name}`));
}

export function hasMembers(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}

/** Of a list, or of a long map whose entries look alike, the first two stand for all. */
export function listMembers(value: unknown, path: MemberPath): MemberPath[] {
  if (!hasMembers(value)) return [path];
  const entries = Object.entries(value);
  const shapes = new Set(
    entries.map(([, member]) => (hasMembers(member) ? Object.keys(member).join() : typeof member)),
  );
  const isUniform = shapes.size === 1 && (Array.isArray(value) || entries.length >= LONG_MAP);
  const chosen = isUniform ? entries.slice(0, 2) : entries;
  return [path, ...chosen.flatMap(([name, member]) => listMembers(member, [...path, name]))];
}

export function memberAt(save: unknown, path: MemberPath): unknown {
  return path.reduce((value, name) => (value as Record<string, unknown>)[name], save);
}

/** A copy with the value in each of these places, none of which lies inside another. */
export function replaceMembers<T>(save: T, paths: readonly MemberPath[], value: unknown): T {
  const copy = structuredClone(save);
  for (const path of paths) (memberAt(copy, path.slice(0, -1)) as Record<string, unknown>)[path.at(-1)!] = value;
  return copy;
}
