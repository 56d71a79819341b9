/*
 * Checks which elements keep their places when the order changes, with rows of places written as
 * short strings.
 */
import { expect, it } from 'vitest';
import { keepPlaces } from './keepPlaces';

/**
 * Each letter is the id of an element and "." is an empty place.
 */
const elements = (ids: string) => Array.from(ids, (id) => (id === '.' ? null : { id }));

// In the third case "a" and "d" stay, "x" and "y" fill the gap and "z" goes behind.
it.each([
  { what: 'keeps all', kept: 'abcd', order: 'dacb', places: 'abcd' },
  { what: 'orders what lies behind', kept: 'abc', order: 'fedcba', places: 'abcfed' },
  { what: 'gives free places to those who come', kept: 'abcd', order: 'xdyaz', places: 'axydz' },
  { what: 'leaves places empty, also at the end', kept: 'abcd', order: 'bx', places: 'xb..' },
  { what: 'fills empty places again', kept: '.b.a', order: 'abxy', places: 'xbya' },
  { what: 'keeps no place when all go', kept: 'abcd', order: 'xy', places: 'xy' },
])('$what', ({ kept, order, places }) => {
  const ordered = elements(order).flatMap((element) => element ?? []);
  const placed = keepPlaces(ordered, elements(kept));
  expect(placed.map((element) => element?.id ?? '.').join('')).toBe(places);
});
