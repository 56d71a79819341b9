/*
 * Checks the street's configuration lookups on repositories taken from fixture worlds. Small
 * tables written in place cover odd rows and settings, and the game's own tables cover the idle
 * cap, the party rotation and the ratings. The party tables are tested through the repository that
 * wraps them.
 */
import { engine } from '@engine';
import { describe, expect, it, vi } from 'vitest';
import { realTables } from '../../../../tests/realTables';
import { CAFE, DISABLED_SHOP, MILK_TEA, streetTables, WINE_BAR } from '../service/street/testing/streetTables';
import { dishesOf } from '../service/testing/collectionTables';
import { FixtureWorld } from '../service/testing/FixtureWorld';
import type { FixtureTables } from '../service/testing/fixtureTables';

const repoOver = async (tables: FixtureTables) => (await FixtureWorld.create({ tables })).config.foodStreetConfigRepo;

it('hides a disabled shop, whose drinks keep its business', async () => {
  const repo = await repoOver(streetTables());
  expect(repo.getShopIds()).toEqual([CAFE, MILK_TEA, WINE_BAR]);
  expect([repo.getShopById(DISABLED_SHOP), repo.getShopMaxLevel(DISABLED_SHOP)]).toEqual([undefined, 0]);
  expect(repo.getDishBusinessTag(dishesOf('izakaya', 1, 1)[0]!)).toBe('izakaya');
  // Ids are trimmed before the lookup, and a Map does not find names inherited from Object, so
  // 'constructor' is no shop.
  expect([repo.isShopEnabled(` ${CAFE} `), repo.isShopEnabled('constructor')]).toEqual([true, false]);
});

it('reads malformed cells as empty or 0', async () => {
  const repo = await repoOver({
    food_street_shops: [
      { shop_id: ' a ', max_shop_level: '3.9', exterior_asset_prefix: 'a_lv' },
      { shop_id: 7, max_shop_level: 5 },
    ],
    food_street_shop_levels: [{ shop_level: 'x' }, { shop_level: 2, signature_slots: -1, exterior_stage: 2 }],
  } as unknown as FixtureTables);
  // The numeric id 7 is not taken as text, so its row drops out; '3.9' is cut to 3.
  expect([repo.getShopIds(), repo.getShopMaxLevel('a')]).toEqual([['a'], 3]);
  // A level of 'x' gives no row for level 0. Asking for 2.5 finds level 2, whose -1 slots read as
  // 0.
  expect([repo.getShopLevel(0), repo.getShopLevel(2.5)?.signature_slots]).toEqual([undefined, 0]);
  expect([1, 2].map((level) => repo.getShopExteriorAssetKey('a', level))).toEqual(['', 'a_lv2']);
});

// Blank text counts as missing and takes the default of 10, while unreadable text and a set 0 both
// give 0.
it.each([
  [{}, 10],
  [{ idle_claim_normal_min_minutes: ' ' }, 10],
  [{ idle_claim_normal_min_minutes: 'abc' }, 0],
  [{ idle_claim_normal_min_minutes: 0 }, 0],
])('reads the minutes before a claim from %o as %i', async (settings, minutes) => {
  expect((await repoOver(streetTables(settings))).getIdleNormalMinMinutes()).toBe(minutes);
});

it('drops a party category without a dimension that counts matches', async () => {
  const warn = vi.spyOn(engine.log, 'warn').mockImplementation(() => {});
  const category = (category_id: string, sort_order: number) => ({
    category_id,
    template_id: 'tea',
    source_dimension_id: category_id,
    sort_order,
  });
  const repo = await repoOver({
    food_street_banquet_dimensions: [
      { dimension_id: 'hot', template_id: 'tea', score_type: 'match_count' },
      { dimension_id: 'sweet', template_id: 'tea', score_type: 'match_count' },
      { dimension_id: 'varied', template_id: 'tea', score_type: 'distinct_count' },
    ],
    food_street_banquet_categories: [
      category('hot', 2),
      category('sweet', 1),
      category('varied', 3),
      { category_id: 'all', category_kind: 'free_explore', sort_order: 9 },
    ],
  });
  // The free category leads despite its sort order of 9 and its lack of a template; the others
  // follow by sort order.
  expect(repo.getBanquetCategories('tea').map((row) => row.category_id)).toEqual(['all', 'sweet', 'hot']);
  expect(warn.mock.calls).toEqual([['[FoodStreetConfigRepo] 宴席分类配置无效: varied']]);
  warn.mockRestore();
});

describe('with the tables of the game', async () => {
  const repo = await repoOver(realTables());

  it('lengthens the idle cap from 4 to 48 hours', () => {
    // Each expansion adds 4 hours to the first 4: 11 of them reach 48, and 20 would give 84 but
    // stop at the cap.
    expect([0, 1, 11, 20].map((level) => repo.getIdleCapMs(level) / 3_600_000)).toEqual([4, 8, 48, 48]);
    expect(repo.getIdleMaxCapLevel()).toBe(11);
  });

  // The first key is midnight in UTC+8, so one second less is still the day before. A key 31 days
  // on gives the same party as one day on.
  it.each([
    ['1786464000', 1],
    ['1786463999', 30],
    ['1786550400', 2],
    [String(1_786_464_000 + 31 * 86_400), 2],
    ['0', 1],
    ['-5', 1],
    ['2026-08-13', 1],
  ])('gives the day %s the party in place %i', (dayKey, order) => {
    expect(repo.getBanquetTemplateByDay(dayKey)?.rotation_order).toBe(order);
  });

  it('rates every score', () => {
    // A score of -5 counts as 0, and 74.9 is cut to 74, so it stays in the band below 75.
    const ratings = [-5, 39, 40, 74.9, 75, 120].map((score) => repo.getBanquetRating(score)?.rating_id);
    expect(ratings).toEqual(['戊', '戊', '丁', '丙', '乙', '甲']);
  });
});
