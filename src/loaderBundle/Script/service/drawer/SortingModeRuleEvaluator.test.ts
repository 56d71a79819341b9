/*
 * Checks how the evaluator normalises mode ids, filters, sorts and decides visibility. All tests
 * share one small table of modes and four entries, so a changed row or entry shifts the
 * expectations of several cases at once.
 */
import { expect, test } from 'vitest';
import type { MainSceneElementEntry } from './MainSceneViewData';
import { UNLISTED } from './MainSceneViewData';
import { SortingModeRuleEvaluator as Evaluator } from './SortingModeRuleEvaluator';

const mode = (id: string, filterRule: string, sortRule = '', combineRule = 'AND', visibleRule = 'always') => ({
  id,
  filterRule,
  sortRule,
  combineRule,
  visibleRule,
});
const records = [
  mode('recent', 'recent_element_ids contains element_id', 'exploration_score desc, default_sort asc'),
  mode('common', 'element_use_counts[element_id]>0'),
  mode('new', 'new_element_ids contains element_id', 'new_queue_order asc', 'AND', 'has_new_unlock'),
  mode('unused', 'element_use_counts[element_id] = 0 and unlocked_element_ids contains element_id'),
  mode('or_new', 'new_element_ids contains element_id', '', 'or'),
  mode('odd', 'moon_phase contains element_id and element_use_counts[element_id] ~ 3'),
];
/**
 * The cast hides fields that are left out, such as `explorationScore`. A case for recommend mode
 * has to set that one first.
 */
const entry = (id: string, changes: Partial<MainSceneElementEntry>) =>
  ({
    id,
    isDiscovered: true,
    useCount: 0,
    recentSort: UNLISTED,
    newSort: UNLISTED,
    ...changes,
  }) as MainSceneElementEntry;
/**
 * "fresh" and "both" tie at 7 on purpose: under the rule of "recent" only `default_sort` puts
 * "fresh" first.
 */
const entries = [
  entry('used', { useCount: 2, recentSort: 0, nonRecommendExplorationScore: 1, defaultSort: 1 }),
  entry('fresh', { newSort: 1, nonRecommendExplorationScore: 7, defaultSort: 2 }),
  entry('both', { useCount: 1, recentSort: 1, newSort: 0, nonRecommendExplorationScore: 7, defaultSort: 3 }),
  entry('locked', { isDiscovered: false, nonRecommendExplorationScore: 0, defaultSort: 4 }),
];
const idsOf = (list: MainSceneElementEntry[]) => list.map(({ id }) => id);

test('known modes keep the order of the table, unknown ones vanish', () => {
  expect(Evaluator.normalizeModeId('new| recent |gone|new', records)).toBe('recent|new');
  expect(Evaluator.normalizeModeId(['new', 'recent|common'], records)).toBe('recent|common|new');
});

// Without a known mode nothing is filtered. "unused" drops "locked", which has no uses but is not
// discovered. "or_new" adds "fresh" to what "recent" accepts, and "odd" consists of two clauses
// that are not understood, so it keeps everything.
test.each([
  ['', ['used', 'fresh', 'both', 'locked']],
  ['gone', ['used', 'fresh', 'both', 'locked']],
  ['recent', ['used', 'both']],
  ['common', ['used', 'both']],
  ['new|recent', ['both']],
  ['unused', ['fresh']],
  ['recent|or_new', ['used', 'fresh', 'both']],
  ['odd', ['used', 'fresh', 'both', 'locked']],
])('the modes "%s" keep %j', (modeIds, expected) => {
  expect(idsOf(Evaluator.filterElements(entries, modeIds, records))).toEqual(expected);
});

// Under "new" the entries "used" and "locked" are both unlisted and stay in the order they came
// in.
test.each([
  ['new|recent', ['fresh', 'both', 'used', 'locked']], // the rule of "recent", the first in the table
  ['new', ['both', 'fresh', 'used', 'locked']],
])('the modes "%s" order %j', (modeIds, expected) => {
  expect(idsOf(Evaluator.sortElements(entries, modeIds, records, false))).toEqual(expected);
});

test('a mode for new elements is only offered when there are any', () => {
  const offered = (hasNewUnlock: boolean) =>
    records.filter((record) => Evaluator.isModeVisible(record, hasNewUnlock)).length;
  // Of the six modes only "new" asks for `has_new_unlock`.
  expect([offered(true), offered(false)]).toEqual([6, 5]);
});
