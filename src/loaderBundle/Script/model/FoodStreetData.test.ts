/*
 * Checks how stored street data is repaired on loading, and the cycle of a banquet from submission
 * to claim. The create methods return new data or null, and the street changes only when that data
 * is loaded.
 */
import { expect, it } from 'vitest';
import { createBanquetState, FoodStreetData } from './FoodStreetData';

function load(record: unknown): FoodStreetData {
  const street = new FoodStreetData();
  street.load(record);
  return street;
}

it('loads every block with its type, whatever was stored', () => {
  const junk = { toString: 1, valueOf: 1 };
  // Unusable levels become 0, '7.5' is cut to 7, and a shop stored as 5 still gets a full block.
  // The unknown 'host' is kept.
  const record = load({
    shops: { cafe: { level: junk, projects: { plating: -2 } }, tea: 5 },
    menus: { cafe: { signature: ['latte', junk], support: 'mocha' } },
    idle: { amount: '7.5', time: junk },
    banquet: { day: junk, dishes: junk, claimed: 'yes', host: 'kept' },
  }).getData();
  expect(record).toEqual({
    shops: { cafe: { level: 0, projects: { plating: 0 } }, tea: { level: 0, projects: {} } },
    menus: { cafe: { signature: ['latte'], support: [] } },
    idle: { time: 0, amount: 7, elapsed: 0, remainder: 0, cap: 0 },
    banquet: { ...createBanquetState(), host: 'kept' },
    banquetBook: { bestRecords: {} },
  });
});

it('takes one party a day, and none before the last is claimed', () => {
  const street = load({});
  const submit = (day: string) => street.createBanquetSubmissionData(day, ['a', 'b'], 'tea', 83, '乙', 101);
  expect([submit(' '), street.createBanquetClaimData('', 10_000)]).toEqual([null, null]);

  street.load(submit('100'));
  expect(street.getData().banquet).toMatchObject({ day: '100', dishes: ['a', 'b'], claimed: false, totalScore: 83 });
  // The party of day 100 is unclaimed, which blocks a new one, and a claim must name the day of
  // the party.
  expect([submit('200'), street.createBanquetClaimData('200', 10_000)]).toEqual([null, null]);

  const claim = street.createBanquetClaimData('100', 15_000)!;
  // 15,000 stands for one and a half times: 101 gives 151.5, rounded down to 151.
  expect([claim.rewardAmount, street.getData().banquet.claimed]).toEqual([151, false]);
  street.load(claim.data);
  // Once claimed, day 100 allows neither a second party nor a second reward.
  expect([submit('100'), street.createBanquetClaimData('100', 10_000)]).toEqual([null, null]);
  expect(submit('200')?.banquet.claimed).toBe(false);
});
