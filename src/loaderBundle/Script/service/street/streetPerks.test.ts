import { expect, it } from 'vitest';
import { mergeIn } from '../testing/mergeIn';
import { getStreetLevel } from './openShops';
import { getFoodStreetMainPerkSummary } from './streetPerks';
import { buildStreet } from './testing/buildStreet';
import { startStreet } from './testing/startStreet';
import { CAFE, DISABLED_SHOP, MILK_TEA, WINE_BAR } from './testing/streetTables';

it.each([
  [[5, 5, 4, 3], { totalStars: 17, purchaseDiscountPercent: 17, purchaseRateBp: 8300, discoveryBonusCoins: 34 }, 14],
  [[9, 9, 9, 3], { totalStars: 30, purchaseDiscountPercent: 25, purchaseRateBp: 7500, discoveryBonusCoins: 40 }, 27],
  [[0, 0, 0, 0], { totalStars: 4, purchaseDiscountPercent: 4, purchaseRateBp: 9600, discoveryBonusCoins: 8 }, 0],
])('counts the stars of the levels %o, the last in a disabled shop', async (levels, perks, streetLevel) => {
  await startStreet();
  const shops = [CAFE, MILK_TEA, WINE_BAR, DISABLED_SHOP].map((id, index) => [id, { level: levels[index] }]);
  buildStreet(Object.fromEntries(shops));
  expect(getFoodStreetMainPerkSummary()).toEqual({ openedShopCount: 4, ...perks });
  expect(getStreetLevel()).toBe(streetLevel);
});

it('pays the stars for a new discovery, and not for making it again', async () => {
  const world = await startStreet({ discovered: ['water', 'fire'] });
  buildStreet({ [CAFE]: { level: 3 } });

  const first = await mergeIn(world, ['water', 'fire']);
  expect(first).toMatchObject({ foodStreetDiscoveryBonusCoins: 6, foodStreetTotalStars: 3 });
  expect(await mergeIn(world, ['water', 'fire'])).not.toHaveProperty('foodStreetDiscoveryBonusCoins');
  await world.restart();
  expect(world.data.getCurrency('soft_currency')).toBe(6);
});
