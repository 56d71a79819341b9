/** Section type that holds the whole save. */
export const PLAYER_ARCHIVE_COMMON_TYPE = 17;

/** Older saves were stored section by section, under these types. */
const LEGACY_SECTIONS: ReadonlyMap<string, string> = new Map([
  ['2', 'discovery'],
  ['3', 'economy'],
  ['4', 'progress'],
  ['5', 'uiState'],
  ['6', 'task'],
  ['7', 'tutorial'],
  ['8', 'hint'],
  ['9', 'energy'],
  ['10', 'ads'],
  ['11', 'other'],
  ['12', 'rewardClaims'],
  ['13', 'culinaryEncounter'],
  ['14', 'discoverySources'],
  ['15', 'collection'],
  ['16', 'foodStreet'],
]);

const SECTION_NAMES: ReadonlySet<string> = new Set(LEGACY_SECTIONS.values());

export const LEGACY_COMMON_TYPES: readonly number[] = [...LEGACY_SECTIONS.keys()].map(Number);

/** Name of the section that a stored type holds; empty when it names none. */
export function normalizeServerCommonType(type: number | string): string {
  const text = String(type);
  const section = LEGACY_SECTIONS.get(text);
  if (section) return section;
  if (SECTION_NAMES.has(text)) return text;
  return /^[1-9]\d*$/.test(text) ? `legacyType_${text}` : '';
}
