/*
 * Checks the view data builder against a small fixture world whose tabs, sorting modes and milk
 * row are set here. One builder is made before the tests and shared by them, so its remembered
 * result passes from test to test, and each test states the full player state it needs. The cases
 * go from an empty player through caching and single entries to the choice of sorting modes.
 */
import { beforeAll, expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { ElementLockState } from './ElementLockState';
import { MainSceneViewDataBuilder } from './MainSceneViewDataBuilder';
import type { ViewDataState } from './viewDataKey';

let builder: MainSceneViewDataBuilder;

beforeAll(async () => {
  const { config } = await FixtureWorld.create({
    tables: {
      ui_category_tabs: [
        { category_id: 'ingredient', category_name: '原料', default_chip_id: 'ingredient_all', color_token: 'green' },
        { category_id: 'dish', category_name: '饮品', default_chip_id: 'dish_all', color_token: 'red' },
      ],
      sorting_modes: [
        { sort_id: 'recent', sort_name: '最近', visible_rule: 'always' },
        { sort_id: 'new', sort_name: '新获得', visible_rule: 'has_new_unlock' },
      ],
      element_ui_meta: [
        { element_id: 'milk', display_name: '鲜牛奶', default_sort: 1, recommend_weight: 30, tags: 'cow| white' },
      ],
    },
  });
  builder = new MainSceneViewDataBuilder(config);
});

/**
 * Builds the whole view for the state and picks one entry, so the field checks below also pass
 * through scoring and sorting.
 */
const entryOf = (id: string, state: ViewDataState) => builder.build(state).allElements.find((entry) => entry.id === id);

// An empty state stands for a player without any discoveries. The three tabs are the built-in one
// that shows everything, followed by the two rows of the table.
test('every element has an entry, whatever the player has', () => {
  const { allElements, slotCount, categories } = builder.build({});
  expect(allElements).toHaveLength(11);
  expect(allElements.every((entry) => entry.lockState === ElementLockState.Locked)).toBe(true);
  expect(slotCount).toBe(4);
  expect(categories.map((tab) => tab.title)).toEqual(['全部', '原料', '饮品']);
});

// The spread makes a new object with equal content, so the first check shows that content is
// compared and not identity. Emptying the slots alone must give a new object, because the scores
// depend on the selection.
test('answers the same object until something it depends on changes', () => {
  const state = { discoveredIds: ['water'], selectedInputIds: ['water'] };
  const first = builder.build(state);
  expect(builder.build({ ...state })).toBe(first);
  expect(builder.build({ ...state, selectedInputIds: [] })).not.toBe(first);
});

// The quotes show the rounding: 30.5 becomes 30 coins, and without a quoted percentage the
// discount is worked out from 40 and 30 as 25. A cost of 0.4 is raised to 1 coin and 150 percent
// is cut to 99. Once milk is discovered its quote no longer counts.
test.each([
  [
    'milk',
    {},
    {
      name: '鲜牛奶',
      isPurchasable: true,
      purchasePrice: 40,
      discountedPurchasePrice: 40,
      discountPercentTotal: 0,
      isLocked: true,
      availabilityRank: 2,
      tags: ['cow', 'white'],
    },
  ],
  ['milk', { discoveredIds: ['black_tea'] }, { unlockableRecipeCount: 1 }],
  ['milk', { discoveredIds: ['black_tea', 'milk'] }, { unlockableRecipeCount: 0, canUseInMerge: true }],
  [
    'milk',
    { purchaseQuotesById: { milk: { costAmount: 30.5, discountPercent: 0 } } },
    { discountedPurchasePrice: 30, discountPercentTotal: 25 },
  ],
  [
    'milk',
    { purchaseQuotesById: { milk: { costAmount: 0.4, discountPercent: 150 } } },
    { discountedPurchasePrice: 1, discountPercentTotal: 99 },
  ],
  [
    'milk',
    { discoveredIds: ['milk'], purchaseQuotesById: { milk: { costAmount: 5, discountPercent: 50 } } },
    { discountedPurchasePrice: 40, discountPercentTotal: 0 },
  ],
  [
    'milk_tea',
    { revealedLockedElementIds: ['milk_tea'], favoriteElementIds: ['milk_tea'] },
    {
      lockState: ElementLockState.Revealed,
      isLocked: false,
      isFavorite: false,
      visualBadge: '',
      qualityLevel: 3,
      drawerCategoryTitle: '饮品',
    },
  ],
  [
    'milk_tea',
    { discoveredIds: ['milk_tea'], newElementIds: ['ice', 'milk_tea'], favoriteElementIds: ['milk_tea'] },
    { isNew: true, isFavorite: true, visualBadge: 'red_dot_new', newSort: 1, favoriteSort: 0, newBadgeKeepCount: 8 },
  ],
])('%s for a player with %j', (id, state, expected) => {
  expect(entryOf(id, state)).toMatchObject(expected);
});

// The chosen string names an unknown mode and a hidden one. The unknown one is dropped, the hidden
// one stays because it is chosen, and the result follows the order of the table, not that of the
// string.
test('offers the sorting modes that make sense, and keeps a chosen one', () => {
  const modesFor = (state: ViewDataState) => builder.build(state).sortingModes.map((mode) => mode.id);
  expect(modesFor({})).toEqual(['recent']);
  expect(modesFor({ newElementIds: ['ice'] })).toEqual(['recent', 'new']);
  expect(builder.build({ sortingModeId: 'new|gone|recent' }).activeSortingModeId).toBe('recent|new');
});
