/*
 * Pins down the view cache key and its digests: their exact text, which differences must show and
 * which must not. The literal digests guard the constants and the mixing steps, while the
 * comparisons check order, cut-off fractions and the effect of single state fields.
 */
import { expect, test } from 'vitest';
import {
  buildViewCacheKey,
  hashNumberMapUnordered,
  hashPurchaseQuotesUnordered,
  hashStringListOrdered,
  hashStringSetUnordered,
} from './viewDataKey';

test('digests are two 32-bit hashes with the length', () => {
  expect(hashStringListOrdered(['abc'])).toBe('1:1932782204:1185792714');
  // The second and last numbers agree because with a single member the sum and the xor of the
  // first hashes are both that member's first hash.
  expect(hashStringSetUnordered(new Set(['abc']))).toBe('1:440920331:2710509795:440920331');
  expect([hashStringListOrdered([]), hashStringListOrdered(undefined), hashNumberMapUnordered({})]).toEqual([
    '0',
    '0',
    '0',
  ]);
});

test('the order counts for lists only, fractions count nowhere', () => {
  expect(hashStringListOrdered(['a', 'b'])).not.toBe(hashStringListOrdered(['b', 'a']));
  expect(hashStringSetUnordered(new Set(['a', 'b']))).toBe(hashStringSetUnordered(new Set(['b', 'a'])));
  // 1.9 is cut to 1, and the swapped keys show that insertion order has no effect.
  expect(hashNumberMapUnordered({ a: 1.9, b: 2 })).toBe(hashNumberMapUnordered({ b: 2, a: 1 }));
  const quote = (costAmount: number, discountPercent = 5) => ({ milk: { costAmount, discountPercent } });
  expect(hashPurchaseQuotesUnordered(quote(10.5))).toBe(hashPurchaseQuotesUnordered(quote(10)));
  expect(hashPurchaseQuotesUnordered(quote(10, 6))).not.toBe(hashPurchaseQuotesUnordered(quote(10)));
});

test('every field that the view data depends on changes the key', () => {
  // Reusing 'a' gives several fields the same digest, so the keys differ only if the position of a
  // digest counts too.
  const states = [
    {},
    { discoveredIds: ['a'] },
    { discoveredRecipeIds: ['a'] },
    { recentElementIds: ['a'] },
    { elementUseCounts: { a: 1 } },
    { favoriteElementIds: ['a'] },
    { newElementIds: ['a'] },
    { revealedLockedElementIds: ['a'] },
    { exhaustedElementIds: ['a'] },
    { taskRelatedElementIds: ['a'] },
    { trackingTaskId: 'a' },
    { trackingTaskComplete: true },
    { trackingTaskClaimed: true },
    { visibleTaskIds: ['a'] },
    { selectedInputIds: ['a'] },
    { selectedInputIds: ['a', ''] },
    { sortingModeId: 'a' },
    { purchaseQuotesById: { a: { costAmount: 1, discountPercent: 1 } } },
  ];
  // A Set merges equal keys, so two states that share a key make its size fall short.
  expect(new Set(states.map(buildViewCacheKey)).size).toBe(states.length);
});
