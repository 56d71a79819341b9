/*
 * Loads stored claims of several shapes and checks that ids come out as unique, non-empty strings,
 * that anything but a list becomes an empty one, and that unknown fields survive.
 */
import { expect, it } from 'vitest';
import { CollectionData } from './CollectionData';

const groups = (claimed_collection_group_ids: unknown) => {
  const data = new CollectionData();
  data.load({ claimed_collection_group_ids, later_field: 1 });
  return data.getData();
};

it.each([
  [
    ['a', 'b', 'a'],
    ['a', 'b'],
  ],
  [['a', '', 3, null, {}], ['a']],
  ['a', []],
  [undefined, []],
])('reads the claimed volumes %j as %j', (stored, ids) => {
  expect(groups(stored)).toEqual({
    claimed_collection_group_ids: ids,
    claimed_collection_category_ids: [],
    later_field: 1,
  });
});
