import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SAVE_FAILED_MESSAGE } from '../../../data/tryChange';
import { getActiveWeather } from '../../ambience/weather';
import type { FixtureWorld } from '../../testing/FixtureWorld';
import { elementRow } from '../../testing/fixtureTables';
import { getCoinDividend } from '../idleClaim';
import { passMinutes, startStreet } from '../testing/startStreet';
import { streetTables } from '../testing/streetTables';
import { StreetBlackboardService as blackboard } from './StreetBlackboardService';

/** Named after the trends of a clear hour in the tea week that they match: cool, kind and craft. */
const DRINKS = {
  all: { cooking_tag: 'iced', cuisine_domain: 'tea', dining_scene_tag: 'wellness' },
  all2: { cooking_tag: 'blend', cuisine_domain: 'milk_tea', dining_scene_tag: 'afternoon_tea' },
  cool: { cooking_tag: 'sparkle' },
  cool2: { cooking_tag: 'iced' },
  cool3: { cooking_tag: ' Blend ' },
  kind: { cuisine_domain: 'tea' },
  kind2: { cuisine_domain: 'tea' },
  craft: { cooking_tag: 'brew' },
  kindAndCraft: { cooking_tag: 'brew', cuisine_domain: 'tea' },
  none: {},
};

let world: FixtureWorld;

function waitForWeather(weather: string): void {
  while (getActiveWeather() !== weather) passMinutes(60);
}

beforeEach(async () => {
  const ids = Object.keys(DRINKS);
  const elements = [
    ...ids.map((id) => elementRow(id, `名${id}`, 'dish')),
    elementRow('syrup', '糖浆', 'seasoning'),
    elementRow('bought', '瓶装水', 'dish', { purchase_price: 10 }),
  ];
  const dish_context_tags = Object.entries(DRINKS).map(([dish_id, tags]) => ({ dish_id, ...tags }));
  const tables = { ...streetTables(), elements, dish_context_tags };
  world = await startStreet({ tables, discovered: ['syrup', 'bought', 'gone', ...ids] });
  waitForWeather('clear');
});

it.each([
  [['all', 'all2'], 0],
  [['all', 'all2', 'none'], 2],
  [['cool', 'cool2', 'cool3'], 1],
  [['cool', 'kind', 'craft'], 3],
  // Taken in the order of the trends, the weather would use up the only drink of the craft.
  [['all', 'cool', 'kind'], 3],
])('gives %o %i stars', (dishIds, fitStars) => {
  expect(blackboard.setSelectedDishes(dishIds).fitStars).toBe(fitStars);
});

it.each([
  // The first match for each trend in turn would be all, kind and nothing: two stars.
  [['none', 'all', 'cool', 'cool2', 'kind'], ['all', 'kind', 'cool', 'none'], 3],
  [['cool', 'kind', 'craft', 'none'], ['cool', 'kind', 'craft', 'none'], 3],
  // With "all" in front the weather would use it up, and the same four drinks would earn two.
  [['all', 'cool', 'kindAndCraft', 'none'], ['kindAndCraft', 'cool', 'all', 'none'], 3],
  [['none', 'cool'], ['cool', 'none'], 0],
  [[], [], 0],
])('recommends out of %o, the scarcest trend first', (candidates, selectedDishIds, fitStars) => {
  blackboard.setSelectedDishes(['kind2']);
  expect(blackboard.autoRecommendAndSave(candidates)).toMatchObject({ selectedDishIds, fitStars });
});

it('features six different drinks that are discovered, and no bought one by itself', () => {
  expect(blackboard.getUnlockedDishIds()).toEqual(Object.keys(DRINKS));
  const wishes = [' all ', 'all', 'unknown', '', 'cool', 'cool2', 'cool3', 'kind', 'kind2', 'craft'];
  expect(blackboard.setSelectedDishes(wishes).selectedDishIds).toEqual([
    'all',
    'cool',
    'cool2',
    'cool3',
    'kind',
    'kind2',
  ]);
});

it('follows the weather of the hour', () => {
  waitForWeather('drizzle');
  const [weather] = blackboard.setSelectedDishes(['cool', 'kind', 'craft']).trends;
  expect(weather).toMatchObject({ id: 'weather_warm', matchedDishNames: ['名craft'], hit: true });
  expect(blackboard.getTodayFitStars()).toBe(2);
});

it('raises the coins of the idle income', () => {
  expect(getCoinDividend(200)).toBe(70);
  blackboard.setSelectedDishes(['cool', 'kind', 'craft']);
  expect(getCoinDividend(200)).toBe(88);
});

describe('the hot sale', () => {
  beforeEach(() => void blackboard.setSelectedDishes(['cool', 'kind', 'none']));

  it('pays once a day by the stars, and the next day starts blank', async () => {
    const heard = vi.fn(() => world.data.getCurrency('soft_currency'));
    const removers = [blackboard.onChange(() => JSON.parse('{')), blackboard.onChange(heard)];
    expect(blackboard.claimHotSaleAdReward().message).toBe('热卖爆发结算成功！主推 2 星红利 +260 金币');
    expect(heard.mock.results).toEqual([{ type: 'return', value: 260 }]);
    for (const remove of removers) remove();

    await world.restart();
    expect(blackboard.claimHotSaleAdReward().message).toBe('今天的热卖爆发红利已经领过啦~');
    passMinutes(24 * 60);
    expect(blackboard.getSnapshot()).toMatchObject({ selectedDishIds: [], hotSaleClaimedToday: false });
    expect(blackboard.claimHotSaleAdReward().message).toBe('请先上架至少 3 款主推饮品并达成 1 星以上契合~');
    expect(world.data.getCurrency('soft_currency')).toBe(260);
  });

  it('stays open when it cannot be stored', async () => {
    world.isStoreFull = true;
    expect(blackboard.claimHotSaleAdReward()).toMatchObject({ ok: false, message: SAVE_FAILED_MESSAGE });
    expect(world.data.getCurrency('soft_currency')).toBe(0);
    world.isStoreFull = false;
    await world.restart();
    expect(blackboard.claimHotSaleAdReward()).toMatchObject({ ok: true, coins: 260 });
  });
});
