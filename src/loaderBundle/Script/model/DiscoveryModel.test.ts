/*
 * Checks that discoveries keep their order and that unlock sources, held in a separate list,
 * survive loading and restoring.
 */
import { expect, it } from 'vitest';
import { DiscoveryModel } from './DiscoveryModel';

it('reports a discovery once, in the order of discovery, and can be put back', () => {
  const model = new DiscoveryModel();
  model.hydrate(['water']);
  const ids = model.getSnapshot();
  const sources = model.getCulinaryUnlockSnapshot();
  // 'water' is already known, so no source is recorded for it either.
  expect(model.markDiscoveredByMentorship('water')).toBe(false);
  expect([model.markDiscovered('fire'), model.markDiscovered('fire')]).toEqual([true, false]);
  expect(model.markDiscoveredByDelayedAd('milk')).toBe(true);
  expect([model.getSnapshot(), model.getCulinaryUnlockSnapshot()]).toEqual([['water', 'fire', 'milk'], [['milk', 1]]]);
  // Both halves must be put back: hydrate replaces the ids alone and would leave the source of
  // 'milk' behind.
  model.hydrate(ids);
  model.hydrateCulinaryUnlockSources(sources);
  expect([model.getSnapshot(), model.getCulinaryUnlockSnapshot()]).toEqual([['water'], []]);
});

it('reads the older list of unlocked elements', () => {
  const model = new DiscoveryModel();
  // A bare string becomes a pair with source 1; a pair passes through unchanged.
  model.hydrateCulinaryUnlockSources(['milk', ['tea', 2]]);
  expect(model.getCulinaryUnlockSnapshot()).toEqual([
    ['milk', 1],
    ['tea', 2],
  ]);
});

it('keeps the unlock sources that only a later version knows', () => {
  // Neither entry is a bare string, so both are kept as they are, and new pairs go after them.
  const entries = [['milk', 3, 'by post'], { id: 'tea' }];
  const model = new DiscoveryModel();
  model.hydrateCulinaryUnlockSources(entries);
  model.markDiscoveredByMentorship('water');
  expect(model.getCulinaryUnlockSnapshot()).toEqual([...entries, ['water', 2]]);
});
