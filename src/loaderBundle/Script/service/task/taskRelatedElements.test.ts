/*
 * Checks, for each task type, which discovered ingredients an open task points to. The expected
 * lists also fix the order, which follows the recipe table.
 */
import { expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { findTaskRelatedElementIds } from './taskRelatedElements';

// The spaces around "iced_tea" show that target ids are trimmed.
test.each([
  ['discover_element', { target_id: 'iced_tea' }, ['black_tea', 'ice']],
  ['discover_element', { target_id: 'milk_tea' }, []], // made already
  ['discover_specific_elements', { target_ids: 'milk_tea| iced_tea ' }, ['black_tea', 'ice']],
  ['discover_category_count', { target_category: 'dish' }, ['black_tea', 'ice']],
  ['discover_element_count', {}, ['water', 'fire', 'black_tea', 'ice']],
  ['cook_known_dish_count', {}, ['black_tea', 'milk', 'ice']],
  ['success_recipe_count', {}, []],
])('a task of type %s with %j leads to %j', async (type, columns, expected) => {
  // Milk tea is made and iced tea is not, so milk appears only for the type that repeats known
  // dishes.
  const discovered = ['water', 'fire', 'black_tea', 'milk', 'ice', 'milk_tea'];
  const tasks = [
    { id: 'closed', type: 'discover_element', target_id: 'black_tea' },
    { id: 'open', type, target_id: '', target_ids: '', target_category: '', ...columns },
  ];
  const { config } = await FixtureWorld.create({ tables: { tasks } });
  expect(findTaskRelatedElementIds(config, new Set(['open']), new Set(discovered))).toEqual(expected);
});
