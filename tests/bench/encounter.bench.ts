import { DiscountedPurchaseQuotes } from '@loader/service/element/purchaseQuote';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { setActiveAdvisor } from '@loader/service/journal/setActiveAdvisor';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { realTables } from '../realTables.ts';
import type { Benchmark } from './Benchmark.ts';

let player: EncounterPlayer;

async function setup(): Promise<undefined> {
  player = new EncounterPlayer(await FixtureWorld.create({ tables: realTables() }), 150);
  player.gain('effect_purchase_discount_ii');
  setActiveAdvisor('zhou');
}

const encounter: Benchmark = {
  name: 'encounter: built and saved at 150 drinks',
  unit: 'ms',
  limit: 8,
  setup,
  run: () => void player.meet('II', Math.random()),
};

const prices: Benchmark = {
  name: 'encounter: all prices of the drawer with an advisor and a discount',
  unit: 'ms',
  limit: 4,
  setup,
  run() {
    const { config, data } = player.world;
    new DiscountedPurchaseQuotes(config.elementConfigRepo).get(data.discoveryModel.getSnapshot());
  },
};

export default [encounter, prices];
