/*
 * Checks how many results buying milk would open for different discoveries, and that equal
 * discoveries reuse the computed map.
 */
import { expect, test } from 'vitest';
import { RecipeGraph } from '../../config/RecipeGraph';
import { elementRow, recipeRow } from '../testing/fixtureTables';
import { PurchaseUnlockGain } from './PurchaseUnlockGain';

const elements = [
  elementRow('water', '水', 'ingredient'),
  elementRow('ice', '冰', 'ingredient'),
  elementRow('milk', '牛奶', 'ingredient', { purchase_price: 40 }),
  elementRow('gift', '赠品', 'ingredient', { purchasable: 1 }),
];
/**
 * The moon is no known element, so far_away can never be made and must not be counted.
 */
const recipes = [
  recipeRow('milk_water', 'milk', 'water'),
  recipeRow('iced_milk', 'milk_water', 'ice'),
  recipeRow('double_milk', 'milk', 'milk'),
  recipeRow('far_away', 'milk', 'moon'),
];
const gain = new PurchaseUnlockGain(new RecipeGraph(recipes), elements);

// With water and ice, milk gives milk_water and double_milk, and milk_water then gives iced_milk,
// which makes 3.
test.each([
  [['water', 'ice'], 3],
  [['water'], 2],
  [['water', 'ice', 'milk_water'], 1], // what never needed milk is not counted
  [['water', 'ice', 'milk'], undefined],
])('with %j milk opens %s new results', (discovered, expected) => {
  expect(gain.getGains(new Set(discovered)).get('milk')).toBe(expected);
  expect(gain.getGains(new Set(discovered)).has('gift')).toBe(false);
});

// Identity is compared, so an equal but recomputed map would fail.
test('is computed once for the same discoveries in any order', () => {
  expect(gain.getGains(new Set(['water', 'ice']))).toBe(gain.getGains(new Set(['ice', 'water'])));
});
