import { startHeadless } from '@engine/testing';
import { expect, it } from 'vitest';
import { AppRuntime } from '../../app/AppRuntime';
import { FixtureWorld } from '../testing/FixtureWorld';
import { dishTags } from '../testing/fixtureTables';
import { classifyIngredientMood } from './ingredientMood';

it.each([
  [' ICE ', 'ice'],
  ['rice', 'normal'],
  ['hot_water', 'hot'],
  ['firefly_tea', 'normal'],
  ['ginger_ale', 'hot'],
  ['iced_ginger_tea', 'ice'],
  ['pink_gin', 'spirit'],
  ['', 'normal'],
])('takes "%s" as %s by its id, even without tables', (id, mood) => {
  expect(classifyIngredientMood(id)).toBe(mood);
});

it('asks the tags when the id tells nothing, those of a drink before those of an element', async () => {
  const game = startHeadless();
  await FixtureWorld.create({
    tables: {
      dish_context_tags: [
        dishTags('frappe', { cooking_tag: 'Iced', cuisine_domain: 'spirits' }),
        dishTags('martini', { cuisine_domain: 'spirits' }),
        dishTags('toddy', { primary_ingredient_tag: 'spirit' }),
        dishTags('mint_tea', { cooking_tag: 'boil' }),
        dishTags('latte', {}),
      ],
      culinary_element_context_tags: ['latte', 'kettle'].map((id) => ({
        element_id: id,
        enabled: 1,
        cooking_tag: 'boil',
      })),
    },
  });
  const moods = ['frappe', 'martini', 'toddy', 'mint_tea', 'latte', 'kettle'].map(classifyIngredientMood);
  AppRuntime.clear();
  game.dispose();
  expect(moods).toEqual(['ice', 'spirit', 'spirit', 'ice', 'normal', 'hot']);
});
