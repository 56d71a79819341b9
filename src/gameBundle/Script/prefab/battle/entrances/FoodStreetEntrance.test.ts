import type { HeadlessGame } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, MOCHA, streetTables } from '@loader/service/street/testing/streetTables';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, expect, it } from 'vitest';
import { endGame } from '../../../scene/testing/endGame';
import { enterStreet, startBarWithStreet } from '../../foodStreet/testing/visitStreet';

let game: HeadlessGame;

afterEach(() => endGame(game));

function entrance(): string {
  if (!game.find('FoodStreetBtn').active) return 'hidden';
  return game.find('FoodStreetBtn/red').active ? 'red' : 'plain';
}

it('appears with the fifth element, and lights up when the first shop can open', async () => {
  const tables = streetTables();
  const withoutStarters = tables.game_config!.filter(({ section }) => section !== 'root');
  const bar = await startBarWithStreet({}, { discovered: [], tables: { ...tables, game_config: withoutStarters } });
  ({ game } = bar);
  const seen = [];
  for (const count of [4, 5, tables.elements!.length]) {
    const discoveredIds = tables.elements!.slice(0, count).map(({ id }) => id!);
    bar.world.data.discoveryModel.hydrate(discoveredIds);
    EventManager.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds });
    await game.run(0.1);
    seen.push(entrance());
  }
  expect(seen).toEqual(['hidden', 'plain', 'red']);
});

it('lights up when the till is full, and when fame pays for a project', async () => {
  const bar = await startBarWithStreet({}, { discovered: [MOCHA] });
  ({ game } = bar);
  const stock = () => buildStreet({ [CAFE]: { signature: [MOCHA] } }, { time: SystemTimeManager.getNowMs() });
  const seen = [];
  for (const happen of [
    stock,
    () => SystemTimeManager.init(SystemTimeManager.getNowMs() + 4 * 3_600_000),
    stock,
    () => bar.world.data.addCurrency('fame', 10),
  ]) {
    happen();
    await game.run(1.05);
    seen.push(entrance());
  }
  expect(seen).toEqual(['plain', 'red', 'plain', 'red']);
});

it('opens the street on request while it is hidden itself', async () => {
  ({ game } = await startBarWithStreet({}, { discovered: [] }));
  game.find('FoodStreetBtn').active = false;
  expect((await enterStreet(game)).zIndex).toBe(300);
});

it('leaves no street behind that arrives after the bar has gone', async () => {
  ({ game } = await startBarWithStreet());
  EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
  game.find('battleMain').destroy();
  await game.run(1);
  expect(game.query('foodStreetMain')).toBeNull();
});
