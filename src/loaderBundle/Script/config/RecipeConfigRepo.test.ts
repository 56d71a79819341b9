import { expect, it } from 'vitest';
import { ConfigManager } from './ConfigManager';
import type { RecipeRow } from './ConfigTypes';
import { RecipeConfigRepo } from './RecipeConfigRepo';

const recipe = (id: string, result: string, ...inputs: string[]) => {
  const [input_1 = '', input_2 = '', input_3 = '', input_4 = ''] = inputs;
  return { id, result, recipe_key: [...inputs].sort().join('+'), input_1, input_2, input_3, input_4 } as RecipeRow;
};
const rows = [
  recipe('hot_water', 'hot_water', 'water', 'fire'),
  recipe('old_tea', 'tea', 'hot_water', 'leaf'),
  recipe('milk_tea', 'milk_tea', 'milk', 'tea', 'water'),
  recipe('tea', 'tea', 'leaf', 'hot_water'),
  recipe('double', 'ice_tea', 'ice', 'ice', 'tea'),
];
const repo = new RecipeConfigRepo(new ConfigManager([['recipes', rows]]));
const ids = (recipes: RecipeRow[]) => recipes.map(({ id }) => id);

it.each([
  [[' water ', 'fire', ''], 'hot_water'],
  [['water'], undefined],
  [['water', 'water', 'fire'], undefined],
  [['tea', 'ice', 'ice'], 'double'],
  [['hot_water', 'leaf'], 'tea'],
])('finds the recipe of exactly %j', (inputs, id) => {
  expect(repo.getByInputs(inputs)?.id).toBe(id);
});

it('sorts keys by code unit, not by alphabet', () => {
  expect(RecipeConfigRepo.normalizeInputKey(['a', 'B', null, 'C'])).toBe('B+C+a');
});

it('lists recipes by input and result, none twice, in lists of their own', () => {
  expect(ids(repo.findByInput(' ice '))).toEqual(['double']);
  expect(ids(repo.findCandidatesByInputs(['milk', 'water', 'milk']))).toEqual(['milk_tea', 'hot_water']);
  repo.findByResult('tea').length = 0;
  expect(ids(repo.findByResult('tea'))).toEqual(['old_tea', 'tea']);
});
