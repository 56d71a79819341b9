/*
 * Checks the element detail query against fixture tables: which recipes are shown and counted, how
 * elements for sale differ, and what the settings change. Each test builds its own service,
 * because the settings go in with the tables.
 */
import { expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { ElementDetailQueryService } from './ElementDetailQueryService';

/**
 * Turns each setting into a row of the one config section that the service reads.
 */
async function queryWith(settings: Record<string, string> = {}) {
  const game_config = Object.entries(settings).map(([key, value]) => ({ section: 'element_detail', key, value }));
  return new ElementDetailQueryService((await FixtureWorld.create({ tables: { game_config } })).config);
}

test('shows the discovered recipes around an element and counts the others', async () => {
  // The padded id must still be found, and one recipe is given by id, the other by key; both count
  // as discovered, which makes 2 of 3.
  const detail = (await queryWith()).build(' black_tea ', ['recipe_black_tea', 'black_tea+milk']);
  expect(detail).toMatchObject({
    elementId: 'black_tea',
    name: '红茶',
    totalRecipeCount: 3,
    undiscoveredRecipeCount: 1,
    relatedCountText: '解锁相关 2/3',
    sourceHintText: '该元素是基础材料',
    sourceRecipes: [{ id: 'recipe_black_tea', kind: 'source', inputNames: ['红茶叶', '热水'], resultName: '红茶' }],
    usageRecipes: [{ id: 'recipe_milk_tea', kind: 'usage' }],
  });
});

test('an element for sale comes from the shop, not from a recipe', async () => {
  const query = await queryWith();
  expect(query.build('milk')).toMatchObject({
    isPurchasable: true,
    sourceHintText: '采购获得：金币 x40',
    sourceRecipes: [],
  });
  expect(query.buildSourceRecipeHint('milk')).toBeUndefined();
  expect(query.buildSourceRecipeHint('milk_tea')?.inputElementIds).toEqual(['black_tea', 'milk']);
});

test('follows its settings', async () => {
  // Hiding the source recipes empties their list but leaves the total at 3, since the counts
  // ignore that switch.
  const quiet = await queryWith({ show_source_recipes: 'false', related_count_rule: 'total_related_count种' });
  const discovered = ['recipe_black_tea'];
  expect(quiet.build('black_tea', discovered)).toMatchObject({ sourceRecipes: [], relatedCountText: '解锁相关 3种' });
  // A trigger other than the long press switches off both queries.
  const off = await queryWith({ open_trigger: 'double_tap' });
  expect([off.build('black_tea'), off.buildSourceRecipeHint('black_tea')]).toEqual([undefined, undefined]);
});
