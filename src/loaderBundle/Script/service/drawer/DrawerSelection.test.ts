/*
 * Checks which elements the drawer shows, and in which order, as filter, category, search, sorting
 * mode and tutorial change. The tests share three entries and one sorting mode but each makes its
 * own selection, so no choice leaks from one test to the next. Results are compared as lists of
 * ids, which covers the order as well.
 */
import { expect, test } from 'vitest';
import { DrawerSelection, isSearchKeywordKnown } from './DrawerSelection';
import { type MainSceneElementEntry, MainSceneElementFilterMode as Mode, UNLISTED } from './MainSceneViewData';

/**
 * The cast allows a partial entry; a test states only the fields that matter to it.
 */
const entry = (id: string, name: string, changes: Partial<MainSceneElementEntry> = {}) =>
  ({
    id,
    name,
    isDiscovered: true,
    drawerCategory: 'ingredient',
    availabilityRank: 1,
    nonRecommendAvailabilityRank: 1,
    explorationScore: 0,
    nonRecommendExplorationScore: 0,
    newSort: UNLISTED,
    recentSort: UNLISTED,
    defaultSort: 1,
    ...changes,
  }) as MainSceneElementEntry;
/**
 * The array order differs from defaultSort on purpose of the checks: honey_black_tea has 1,
 * black_tea 2 and milk 3. Only black_tea has a recent place.
 */
const entries = [
  entry('black_tea', '红茶', { isRecommended: true, recentSort: 0, defaultSort: 2 }),
  entry('honey_black_tea', '蜂蜜红茶', { isFavorite: true, drawerCategory: 'dish' }),
  entry('milk', '牛奶', { isDiscovered: false, defaultSort: 3 }),
];
const modes = [
  {
    id: 'recent',
    filterRule: 'recent_element_ids contains element_id',
    sortRule: '',
    combineRule: '',
    visibleRule: '',
  },
];
const visible = (selection: DrawerSelection) => selection.getVisibleElements(entries, modes).map(({ id }) => id);

test('shows favourites, recommendations and one category', () => {
  const selection = new DrawerSelection();
  expect(visible(selection)).toEqual(['honey_black_tea', 'black_tea', 'milk']);
  selection.setFilterMode(Mode.Favorite);
  expect(visible(selection)).toEqual(['honey_black_tea']);
  selection.setFilterMode(Mode.Recommend);
  expect(visible(selection)).toEqual(['black_tea']);
  selection.categoryId = 'dish';
  // The only recommended element is an ingredient, so the category dish leaves nothing.
  expect(visible(selection)).toEqual([]);
});

test('a button that is already on leads back to all categories, then leaves the recommendations', () => {
  const selection = new DrawerSelection();
  expect(selection.setFilterMode(Mode.All)).toBe('none');
  expect(selection.setFilterMode(Mode.Recommend)).toBe('filter');
  selection.categoryId = 'dish';
  // The first tap only resets the category; the next one finds all categories shown and leaves the
  // recommendations.
  expect(selection.setFilterMode(Mode.Recommend)).toBe('category');
  expect(selection.setFilterMode(Mode.Recommend)).toBe('filter');
  expect(selection.isActive(Mode.All)).toBe(true);
});

test('a search finds discovered elements, the one with exactly that name first', () => {
  const selection = new DrawerSelection();
  selection.applySortingMode([], ' 红茶 ', modes);
  // Both names contain the keyword. By defaultSort honey_black_tea would lead, but black_tea bears
  // exactly that name.
  expect(visible(selection)).toEqual(['black_tea', 'honey_black_tea']);
  // The unknown id is dropped from the list, and mode and keyword then narrow together.
  selection.applySortingMode('recent|gone', '红茶', modes);
  expect([visible(selection), selection.sortingModeId]).toEqual([['black_tea'], 'recent']);
  selection.applySortingMode([], '牛奶', modes);
  expect(visible(selection)).toEqual([]);
  // 牛奶 is known though undiscovered, so the empty result above can be told from a word that no
  // element bears.
  expect([isSearchKeywordKnown(entries, '牛奶'), isSearchKeywordKnown(entries, '豆浆')]).toEqual([true, false]);
});

test('a saved sorting mode opens the drawer filtered, one that is gone does not', () => {
  const selection = new DrawerSelection();
  selection.restoreSortingMode('recent', modes);
  expect([selection.filter, visible(selection)]).toEqual(['filter', ['black_tea']]);
  selection.restoreSortingMode('gone', modes);
  // The unknown mode becomes empty, and without a keyword the filter falls back to All.
  expect(selection.isActive(Mode.All)).toBe(true);
});

test('the tutorial’s element is shown among the recommendations', () => {
  const selection = new DrawerSelection();
  selection.applySortingMode('recent', '', modes);
  expect(selection.setTutorialElement('milk')).toBe(true);
  selection.categoryId = 'dish';
  // milk is an ingredient and not recommended, yet the tutorial exempts it from both rules;
  // black_tea falls to the category.
  expect(visible(selection)).toEqual(['milk']);
  expect(selection.setTutorialElement('milk')).toBe(false);
  expect(selection.setTutorialElement('')).toBe(true);
  // Clearing the element keeps the Recommend filter and the category dish, and no entry meets
  // both.
  expect(visible(selection)).toEqual([]);
});
