import { expect, it } from 'vitest';
import { buildWorld } from './buildWorld.ts';
import { earlyGuesses, type Pair } from './guesses.ts';

const TAGS = 'tea brew fresh daily';
const FRUITS = ['plum', 'pear', 'lime', 'kiwi', 'fig', 'date'];

it('expects what goes into many drinks in every drink that takes many things', () => {
  const drink = (id: string, inputs: string) => `${id} | ${id} | ${inputs} | 香。 | ${TAGS}`;
  const { world } = buildWorld(
    new Map([
      ['elements/fruit', [...FRUITS, 'honey', 'salt'].map((fruit) => `${fruit} | ${fruit} | 60@1 | 甜。`).join('\n')],
      ['elements/dairy', 'milk | milk | 40@1 | 白。\ncream | cream | 60@1 | 滑。\noat | oat | 60@1 | 燕。'],
      [
        'dishes/milk_tea',
        [
          ...FRUITS.flatMap((fruit) => [
            drink(`${fruit}_milk`, `milk+${fruit}`),
            drink(`${fruit}_cream`, `cream+${fruit}`),
          ]),
          // Honey is seen in six drinks: with milk it makes one, with cream it lies in a larger one, with oat in none.
          ...FRUITS.slice(0, 4).map((fruit) => drink(`honey_${fruit}`, `honey+${fruit}_milk`)),
          drink('honey_milk', 'honey+milk'),
          drink('honey_salt_cream', 'honey+salt+cream'),
          ...FRUITS.map((fruit) => drink(`${fruit}_oat`, `oat+${fruit}`)),
        ].join('\n'),
      ],
    ]),
  );
  const { makes, hinted, deadEnds } = earlyGuesses(world);
  const withHoney = (pairs: readonly Pair[]) =>
    pairs.filter((pair) => pair.some(({ id }) => id === 'honey')).map((pair) => pair[0].id);
  expect([withHoney(makes), withHoney(hinted), withHoney(deadEnds)]).toEqual([['milk'], ['cream'], ['oat']]);
  expect(deadEnds.flat().map(({ id }) => id)).not.toContain('salt');
});
