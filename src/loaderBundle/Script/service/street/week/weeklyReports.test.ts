/*
 * Checks that other features really report to the flavour week, with the real tables and actual
 * merges rather than direct calls. Each test acts through the merge, the schools or the share
 * bonus, and then reads the stored counts.
 */
import { beforeEach, expect, it } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { loadCounterState } from '../../counter/counterState';
import { evaluateDishAgainstOrder } from '../../counter/orderMatching';
import { FLAVOR_BUFF_SCHOOLS } from '../../counter/schoolSpecs';
import { setActiveFlavorBuff } from '../../counter/schools';
import { claimDailyShareBonus } from '../../counter/signatures';
import { allRecipes, inputsOf } from '../../shared/barTables';
import type { FixtureWorld } from '../../testing/FixtureWorld';
import { mergeIn } from '../../testing/mergeIn';
import { startStreet } from '../testing/startStreet';
import { loadWeekState } from './weeklyProgress';

let world: FixtureWorld;

beforeEach(async () => {
  const tables = realTables();
  // Every element is discovered, so the inputs of any recipe are at hand.
  world = await startStreet({ tables, discovered: tables.elements!.map(({ id }) => id!) });
});

/**
 * Merges the inputs of the first recipe whose result is wanted.
 */
function craft(isWanted: (resultId: string) => boolean) {
  const recipe = allRecipes().find(({ result }) => isWanted(result));
  return mergeIn(world, inputsOf(recipe));
}

it('hears of crafts of the theme and of completed orders from the merge', async () => {
  await craft((id) => id === 'hot_water');
  // Read after the first merge, so that only the tea accounts for the difference.
  const before = loadWeekState().taskProgress;
  await craft((id) => id === 'black_tea');
  expect(loadWeekState().taskProgress.theme_crafts).toBe(before.theme_crafts + 1);

  const orders = loadWeekState().taskProgress.counter_orders;
  await craft((id) => evaluateDishAgainstOrder(id, loadCounterState().activeOrder!));
  // Asks for the active order anew, since the merge before completed the earlier one. This craft
  // must add nothing.
  await craft((id) => !evaluateDishAgainstOrder(id, loadCounterState().activeOrder!));
  expect(loadWeekState().taskProgress.counter_orders).toBe(orders + 1);
});

it.each([
  ['a school', () => setActiveFlavorBuff(FLAVOR_BUFF_SCHOOLS[0]!.id), 1],
  ['a share', claimDailyShareBonus, 1],
  ['a school that there is not', () => setActiveFlavorBuff('none'), 0],
])('counts %s', (_, act, count) => {
  // Each case begins with a new street, so the count starts from 0.
  act();
  expect(loadWeekState().taskProgress.style_or_share).toBe(count);
});
