import { describe, expect, it } from 'vitest';
import { arePlayerDataArchivesEqual, stableStringify } from './archiveEquality';
import {
  calculatePlayerDataChecksum,
  type PlayerDataPayload,
  parsePlayerDataArchive,
  validatePlayerDataArchiveObject,
  validatePlayerDataPayload,
} from './GameDataTypes';

describe('the checksum of a save', () => {
  it.each([
    ['abc', '1a47e90b'],
    ['', '811c9dc5'],
    ['水', '3190de63'],
  ])('counts the UTF-16 units of "%s"', (text, checksum) => {
    expect(calculatePlayerDataChecksum(text)).toBe(checksum);
  });
});

describe('an archive', () => {
  const isValid = (commonData: unknown, playerProfile: unknown = null) =>
    validatePlayerDataArchiveObject({ playerProfile, commonData }) !== null;

  it.each([
    ['no sections', {}, true],
    ['empty text in a known section', { economy: '' }, true],
    ['no unlock sources', { discoverySources: '[]' }, true],
    ['unlock sources as ids', { discoverySources: '["a","b"]' }, true],
    ['unlock sources as pairs', { discoverySources: '[["a",1],["b",2]]' }, true],
    ['unlock sources of a later version', { discoverySources: '["a",["b",3],{"c":[4]}]' }, true],
    ['a record where a list belongs', { discoverySources: '{}' }, false],
    ['a list where a record belongs', { economy: '[]' }, false],
    ['null where a record belongs', { economy: 'null' }, false],
    ['any value in free sections', { other: '5', hint: 'null', legacyType_18: '"x"' }, true],
    ['text that is no JSON', { other: '{' }, false],
    ['a section that is no text', { other: 5 }, false],
    ['a section named like an inherited member', { toString: '5', __proto__: null }, true],
  ])('with %s', (_, commonData, expected) => {
    expect(isValid(commonData)).toBe(expected);
  });

  it('needs a record as its profile', () => {
    expect(isValid({}, [])).toBe(false);
    expect(parsePlayerDataArchive('{"commonData":{}}')).toEqual({ playerProfile: null, commonData: {} });
  });

  it('keeps sections and members named "__proto__" and its text unchanged', () => {
    const text = '{"playerProfile":{"__proto__":1},"commonData":{"__proto__":"{}","a":""},"__proto__":[2]}';
    expect(JSON.stringify(parsePlayerDataArchive(text))).toBe(text);
  });

  it('equals another with the same data in another order', () => {
    const a = { playerProfile: { x: 1, y: [2] }, commonData: { a: '1', b: '2' } };
    expect(arePlayerDataArchivesEqual(a, { playerProfile: { y: [2], x: 1 }, commonData: { b: '2', a: '1' } })).toBe(
      true,
    );
    expect(arePlayerDataArchivesEqual(a, { playerProfile: { x: 1, y: [2] }, commonData: { a: '1', c: '2' } })).toBe(
      false,
    );
    expect(stableStringify({ b: 1, a: { d: undefined, c: null } })).toBe('{"a":{"c":null},"b":1}');
  });
});

describe('a payload', () => {
  const serializedData = '{"playerProfile":null,"commonData":{}}';
  const valid: PlayerDataPayload = {
    accountKey: 'player',
    schemaVersion: 1,
    revision: 4,
    lastSyncedRevision: 3,
    updatedAtSec: 0,
    checksum: calculatePlayerDataChecksum(serializedData),
    serializedData,
  };

  it.each([
    ['without a confirmed checksum', {}, true],
    ['synced beyond its revision', { lastSyncedRevision: 5 }, false],
    ['of a broken revision', { revision: 4.5 }, false],
    ['of a revision that no record can hold', { revision: 2 ** 53 }, false],
    ['of another schema', { schemaVersion: '1' }, false],
    ['with an upper-case checksum', { checksum: valid.checksum.toUpperCase() }, false],
    ['with a blank account', { accountKey: ' ' }, false],
    ['with other data than its checksum', { serializedData: `${serializedData} ` }, false],
  ])('%s', (_, change, expected) => {
    expect(validatePlayerDataPayload({ ...valid, ...change } as PlayerDataPayload)).toBe(expected);
  });
});
