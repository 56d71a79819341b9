import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { FoodStreetOpeningRedPoint } from '@loader/service/street/FoodStreetOpeningRedPoint';
import { getStreetConfig } from '@loader/service/street/openShops';
import { FoodStreetBanquet } from '@loader/service/street/party/FoodStreetBanquet';
import { openShop } from '@loader/service/street/shopOpening';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { realTables } from '../realTables.ts';
import type { Benchmark } from './Benchmark.ts';

async function discoverAll(): Promise<undefined> {
  const tables = realTables();
  await FixtureWorld.create({ tables, discovered: tables.elements!.map(({ id }) => id!) });
}

const recommendation: Benchmark = {
  name: 'blackboard: recommend and save out of 1,751 drinks',
  unit: 'ms',
  limit: 50,
  runs: 50,
  setup: discoverAll,
  run: () => void StreetBlackboardService.autoRecommendAndSave(),
};

const bestPick: Benchmark = {
  name: 'party: the best pick out of 1,751 drinks, for the slowest of the thirty parties',
  unit: 'ms',
  limit: 50,
  async samples() {
    await discoverAll();
    const days = Array.from({ length: 30 }, (_, day) => `${Number(SystemTimeManager.getTodayKey()) + day * 86_400}`);
    const time = (day: string) => {
      const start = performance.now();
      FoodStreetBanquet.selectBestDishes(day);
      return performance.now() - start;
    };
    return Array.from({ length: 9 }, () => Math.max(...days.map(time)));
  },
};

const redPoints = new FoodStreetOpeningRedPoint();

const polling: Benchmark = {
  name: 'street: the red points of sixteen shops, as asked every second',
  unit: 'ms',
  limit: 2,
  async setup() {
    await discoverAll();
    for (const shopId of getStreetConfig().getShopIds()) openShop(shopId);
  },
  run() {
    redPoints.hasIncomeRedPoint(SystemTimeManager.getNowMs());
    for (const shopId of getStreetConfig().getShopIds()) redPoints.hasShopEntryRedPoint(shopId);
  },
};

export default [recommendation, bestPick, polling];
