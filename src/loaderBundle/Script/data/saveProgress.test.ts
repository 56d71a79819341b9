import { describe, expect, it } from 'vitest';
import { summarizeSaveProgress, wouldRegressSave } from './saveProgress';
import { savePayload } from './testing/savePayload';

const street = { shops: { cafe: { level: 3, projects: { plating: 2 } }, ' ': {}, closed: 5 } };

describe('the progress of a save', () => {
  it('counts what a player never loses', () => {
    const payload = savePayload({
      discovery: ['water', ' ', 7, null],
      progress: { discoveredRecipeIds: ['r1'] },
      collection: { claimed_collection_group_ids: ['g'], claimed_collection_category_ids: ['c'] },
      tutorial: { claimedRewardRefs: ['reward_first_cook'] },
      rewardClaims: { rewardClaimStates: [0, '1', 1] },
      foodStreet: { ...street, banquetBook: { bestRecords: { tea: { score: 1 }, beer: null } } },
    });
    expect(summarizeSaveProgress(payload)).toEqual({
      discoveries: 2,
      recipes: 1,
      collectionClaims: 2,
      permanentClaims: 3,
      foodStreetShops: 1,
      foodStreetLevels: 6, // 3 levels, 2 project steps, 1 party
    });
  });

  it.each([
    ['one discovery fewer', { discovery: ['a'] }, { discovery: ['a', 'b'] }, true],
    ['more of everything', { discovery: ['a', 'b'], foodStreet: street }, { discovery: ['b'] }, false],
    ['as many, but other discoveries', { discovery: ['a'] }, { discovery: ['b'] }, true],
    ['a lower shop', { foodStreet: { shops: { cafe: { level: 2 } } } }, { foodStreet: street }, true],
  ])('is less with %s', (_, candidate, reference, expected) => {
    expect(wouldRegressSave(savePayload(candidate), savePayload(reference))).toBe(expected);
  });

  it('always counts as less in another account or in a broken save', () => {
    expect(wouldRegressSave(savePayload({}, { accountKey: 'other' }), savePayload({}))).toBe(true);
    expect(wouldRegressSave(savePayload({}, { checksum: '0' }), savePayload({}))).toBe(true);
  });
});
