import { expect, it } from 'vitest';
import { readTornJson } from './readTornJson';

const whole = { ids: ['水', 'te\\"a'], coins: { soft: 120, cards: -1.5e3 }, on: [true, null, []], last: {} };

it.each([
  [JSON.stringify(whole), whole],
  [JSON.stringify(whole, null, 2), whole],
  ['{"ids":["水","te\\"a","mil', { ids: ['水', 'te"a'] }],
  ['{"coins":{"soft":120,"cards":35', { coins: { soft: 120 } }],
  ['{"a":[1,2],#b":[3],"c":4}', { a: [1, 2], c: 4 }],
  ['{"a":[1 2],"b":3}', { a: [1], b: 3 }],
  ['["a","b##,"c","d"]', ['a', 'b##,', 'd']],
  ['["a","b\u0001,"c","d"]', ['a', 'c', 'd']],
  ['[{"a":1},{"b":2,#,"c":3},{"d":4}]', [{ a: 1 }, { b: 2, c: 3 }, { d: 4 }]],
  ['{"a":{"b":{"c":1,####"e":{"f":2}},"g":3}', { a: { b: { c: 1 } }, g: 3 }],
  ['{"a":{"n":1,"m":2####":{"n":3,"m":4},"c":{"n":5}}', { a: { n: 1, m: 2 }, c: { n: 5 } }],
  ['####":{"b":1},"c":[2]}', { c: [2] }],
  ['#","b","c"]', ['b', 'c']],
  ['{"a":{"b":1}},"c":2}', { a: { b: 1 }, c: 2 }],
  ['{"a":1,"b"', { a: 1 }],
  ['[]]', []],
  ['null', null],
  ['"half', undefined],
  ['', undefined],
])('reads %s as far as it goes', (text, expected) => {
  expect(readTornJson(text)).toEqual(expected);
});

it('finds what stands behind a very long list that has lost its beginning', () => {
  const ids = Array.from({ length: 30_000 }, (_, index) => `"drink_${index}"`);
  expect(readTornJson(`{"a":1,####${ids}],"b":2}`)).toEqual({ a: 1, b: 2 });
});
