import { expect, it } from 'vitest';
import { keepPlaces } from './keepPlaces';

const elements = (ids: string) => Array.from(ids, (id) => (id === '.' ? null : { id }));

it.each([
  { what: 'holds nobody', before: 'abc', held: '', order: 'cab', places: 'cab' },
  { what: 'holds all', before: 'abcd', held: 'abcd', order: 'dacb', places: 'abcd' },
  { what: 'holds only who is seen', before: 'abcdef', held: 'cd', order: 'fedcba', places: 'fecdba' },
  { what: 'gives free places to those who come', before: 'abcd', held: 'abcd', order: 'xdyaz', places: 'axydz' },
  { what: 'leaves places empty, also at the end', before: 'abcd', held: 'abcd', order: 'bx', places: 'xb..' },
  { what: 'fills empty places again', before: '.b.a', held: 'ab', order: 'abxy', places: 'xbya' },
])('$what', ({ before, held, order, places }) => {
  const ordered = elements(order).flatMap((element) => element ?? []);
  const kept = keepPlaces(ordered, elements(before), new Set(held));
  expect(kept.map((element) => element?.id ?? '.').join('')).toBe(places);
});
