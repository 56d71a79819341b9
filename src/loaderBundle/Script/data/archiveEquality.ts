import { isRecord } from '../model/records';
import type { PlayerDataArchive } from './GameDataTypes';

/** The JSON text of a value with the members of every record in the order of their names. */
export function stableStringify(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(stableStringify).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value ?? null);
  const members = Object.keys(value)
    .filter((name) => value[name] !== undefined)
    .sort()
    .map((name) => `${JSON.stringify(name)}:${stableStringify(value[name])}`);
  return `{${members.join(',')}}`;
}

/** Whether two archives hold the same data: the same section texts in any order, and the same profile. */
export function arePlayerDataArchivesEqual(a: PlayerDataArchive, b: PlayerDataArchive): boolean {
  const names = Object.keys(a.commonData);
  return (
    names.length === Object.keys(b.commonData).length &&
    names.every((name) => Object.hasOwn(b.commonData, name) && a.commonData[name] === b.commonData[name]) &&
    (a.playerProfile === b.playerProfile || stableStringify(a.playerProfile) === stableStringify(b.playerProfile))
  );
}
