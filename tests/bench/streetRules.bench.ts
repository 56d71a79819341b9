import { StreetBlackboardService } from '@loader/service/street/blackboard/StreetBlackboardService';
import { FoodStreetOpeningRedPoint } from '@loader/service/street/FoodStreetOpeningRedPoint';
import { getStreetConfig } from '@loader/service/street/openShops';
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

export default [recommendation, polling];
