/*
 * Checks that a street record with a menu its tables or discoveries do not allow is refused on
 * saving, and is repaired at a launch. Each test starts from a fresh world with a few discoveries,
 * which decide which rule a case breaks. Restarting that world stands for the next launch.
 */
import { engine } from '@engine';
import { beforeEach, expect, it, vi } from 'vitest';
import { GameEvent } from '../../../event/GameEvent';
import { FixtureWorld } from '../../testing/FixtureWorld';
import { findOpenShop, getStreetConfig } from '../openShops';
import { buildStreet, type StreetPlan, streetRecord } from '../testing/buildStreet';
import {
  CAFE,
  DISABLED_SHOP,
  ESPRESSO,
  LATTE,
  MILK_TEA,
  MOCHA,
  PEARL_TEA,
  streetTables,
} from '../testing/streetTables';

let world: FixtureWorld;

beforeEach(async () => {
  vi.spyOn(engine.log, 'warn').mockImplementation(() => {});
  // Water is discovered so that the ingredient case fails for its category alone. Espresso is left
  // out for the case of the undiscovered drink.
  world = await FixtureWorld.create({ tables: streetTables(), discovered: ['water', MOCHA, LATTE, PEARL_TEA] });
});

// "constructor" is a property that plain objects inherit, so a careless lookup by id would find
// something for it.
it.each<[string, StreetPlan]>([
  ['more drinks than slots', { [CAFE]: { signature: [MOCHA, LATTE] } }],
  ['a signature drink of another business', { [CAFE]: { signature: [PEARL_TEA] } }],
  ['a drink that is not discovered', { [CAFE]: { support: [ESPRESSO] } }],
  ['an ingredient', { [CAFE]: { support: ['water'] } }],
  ['an unknown id', { [CAFE]: { support: ['constructor'] } }],
  ['a drink in both lists', { [CAFE]: { signature: [MOCHA], support: [MOCHA] } }],
  ['a drink in two shops', { [CAFE]: { signature: [MOCHA] }, [MILK_TEA]: { support: [MOCHA] } }],
  ['a disabled shop', { [DISABLED_SHOP]: { support: [MOCHA] } }],
  ['a level without a row', { [CAFE]: { level: 9, support: [MOCHA] } }],
])('refuses a menu with %s', (_, plan) => {
  const before = world.data.foodStreetData.getData();
  expect(world.data.saveFoodStreet(streetRecord(plan))).toBe(false);
  // Compares identity: a refused save must leave the very same record in place, not an equal copy.
  expect(world.data.foodStreetData.getData()).toBe(before);
  expect(world.payloadsOf(GameEvent.FOOD_STREET_DATA_CHANGED)).toEqual([]);
});

it('judges menus by the record that holds them', () => {
  const record = streetRecord({ [CAFE]: { level: 2, signature: [MOCHA, LATTE], support: [PEARL_TEA] } });
  // The same menu is refused once its shops are gone, because slot counts come from the levels in
  // the record being saved. Level 2 is what gives room for two signature drinks.
  expect(world.data.saveFoodStreet({ ...record, shops: {} })).toBe(false);
  expect(world.data.saveFoodStreet(record)).toBe(true);
});

it('cleans the menus at the launch, and stores them', async () => {
  buildStreet({ [CAFE]: { level: 2, signature: [MOCHA, LATTE], support: [PEARL_TEA] } });
  world.data.discoveryModel.remove(MOCHA);
  world.data.saveDiscovery();
  await world.restart();
  // Mocha is discovered again before the second launch. Had the first launch cleaned the menu only
  // in memory, mocha would be back on it now.
  world.data.discoveryModel.markDiscovered(MOCHA);
  world.data.saveDiscovery();
  await world.restart();
  expect(world.data.foodStreetData.getData().menus).toEqual({ [CAFE]: { signature: [LATTE], support: [PEARL_TEA] } });
});

it('gives a shop with an impossible level the nearest one at the launch, so that it can be entered', async () => {
  buildStreet({ [CAFE]: { level: 0 }, [MILK_TEA]: { level: 99 } });
  await world.restart();
  const levels = [CAFE, MILK_TEA].map((id) => findOpenShop(id)?.state.level);
  expect(levels).toEqual([1, getStreetConfig().getShopMaxLevel(MILK_TEA)]);
});
