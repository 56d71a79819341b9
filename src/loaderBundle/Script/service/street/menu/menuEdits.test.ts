/*
 * Drives the menu edits of a food street through a started test world, and checks what the player
 * is told against what is stored and reported. The edits read the street's record and save a
 * changed one, so calls within a test build on each other and their order matters. The expected
 * tips carry the change in fame per hour, while the reported event carries the new total. The last
 * group covers how the catalogue sorts, searches and groups the drinks on offer.
 */
import { describe, expect, it } from 'vitest';
import { GameEvent } from '../../../event/GameEvent';
import { previewIdleIncome } from '../currentIncome';
import { findOpenShop, getStreetConfig } from '../openShops';
import { buildStreet, projectsAt, type StreetPlan } from '../testing/buildStreet';
import { startStreet } from '../testing/startStreet';
import {
  ALL_DRINKS,
  CAFE,
  COLD_BREW,
  ESPRESSO,
  FLAT_WHITE,
  LATTE,
  MILK_TEA,
  MOCHA,
  PEARL_TEA,
  RED_WINE,
  streetTables,
  TARO_TEA,
} from '../testing/streetTables';
import { findUnsupportedCandidateRules, MenuCatalogue } from './MenuCatalogue';
import { addDish, placeSynergy, removeDish } from './menuEdits';
import { activeSynergyTip } from './menuTips';

/**
 * Looks the shop up anew with each call, so that a call after an edit sees the menu that the edit
 * stored.
 */
const cafe = () => findOpenShop(CAFE)!;
const without = (...ids: string[]) => ALL_DRINKS.filter((id) => !ids.includes(id));

async function start(plan: StreetPlan, discovered = ALL_DRINKS) {
  const world = await startStreet({ discovered });
  buildStreet(plan);
  return world;
}

it('puts own drinks into the signature slots first, and tells what each brings', async () => {
  const world = await start({ [CAFE]: {} });
  // With one slot of each kind, mocha takes the signature slot and its repeat is refused as
  // already served. Latte then falls back to the support slot, and espresso finds both full.
  expect([MOCHA, MOCHA, LATTE, ESPRESSO].map((id) => addDish(CAFE, id).tip)).toEqual([
    '每小时口碑+14',
    '该饮品已在本店或其他店铺上架，请先点击下架再调整',
    '每小时口碑+14',
    '招牌位和配套位都已放满，点击上方已上架饮品可先下架',
  ]);
  expect(cafe().menu).toEqual({ signature: [MOCHA], support: [LATTE] });
  const change = { changeType: 'menu', shopId: CAFE, hourlyIncome: 28 };
  // The event tells the total of 28, which is 14 and 14, not the 14 that the last drink added.
  expect(world.payloadsOf(GameEvent.FOOD_STREET_DATA_CHANGED).at(-1)).toEqual(change);
});

it('reports the whole new income of a street with combos', async () => {
  const world = await start({ [CAFE]: { projects: projectsAt(10) }, [MILK_TEA]: { signature: [PEARL_TEA] } });
  const reported = () => world.payloadsOf(GameEvent.FOOD_STREET_DATA_CHANGED).at(-1)?.hourlyIncome;
  // Totals are rounded down before they are compared: the tea's 20 with 6 % is 21, both drinks' 42
  // with 6 % is 44, and 44 - 21 gives 23.
  expect(addDish(CAFE, MOCHA).tip).toBe('每小时口碑+23');
  // 20 and 22, and 6 % of both.
  expect([reported(), previewIdleIncome().hourlyIncome]).toEqual([44, 44]);
  removeDish(MILK_TEA, { slotType: 'signature', slotIndex: 0, dishId: PEARL_TEA });
  expect([reported(), previewIdleIncome().hourlyIncome]).toEqual([23, 23]);
});

it('keeps the signature slot from a drink of another business', async () => {
  await start({ [CAFE]: {} }, [...ALL_DRINKS, 'water']);
  // Pearl tea fills the only support slot. Taro tea is then kept out although the signature slot
  // is free, and water gets no tip because it is discovered but not a dish.
  const tips = [PEARL_TEA, TARO_TEA, 'water'].map((id) => addDish(CAFE, id).tip);
  expect(tips).toEqual(['每小时口碑+20', '配套位已放满！剩余「招牌」位只能放咖啡馆专属风格饮品', undefined]);
});

it('closes the gap of a drink that is taken off, and takes off no other in its place', async () => {
  await start({ [CAFE]: { level: 2, signature: [MOCHA, ESPRESSO] } });
  const slot = { slotType: 'signature', slotIndex: 0, dishId: MOCHA } as const;
  // The same slot is sent twice. After the first call espresso has moved up to index 0, so the
  // drink id no longer matches and the repeat must not touch it.
  expect([removeDish(CAFE, slot).tip, removeDish(CAFE, slot).ok]).toEqual(['每小时口碑-14', false]);
  expect(cafe().menu.signature).toEqual([ESPRESSO]);
});

// The pair is mocha and latte. Latte alone adds 10, but 14 where mocha is already on the menu.
// With taro tea in the support slot only mocha still fits, so the pair stays incomplete.
it.each<[StreetPlan, string[], string]>([
  [{ [CAFE]: {} }, ALL_DRINKS, '★ 已快捷放置【摩卡】【拿铁】，激活「早安双杯」（每小时口碑+28）'],
  [{ [CAFE]: { support: [MOCHA] } }, ALL_DRINKS, '★ 已快捷放置【拿铁】，激活「早安双杯」（每小时口碑+14）'],
  [{ [CAFE]: {} }, without(MOCHA), '已快捷放置【拿铁】（每小时口碑+10），待补齐另一半激活「早安双杯」'],
  [
    { [CAFE]: { support: [TARO_TEA] } },
    ALL_DRINKS,
    '已快捷放置【摩卡】（每小时口碑+14），待补齐另一半激活「早安双杯」',
  ],
  [
    { [CAFE]: {}, [MILK_TEA]: { support: [LATTE] } },
    without(MOCHA),
    '无法快捷放置：【摩卡】尚未解锁；【拿铁】已在其他店铺上架',
  ],
  [
    { [CAFE]: { signature: [ESPRESSO], support: [TARO_TEA] } },
    ALL_DRINKS,
    '空槽不足，可先点击上方已上架饮品下架，再点羁绊快捷放入【摩卡】、【拿铁】',
  ],
])('places a pair in one step, as far as it can (%#)', async (plan, discovered, tip) => {
  await start(plan, discovered);
  expect(placeSynergy(CAFE, getStreetConfig().getShopSynergies(CAFE)[0]!).tip).toBe(tip);
});

it('says what an active pair is worth', async () => {
  await start({});
  const tip = activeSynergyTip(getStreetConfig().getShopSynergies(CAFE)[2]!);
  expect(tip).toBe('同时上架【浓缩】和【冷萃】，激活“冷热双萃套餐”，本店每小时口碑+15.5%。');
});

describe('the catalogue', () => {
  it('lists what can complete a pair first, then the most popular, and nothing that another shop serves', async () => {
    await start({ [CAFE]: { signature: [MOCHA], support: [LATTE] }, [MILK_TEA]: { support: [COLD_BREW] } });
    const catalogue = new MenuCatalogue(cafe());
    // Latte is in the active pair with mocha and in one with espresso that can still be completed,
    // and "ready" outranks "active". Espresso's pair with cold brew is blocked by the other shop,
    // but its pair with latte keeps it "ready".
    expect([...catalogue.synergyStatuses]).toEqual([
      [MOCHA, 'active'],
      [LATTE, 'ready'],
      [ESPRESSO, 'ready'],
    ]);
    expect(catalogue.tabs.map(({ id, name }) => [name, catalogue.list(id)])).toEqual([
      ['饮品', [ESPRESSO, LATTE, MOCHA, FLAT_WHITE]],
      ['羁绊', [LATTE, ESPRESSO, MOCHA]],
      ['其他', [PEARL_TEA, TARO_TEA, RED_WINE]],
    ]);
  });

  it('searches names and ids in all of it, but on the tab of the pairs', async () => {
    await start({ [CAFE]: {} });
    const catalogue = new MenuCatalogue(cafe());
    // The first tab finds the two milk teas although it does not list them without a search text.
    expect(catalogue.tabs.map(({ id }) => catalogue.list(id, '奶茶').length)).toEqual([2, 0, 2]);
    expect(catalogue.list('dish', 'wine')).toEqual([RED_WINE]);
  });

  it('has no tab that would be empty, but for the last', async () => {
    await start({ [MILK_TEA]: {} }, [MOCHA]);
    expect(new MenuCatalogue(findOpenShop(MILK_TEA)!).tabs.map(({ name }) => name)).toEqual(['其他']);
  });

  it('names the settings that ask for another', async () => {
    const settings = { menu_candidate_ignore_collection_groups: false, menu_candidate_sort_mode: 'name' };
    await startStreet({ tables: streetTables(settings) });
    expect(findUnsupportedCandidateRules()).toEqual(Object.entries(settings).map((entry) => entry.join('=')));
  });
});
