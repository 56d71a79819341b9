import { isRecord } from '../model/records';
import { type PlayerDataArchive, tryParseJson } from './GameDataTypes';
import type { MendedSave } from './mendRecord';

/** Adds what the damage has taken, as far as an earlier state of the save still has it. All that is sound stays. */
export function completeSave({ archive, torn }: MendedSave, earlier: PlayerDataArchive | null): PlayerDataArchive {
  if (!earlier) return archive;
  const sections = Object.entries(earlier.commonData).map(([name, earlierText]) => {
    if (!Object.hasOwn(archive.commonData, name)) return [name, earlierText];
    const text = archive.commonData[name]!;
    return [name, torn.includes(name) ? JSON.stringify(join(tryParseJson(text), tryParseJson(earlierText))) : text];
  });
  return {
    ...archive,
    playerProfile: { ...earlier.playerProfile, ...archive.playerProfile },
    commonData: { ...archive.commonData, ...Object.fromEntries(sections) },
  };
}

function join(left: unknown, earlier: unknown): unknown {
  if (left === undefined) return earlier;
  if (typeof left === 'number' && typeof earlier === 'number') return isHalfNumber(left, earlier) ? earlier : left;
  if (Array.isArray(left) && Array.isArray(earlier)) return joinLists(left, earlier);
  if (!isRecord(left) || !isRecord(earlier)) return left;
  const members = Object.entries(earlier).map(([name, value]) => [
    name,
    Object.hasOwn(left, name) ? join(left[name], value) : value,
  ]);
  return { ...left, ...Object.fromEntries(members) };
}

/** A number that ends at the damage has lost digits. */
function isHalfNumber(left: number, earlier: number): boolean {
  return left > 0 && left * 10 <= earlier;
}

/** Only texts can be told from each other: of other entries the longer list has lost none. */
function joinLists(left: unknown[], earlier: unknown[]): unknown[] {
  if ([...left, ...earlier].every((entry) => typeof entry === 'string')) return [...new Set([...left, ...earlier])];
  return left.length < earlier.length ? earlier : left;
}
