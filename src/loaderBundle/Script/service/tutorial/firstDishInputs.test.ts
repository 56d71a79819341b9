import { expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { canAddFirstDishInput } from './firstDishInputs';

test.each([
  ['milk', ['black_tea'], true],
  ['milk', ['', 'black_tea', ''], true],
  ['fire', [], false],
  ['milk', ['milk'], false],
  ['water', ['black_tea', 'milk'], false],
])('while milk tea is asked for, %s may join %j: %s', async (elementId, selectedIds, expected) => {
  const tasks = [
    { id: 'tutorial_01', task_scope: 'tutorial' as const, tutorial_phase: 'first_cook', target_id: 'hot_water' },
    { id: 'tutorial_04', task_scope: 'tutorial' as const, tutorial_phase: 'first_dish', target_id: 'milk_tea' },
  ];
  const { config } = await FixtureWorld.create({ tables: { tasks } });
  expect(canAddFirstDishInput(config, elementId, selectedIds)).toBe(expected);
  const { config: untold } = await FixtureWorld.create();
  expect(canAddFirstDishInput(untold, elementId, selectedIds)).toBe(true);
});
