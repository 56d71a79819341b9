import { expect, it } from 'vitest';
import { readTornJson } from './readTornJson';

const whole = { ids: ['水', 'te\\"a'], coins: { soft: 120, cards: -1.5e3 }, on: [true, null, []], last: {} };

it.each([
  [JSON.stringify(whole), whole],
  [JSON.stringify(whole, null, 2), whole],
  ['{"ids":["水","te\\"a","mil', { ids: ['水', 'te"a'] }],
  ['{"coins":{"soft":120,"cards":3', { coins: { soft: 120 } }],
  ['{"a":[1,2],#b":[3],"c":4}', { a: [1, 2] }],
  ['{"a":[1 2],"b":3}', { a: [1] }],
  ['{"a":{"b":1}},"c":2}', { a: { b: 1 } }],
  ['{"a":1,"b"', { a: 1 }],
  ['[]]', []],
  ['null', null],
  ['"half', undefined],
  ['', undefined],
])('reads %s as far as it goes', (text, expected) => {
  expect(readTornJson(text)).toEqual(expected);
});
