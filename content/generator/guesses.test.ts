import { expect, it } from 'vitest';
import { buildWorld } from './buildWorld.ts';
import { earlyGuesses, type Pair } from './guesses.ts';

const drink = (id: string, inputs: string) => `${id} | ${id} | ${inputs} | 香。 | tea brew fresh daily`;

it('expects that what two fruits make with milk is tried with every fruit', () => {
  const { world } = buildWorld(
    new Map([
      ['elements/fruit', ['plum', 'pear', 'lime', 'fig'].map((id) => `${id} | ${id} | 60@1 | 甜。`).join('\n')],
      ['elements/dairy', 'milk | milk | 40@1 | 白。'],
      ['elements/sweetener', 'honey | honey | 60@1 | 甜。\nsugar | sugar | 60@1 | 甜。'],
      [
        'dishes/milk_tea',
        [
          drink('plum_milk', 'milk+plum'),
          drink('pear_milk', 'milk+pear'),
          drink('sweet_lime_milk', 'milk+lime+honey'),
          // A single example is no habit yet, so nobody expects sugar in a pear.
          drink('sweet_plum', 'plum+sugar'),
        ].join('\n'),
      ],
    ]),
  );
  const { makes, hinted, deadEnds } = earlyGuesses(world);
  const namesOf = (pairs: readonly Pair[]) =>
    pairs
      .map((pair) =>
        pair
          .map(({ id }) => id)
          .sort()
          .join('+'),
      )
      .sort();
  expect(namesOf(makes)).toEqual(['milk+pear', 'milk+plum']);
  expect(namesOf(hinted)).toEqual(['lime+milk']);
  expect(namesOf(deadEnds)).toEqual(['fig+milk']);
});
