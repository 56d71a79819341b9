/*
 * Checks how the daily party is scored and which four drinks the automatic pick chooses. The score
 * tests share a street with fixed drinks and add bonuses one after another, so their expectations
 * depend on the order of the steps. The pick tests each bring drinks of their own, with tags made
 * so that one rule decides the outcome. The last test runs thirty days on the game's real tables
 * to guard the balance.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import { setActiveFlavorBuff } from '../../counter/schools';
import { setActiveAdvisor } from '../../journal/setActiveAdvisor';
import { elementRow } from '../../testing/fixtureTables';
import { buildStreet } from '../testing/buildStreet';
import { EARNING_STREET, GOOD_TABLE, makeFortuneDrink, partyTables } from '../testing/partyTables';
import { passMinutes, startStreet } from '../testing/startStreet';
import { ALL_DRINKS, FLAT_WHITE, LATTE, MOCHA, RED_WINE } from '../testing/streetTables';
import { FoodStreetBanquet } from './FoodStreetBanquet';

const today = () => SystemTimeManager.getTodayKey();
const passDays = (days: number) => passMinutes(days * 24 * 60);

describe('the score', () => {
  const preview = (dishIds: string[]) => FoodStreetBanquet.calculatePreview(today(), dishIds);

  beforeEach(async () => {
    await startStreet({ tables: partyTables(), discovered: ALL_DRINKS.filter((id) => id !== FLAT_WHITE) });
  });

  it('adds up the dimensions and the bonuses, to 100 at most, and pays by the grade', () => {
    buildStreet(EARNING_STREET);
    // The items add up to the 83 of the next line: 40 + 10 + 20 + 13.
    expect(preview(GOOD_TABLE)?.scoreItems.map(({ score }) => score)).toEqual([40, 10, 20, 13]);
    expect(preview(GOOD_TABLE)).toMatchObject({ totalScore: 83, gradeName: '乙', rewardAmount: 112, canSubmit: true });
    makeFortuneDrink(LATTE);
    // The fortune's drink adds 8, and 83 + 8 = 91 lifts the grade and the reward.
    expect(preview(GOOD_TABLE)).toMatchObject({ totalScore: 91, gradeName: '甲', rewardAmount: 135 });
    setActiveAdvisor('zhou');
    setActiveFlavorBuff('banquet_star');
    expect(preview(GOOD_TABLE)).toMatchObject({ totalScore: 99, phase1BonusTotal: 16 });
    setActiveAdvisor('alin');
    // 83 + 18 would be 101, so this is where the limit of 100 shows.
    expect(preview(GOOD_TABLE)).toMatchObject({ totalScore: 100, phase1BonusTotal: 18 });
    // An empty table keeps the bonuses that need no drink: 18 less the 8 of the fortune's drink is
    // 10. It cannot be submitted, yet gives no reason for a block.
    expect(preview([])).toMatchObject({ totalScore: 10, canSubmit: false, submitBlockReason: undefined });
  });

  it('blocks a full table while the street earns nothing', () => {
    // No street is built in this test, so there is no hourly income to base a reward on.
    expect(preview(GOOD_TABLE)).toMatchObject({
      canSubmit: false,
      submitBlockReason: 'hourly_income_zero',
      rewardAmount: 0,
    });
  });

  // The leading space in the first case shows that ids are compared trimmed.
  it.each([
    ['a drink twice', [MOCHA, ` ${MOCHA}`]],
    ['a blank', [MOCHA, ' ']],
    ['five drinks', [...GOOD_TABLE, ALL_DRINKS.at(-2)!]],
    ['a drink that is not discovered', [FLAT_WHITE]],
    ['a drink whose tags are switched off', [RED_WINE]],
  ])('is none for %s', (_, dishIds) => {
    expect(preview(dishIds)).toBeNull();
  });

  it('is none, like the best pick, on a day whose party has too few dimensions', () => {
    passDays(3);
    // The preview is asked for an empty table, which is accepted on other days, so the null comes
    // from the party and not from the drinks.
    expect([preview([]), FoodStreetBanquet.selectBestDishes(today())]).toEqual([null, null]);
  });
});

describe('the best pick', () => {
  type Drinks = NonNullable<Parameters<typeof partyTables>[0]>;

  const alike = (ids: string[], tags: Drinks[string]): Drinks => Object.fromEntries(ids.map((id) => [id, tags]));
  // Counting from 10 keeps up to ninety ids at two digits, so that their order as text is also
  // their order as numbers.
  const numbered = (prefix: string, length: number) => Array.from({ length }, (_, index) => `${prefix}${10 + index}`);

  // Answers the picked ids in order and the total score, or null. The given drinks are the only
  // dishes in the tables and are all discovered, and `day` chooses the party by moving the clock.
  async function pick(drinks: Drinks, { day = 0, fortune = '' } = {}) {
    const discovered = Object.keys(drinks);
    const elements = discovered.map((id) => elementRow(id, id, 'dish'));
    await startStreet({ tables: { ...partyTables(drinks), elements }, discovered });
    passDays(day);
    if (fortune) makeFortuneDrink(fortune);
    const best = FoodStreetBanquet.selectBestDishes(today());
    return best && [best.dishIds.join(' '), best.preview.totalScore];
  }

  it('prefers the table with the best score to the drinks with the most matches', async () => {
    // The four with the most matches are all of citrus: 86 points.
    const drinks: Drinks = {
      ...alike(['a', 'b'], ['fresh', 'iced', 'citrus']),
      ...alike(['c', 'd'], ['fresh', 'brew', 'citrus']),
      e: ['bitter', 'brew', 'coffee'],
      f: ['bitter', 'brew', 'tea'],
    };
    // a and b share citrus while e and f bring coffee and tea: three kinds instead of one.
    expect(await pick(drinks)).toEqual(['a b e f', 100]);
  });

  it('settles a tie by the matches, and then by the ids as a dictionary has them', async () => {
    const drinks: Drinks = {
      ...alike(['z1', 'z2'], ['sweet', 'boil', 'tea']),
      ...alike(['a1', 'a2'], ['sweet', 'brew', 'milk']),
      ...alike(['ba', 'b2', 'b_'], ['sweet', 'boil', 'milk']),
    };
    // The z drinks come first by their matches although a1 and a2 precede them by id. Among the
    // three b drinks a dictionary puts "_" before digits and digits before letters, where plain
    // code order would start with b2.
    expect(await pick(drinks, { day: 1 })).toEqual(['z1 z2 b_ b2', 100]);
  });

  it("takes the fortune's drink when its 8 points outweigh what it costs", async () => {
    const drinks: Drinks = {
      ...alike(['a', 'b'], ['fresh', 'iced', 'citrus']),
      e: ['bitter', 'brew', 'coffee'],
      f: ['bitter', 'brew', 'tea'],
      lucky: ['bitter', 'brew', 'coffee'],
    };
    // The fortune's drink has the same tags as e and takes its place, so it costs nothing here.
    expect(await pick(drinks, { fortune: 'lucky' })).toEqual(['lucky a b f', 100]);
    // Here it would cost 10.
    const sweet = { ...alike(['a', 'b', 'c', 'd'], ['sweet', 'boil', 'tea']), lucky: drinks.lucky! };
    // Swapping it in would give 100 - 10 + 8 = 98, less than the table without it.
    expect(await pick(sweet, { day: 1, fortune: 'lucky' })).toEqual(['a b c d', 100]);
  });

  it('keeps two drinks of a kind where variety counts, and more only to fill the table', async () => {
    const perfect = alike(['a', 'b', 'c', 'd'], ['bitter', 'brew', 'coffee']);
    const plain = alike(['x', 'y'], ['sweet', 'boil', 'tea']);
    // "a b c x" scores the same with more matches, but the third of a kind is never looked at.
    expect(await pick({ ...perfect, ...plain }, { day: 2 })).toEqual(['a b x y', 85]);
    // With a single kind at hand, holding to two of it would leave half the table empty.
    expect(await pick(perfect, { day: 2 })).toEqual(['a b c d', 77]);
  });

  it('looks at every value of the variety, however long the list grows by it', async () => {
    // Each of the forty drinks has its own id as a tag and so is a kind of its own. y and z come
    // last by id, so they would be lost if the list were cut short.
    const many = Object.fromEntries(numbered('m', 40).map((id) => [id, ['fresh', 'brew', id] as const]));
    const last = alike(['y', 'z'], ['bitter', 'iced', 'ice']);
    expect(await pick({ ...many, ...last })).toEqual(['m10 m11 y z', 80]);
  });

  it('is none with three drinks', async () => {
    expect(await pick(alike(['a', 'b', 'c'], ['fresh', 'iced', 'citrus']))).toBeNull();
  });
});

it.each([
  { drinks: 48, median: [60, 74], perfect: [0, 8] },
  { drinks: 400, median: [85, 100], perfect: [12, 18] },
])("leaves room for bonuses in the game's thirty parties at $drinks drinks", async ({ drinks, median, perfect }) => {
  const tables = realTables();
  await startStreet({ tables, discovered: tables.dish_context_tags!.slice(0, drinks).map(({ dish_id }) => dish_id!) });
  const scores = new Map<string, number>();
  // The day moves on only after its pick. Scores are kept by party, so a size of 30 also proves
  // that no party came twice.
  for (let day = 0; day < 30; day++, passDays(1)) {
    const { templateId, totalScore } = FoodStreetBanquet.selectBestDishes(today())!.preview;
    scores.set(templateId, totalScore);
  }
  // Of thirty sorted scores, index 15 is the upper of the two middle ones.
  const sorted = [...scores.values()].sort((a, b) => a - b);
  // A matcher instead of a number, so that the ranges can stand inside the one comparison below.
  const within = ([least, most]: number[]) => expect.toSatisfy((value) => value >= least! && value <= most!);
  expect([scores.size, sorted[15], sorted.filter((score) => score === 100).length]).toEqual([
    30,
    within(median),
    within(perfect),
  ]);
});
