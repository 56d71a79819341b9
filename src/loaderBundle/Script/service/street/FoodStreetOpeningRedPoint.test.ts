import { describe, expect, it } from 'vitest';
import { AppRuntime } from '../../app/AppRuntime';
import { HOUR_MS } from '../../common/timeUnits';
import { volumeId } from '../testing/collectionTables';
import { FoodStreetOpeningRedPoint } from './FoodStreetOpeningRedPoint';
import { countCompleteVolumes, openShop } from './shopOpening';
import { getShopUpgradeState } from './shopUpgrade';
import { buildStreet, projectsAt, type ShopPlan } from './testing/buildStreet';
import { START_MS, startStreet } from './testing/startStreet';
import {
  ALL_DRINKS,
  CAFE,
  FLAT_WHITE,
  LATTE,
  MILK_TEA,
  MOCHA,
  PEARL_TEA,
  streetTables,
  TARO_TEA,
  WINE_BAR,
} from './testing/streetTables';

const redPoints = new FoodStreetOpeningRedPoint();

it('opens any first shop with twelve discoveries, and later ones with a volume of their theme', async () => {
  const { data } = await startStreet({ discovered: Array.from({ length: 11 }, (_, index) => `thing_${index}`) });
  expect(redPoints.getShopOpeningProgress(WINE_BAR)).toMatchObject({ completedCount: 11, requiredCount: 12 });
  expect([redPoints.hasEntranceRedPoint(), openShop(WINE_BAR).ok]).toEqual([false, false]);

  data.discoveryModel.markDiscovered(PEARL_TEA);
  expect([redPoints.hasShopRedPoint(CAFE), openShop(WINE_BAR).ok, openShop(WINE_BAR).ok]).toEqual([true, true, false]);
  expect(data.foodStreetData.getData()).toMatchObject({
    shops: { [WINE_BAR]: { level: 1 } },
    idle: { time: START_MS },
  });
  expect([redPoints.getShopOpeningProgress(WINE_BAR), redPoints.hasEntranceRedPoint()]).toEqual([null, false]);

  data.discoveryModel.markDiscovered(TARO_TEA);
  expect([CAFE, MILK_TEA].map((id) => redPoints.getShopOpeningProgress(id))).toEqual([
    { isFirstShopBonus: false, completedCount: 0, requiredCount: 1, isComplete: false },
    { isFirstShopBonus: false, completedCount: 1, requiredCount: 1, isComplete: true },
  ]);
});

it('counts no volume of a later release, whose member_count is 0, to open or to raise a shop', async () => {
  const tables = streetTables();
  const later = tables.collection_groups!.map((volume) =>
    volume.group_id === volumeId('cafe', 2) ? { ...volume, member_count: 0 } : volume,
  );
  await startStreet({ tables: { ...tables, collection_groups: later } });
  buildStreet({ [MILK_TEA]: {} });
  expect(redPoints.getShopOpeningProgress(CAFE)).toMatchObject({ completedCount: 1 });

  buildStreet({ [CAFE]: {} });
  const counted = [getShopUpgradeState(CAFE), getShopUpgradeState(CAFE, countCompleteVolumes)];
  expect(counted.map((state) => state?.groupCondition)).toEqual(
    Array.from({ length: 2 }, () => ({ current: 1, required: 2, isMet: false })),
  );
});

describe("a shop's tabs", () => {
  const full = { signature: [MOCHA], support: [LATTE] };
  const built = { ...full, projects: projectsAt(10) };

  it.each<[string, ShopPlan, number, readonly string[], string[]]>([
    ['a full menu and 9 fame', full, 9, ALL_DRINKS, []],
    ['10 fame', full, 10, ALL_DRINKS, ['construction']],
    ['a free slot and a free drink of its own', { signature: [MOCHA] }, 0, ALL_DRINKS, ['operation']],
    ['a free slot and only drinks of other shops', { signature: [MOCHA] }, 0, [MOCHA, PEARL_TEA], []],
    ['all that a level-up takes', built, 40_000, ALL_DRINKS, ['upgrade']],
    ['one fame too little for it', built, 39_999, ALL_DRINKS, []],
    ['one volume too few', built, 40_000, [MOCHA, LATTE, FLAT_WHITE], []],
    [
      'one project behind',
      { ...full, projects: { ...projectsAt(10), service: 9 } },
      40_000,
      ALL_DRINKS,
      ['construction'],
    ],
  ])('with %s', async (_, plan, fame, discovered, flags) => {
    await startStreet({ discovered, currencies: { fame } });
    buildStreet({ [CAFE]: plan });
    const state = Object.entries(redPoints.getShopActionRedPointState(CAFE));
    expect(state.flatMap(([name, isOn]) => (isOn ? name : []))).toEqual(flags);
    expect(redPoints.hasAnyShopActionRedPoint()).toBe(flags.length > 0);
  });

  it('are quiet while the street is switched off; the entrance is not', async () => {
    await startStreet({ tables: streetTables({ enabled: false }), currencies: { fame: 100 } });
    buildStreet({ [CAFE]: {} });
    expect([redPoints.hasShopEntryRedPoint(CAFE), redPoints.hasEntranceRedPoint()]).toEqual([false, true]);
  });
});

it('shows the income once the cap is full, also with nothing earned', async () => {
  await startStreet();
  buildStreet({}, { time: START_MS });
  expect(redPoints.hasIncomeRedPoint(START_MS + 5 * HOUR_MS)).toBe(false);
  buildStreet({ [CAFE]: {} }, { time: START_MS });
  expect([-60_000, 0].map((ms) => redPoints.hasIncomeRedPoint(START_MS + 4 * HOUR_MS + ms))).toEqual([false, true]);
});

it('says no before anything is loaded', () => {
  AppRuntime.clear();
  const answers = [redPoints.hasAnyRedPoint(0), redPoints.hasShopEntryRedPoint(CAFE), redPoints.getDiscoveryCount()];
  expect(answers).toEqual([false, false, 0]);
});
