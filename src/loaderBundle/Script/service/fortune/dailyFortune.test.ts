import { afterEach, expect, it } from 'vitest';
import { GameEvent } from '../../event/GameEvent';
import type { AtmospherePeriod } from '../ambience/AtmosphereTimePeriod';
import { getActiveWeather } from '../ambience/weather';
import { ensureActiveOrder } from '../counter/orders';
import { getAdRuleInfo } from '../shared/adQuota';
import type { FixtureOptions } from '../testing/FixtureWorld';
import { BASICS, SmallBar } from '../testing/smallBar';
import { claimFortune, drawDailyFortune, rerollFortuneAfterAd, rerollFortuneForFree } from './dailyFortune';
import { pickFortuneCandidateForDay } from './fortuneCandidate';
import { loadFortuneRecord } from './fortuneRecord';
import { FORTUNE_REROLL_AD } from './fortuneRules';

let bar: SmallBar;
afterEach(() => bar.close());

const withCafe: FixtureOptions = {
  tables: {
    collection_entries: ['coffee', 'cold_brew'].map((dish_id) => ({ dish_id, theme_id: 'coffees', enabled: 1 })),
    food_street_shops: [{ shop_id: 'cafe', theme_id: 'coffees', enabled: 1, business_tag: 'cafe' }],
  },
};

/** Everything that sixty days draw. */
function poolOf(period: AtmospherePeriod, rerolls: number): string {
  const ids = Array.from(
    { length: 60 },
    (_, day) => pickFortuneCandidateForDay(`day${day}`, period, rerolls)?.element.id,
  );
  return [...new Set(ids)].sort().join(' ');
}

it('draws from the drinks of the period when there are two, else from all drinks, else from anything', async () => {
  bar = await SmallBar.open();
  expect([poolOf('day', 0), poolOf('morning', 1), poolOf('night', 0)]).toEqual([
    'iced_tea tea',
    'coffee lemonade',
    'coffee cold_brew iced_tea lemonade tea',
  ]);
  bar.world.data.discoveryModel.hydrate(['water', 'fire']);
  expect(poolOf('day', 0)).toBe('fire water');
  bar.world.data.discoveryModel.hydrate([]);
  expect([drawDailyFortune().candidate, claimFortune(drawDailyFortune()), loadFortuneRecord().claimed]).toEqual([
    null,
    'stale',
    false,
  ]);
});

it('prefers the period to the open shops at first, and the shops after a reroll', async () => {
  bar = await SmallBar.open(withCafe);
  expect(poolOf('day', 1)).toBe('iced_tea tea');
  bar.world.data.foodStreetData.load({ shops: { cafe: { level: 1 } } });
  expect([poolOf('morning', 0), poolOf('night', 0), poolOf('day', 1)]).toEqual([
    'coffee lemonade',
    'coffee cold_brew',
    'coffee cold_brew',
  ]);
});

it('gives the same weather, order and fortune for the same day and save, also on another device', async () => {
  const week = () =>
    [16, 17, 18, 19, 20, 21, 22].map((day) => {
      bar.moveTo(day, 15);
      const { candidate, tags } = drawDailyFortune();
      return [getActiveWeather(), ensureActiveOrder()?.quote, candidate?.name, tags.poem];
    });
  bar = await SmallBar.open();
  const first = week();
  for (const column of [0, 1, 2, 3]) expect(new Set(first.map((day) => day[column])).size).toBeGreaterThan(1);
  await bar.world.restart();
  expect(week()).toEqual(first);
  bar.close();
  bar = await SmallBar.open({ discovered: ['lemonade', 'cold_brew', 'coffee', 'iced_tea', 'tea', ...BASICS] });
  expect(week()).toEqual(first);
});

it('keeps the claimed drink through the periods, until the save forgets it', async () => {
  bar = await SmallBar.open();
  const shown = drawDailyFortune();
  bar.moveTo(16, 7);
  expect([claimFortune(shown), bar.world.payloadsOf(GameEvent.BAR_JOURNAL_UPDATED).length]).toEqual(['done', 1]);
  expect(drawDailyFortune()).toMatchObject({ period: 'morning', candidate: { name: shown.candidate?.name } });
  bar.world.data.discoveryModel.remove(shown.candidate!.element.id);
  expect(loadFortuneRecord()).toMatchObject({ claimed: false, candidateId: '' });
  bar.remember('dailyFortune', { candidateId: 'coffee' });
  expect(loadFortuneRecord().claimed).toBe(true);
});

it('allows one free reroll and three for adverts; a fourth advert only counts', async () => {
  bar = await SmallBar.open();
  const shown = drawDailyFortune();
  expect([1, 2].map(() => rerollFortuneForFree(shown))).toEqual(['done', 'stale']);
  expect([1, 2, 3, 4].map(() => rerollFortuneAfterAd(shown))).toEqual(['done', 'done', 'done', 'stale']);
  expect(drawDailyFortune()).toMatchObject({
    record: { rerollCount: 4, adRerollCount: 3 },
    freeRerollsLeft: 0,
    adRerollsLeft: 0,
  });
  expect(getAdRuleInfo(FORTUNE_REROLL_AD).usedToday).toBe(4);
});

it.each([
  ['was claimed meanwhile', () => claimFortune(drawDailyFortune())],
  ['is of yesterday', () => bar.moveTo(17)],
])('leaves a fortune alone that %s', async (_, meanwhile) => {
  bar = await SmallBar.open();
  const shown = drawDailyFortune();
  meanwhile();
  const before = loadFortuneRecord();
  expect([claimFortune, rerollFortuneForFree, rerollFortuneAfterAd].map((act) => act(shown))).toEqual([
    'stale',
    'stale',
    'stale',
  ]);
  expect([loadFortuneRecord(), getAdRuleInfo(FORTUNE_REROLL_AD).usedToday]).toEqual([before, 1]);
});

it.each([claimFortune, rerollFortuneAfterAd])('says when %o could not be stored', async (act) => {
  bar = await SmallBar.open();
  bar.world.isStoreFull = true;
  expect(act(drawDailyFortune())).toBe('not_saved');
});
