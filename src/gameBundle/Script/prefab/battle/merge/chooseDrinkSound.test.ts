import { ConfigManager } from '@loader/config/ConfigManager';
import { CulinaryEncounterConfigRepo } from '@loader/config/CulinaryEncounterConfigRepo';
import { recipeRow } from '@loader/service/testing/fixtureTables';
import { expect, test } from 'vitest';
import { chooseDrinkSound } from './chooseDrinkSound';

const configManager = new ConfigManager([
  ['dish_context_tags', [{ dish_id: 'iced_beer', cooking_tag: ' Iced ', cuisine_domain: 'beer' }]],
  ['culinary_element_context_tags', [{ element_id: 'syrup', cooking_tag: 'boil' }]],
]);
const config = { culinaryEncounterConfigRepo: new CulinaryEncounterConfigRepo(configManager) };

test.each([
  ['how a drink is made', 'iced_beer', ['malt', 'fire'], 'sfx_merge_ice_shake'],
  ['how an ingredient is made', 'syrup', ['sugar', 'ice'], 'sfx_merge_brew_boil'],
  ['what is in it, in parts of names too', 'punch', ['orange_juice', 'wine'], 'sfx_merge_ice_shake'],
  ['the style, when nothing else tells', 'cream', ['milk', 'sugar'], 'sfx_recipe_highlight'],
])('a merge sounds like %s', (_, resultId, inputs, sound) => {
  const recipe = recipeRow(resultId, ...inputs);
  expect(chooseDrinkSound(config, recipe, resultId, 'sfx_recipe_highlight')).toBe(sound);
});
