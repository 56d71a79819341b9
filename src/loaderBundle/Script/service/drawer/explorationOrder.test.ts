/*
 * Checks the built-in order key by key, the sharing of places among elements for sale, the choice
 * of scores in recommend mode and the arithmetic of the bonuses.
 */
import { expect, test } from 'vitest';
import { type ExplorationKeys, resolveElementExplorationScore, sortForExploration } from './explorationOrder';
import { UNLISTED } from './MainSceneViewData';

/**
 * Entries made with the defaults tie on everything but the id, so a case only sets the key it is
 * about.
 */
const entry = (id: string, changes: Partial<ExplorationKeys> = {}): ExplorationKeys => ({
  id,
  explorationScore: 0,
  availabilityRank: 2,
  nonRecommendExplorationScore: 0,
  nonRecommendAvailabilityRank: 2,
  isDiscovered: false,
  isPurchasable: false,
  unlockableRecipeCount: 0,
  discountedPurchasePrice: 0,
  newSort: UNLISTED,
  defaultSort: 1,
  ...changes,
});
const forSale = (id: string, gain: number, price: number, defaultSort = 1) =>
  entry(id, { isPurchasable: true, unlockableRecipeCount: gain, discountedPurchasePrice: price, defaultSort });
const order = (entries: ExplorationKeys[], isRecommendMode = false) =>
  sortForExploration(entries, isRecommendMode).map(({ id }) => id);

// For sale, "b" gains 1 recipe for 5 coins, which beats 3 for 30; "c" gains none and comes last.
// In the availability case the lower rank wins although the default sort of 9 speaks against it.
test.each([
  ['score', [entry('a'), entry('b', { nonRecommendExplorationScore: 5 })], ['b', 'a']],
  ['availability', [entry('a'), entry('b', { nonRecommendAvailabilityRank: 1, defaultSort: 9 })], ['b', 'a']],
  ['new recipes per coin', [forSale('a', 3, 30), forSale('b', 1, 5), forSale('c', 0, 1)], ['b', 'a', 'c']],
  ['newest', [entry('a', { newSort: 3, defaultSort: 1 }), entry('b', { newSort: 0, defaultSort: 9 })], ['b', 'a']],
  ['designers’ order, then the id', [entry('c', { defaultSort: 2 }), entry('b'), entry('a')], ['a', 'b', 'c']],
])('orders by %s', (_, entries, expected) => {
  expect(order(entries)).toEqual(expected);
});

// All three tie on score and availability, and the default sort gives poor, plain, rich. The two
// for sale hold the first and last place and swap there. A pairwise comparison would run in a
// circle: rich before poor, poor before plain, plain before rich.
test('gives the same order whatever the order before, also between elements for sale and others', () => {
  const poor = forSale('poor', 1, 10, 1);
  const plain = entry('plain', { defaultSort: 2 });
  const rich = forSale('rich', 5, 10, 3);
  const expected = ['rich', 'plain', 'poor'];
  expect(order([poor, plain, rich])).toEqual(expected);
  expect(order([rich, poor, plain])).toEqual(expected);
  expect(order(sortForExploration([plain, rich, poor], false))).toEqual(expected);
});

test('recommend mode looks at the scores for the filled slots', () => {
  const entries = [entry('a', { nonRecommendExplorationScore: 9 }), entry('b', { explorationScore: 5 })];
  expect([order(entries), order(entries, true)]).toEqual([
    ['a', 'b'],
    ['b', 'a'],
  ]);
});

// All bonuses together are 80 + 20 + 12 = 112, and a quarter of that is 28. Exhaustion weakens the
// bonus only: 40 + 28 = 68. A fraction of the score is cut off: 40 + 112 = 152.
test.each([
  [0, true, 28],
  [40, true, 68],
  [40.9, false, 152],
])('a score of %f with every bonus, exhausted: %s', (score, isExhausted, expected) => {
  const element = { isTaskRelated: true, isNew: true, isUnused: true, isExhausted };
  expect(resolveElementExplorationScore(score, element)).toBe(expected);
});
