import { readTornJson } from '../common/readTornJson';
import { isRecord, type PlainRecord } from '../model/records';
import { isValidSection, isWholeAmount, type PlayerDataArchive, tryParseJson } from './GameDataTypes';

/**
 * A name and the text of a section, as a record holds them; the text may end with the record. A quotation mark that
 * nothing could follow belongs to the damage.
 */
const SECTION = /"([^"\\]{1,60})":"([[{](?:[^"\\]+|\\.|"(?!}{0,2},"[^"\\]+":|}*$))*)/gs;
const ESCAPE = /\\(?:u[0-9a-f]{0,4}|.|$)/gis;

export interface MendedSave {
  archive: PlayerDataArchive;
  revision: number;
  /** Sections of which only a part is left. */
  torn: string[];
}

/** All that can still be read of a damaged record; null when that is nothing. */
export function mendRecord(recordText: string): MendedSave | null {
  const record = tryParseJson(recordText);
  const isWhole = isRecord(record) && isRecord(record.data) && isRecord(record.data.commonData);
  const { revision, data } = isWhole ? record : readPieces(recordText);
  const { playerProfile, commonData, ...others } = data as PlainRecord;
  const found = commonData as PlainRecord;
  const sections = Object.entries(found).flatMap(mendSection);
  if (sections.length === 0 && !isRecord(playerProfile)) return null;
  return {
    archive: {
      playerProfile: isRecord(playerProfile) ? playerProfile : null,
      commonData: Object.fromEntries(sections),
      ...others,
    },
    revision: isWholeAmount(revision) ? revision : 0,
    torn: sections.flatMap(([name, text]) => (text === found[name] ? [] : name)),
  };
}

/** Of a record that is no JSON as a whole. */
function readPieces(recordText: string): { revision: number; data: PlainRecord } {
  const sections = [...recordText.matchAll(SECTION)].map(([, name, text]) => {
    return [name, text!.replace(ESCAPE, (sign) => String(tryParseJson(`"${sign}"`) ?? ''))];
  });
  const [, profile = ''] = /"playerProfile":(.*?(?=,"commonData":)|[^}]*}?)/s.exec(recordText) ?? [];
  return {
    revision: Number(/"revision":(\d+)/.exec(recordText)?.[1] ?? 0),
    data: { playerProfile: readTornJson(profile), commonData: Object.fromEntries(sections) },
  };
}

/** A section that has lost its end keeps its beginning; one of another form is left out. */
function mendSection([name, value]: [string, unknown]): [name: string, text: string][] {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  if (text === undefined) return [];
  if (isValidSection(name, text)) return [[name, text]];
  const mended = JSON.stringify(readTornJson(text)) ?? '';
  return mended.length > '{}'.length && isValidSection(name, mended) ? [[name, mended]] : [];
}
