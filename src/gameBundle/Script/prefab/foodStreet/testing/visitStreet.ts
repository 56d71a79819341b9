import type { GameNode } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { buildStreet, type StreetPlan } from '@loader/service/street/testing/buildStreet';
import { ALL_DRINKS, streetTables } from '@loader/service/street/testing/streetTables';
import { type MainSceneOptions, type RunningMainScene, startMainScene } from '../../../scene/testing/startMainScene';
import { GUIDE_SEEN_KEY } from '../scene/FoodStreetFirstGuide';

/** The bar of a player who has that street and knows its guide. */
export async function startBarWithStreet(
  plan: StreetPlan = {},
  options: MainSceneOptions = {},
): Promise<RunningMainScene> {
  const running = await startMainScene({ tables: streetTables(), discovered: ALL_DRINKS, ...options }, (game) => {
    game.addAsset('gameBundle', 'spine/yanhua/yanhua', 'flipBook', { animation: { frames: [null, null], fps: 2 } });
    game.storage.setItem(GUIDE_SEEN_KEY, '1');
  });
  buildStreet(plan);
  return running;
}

/** Ends when the street stands. */
export async function enterStreet(game: HeadlessGame): Promise<GameNode> {
  EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
  await game.run(0.7);
  return game.find('foodStreetMain');
}

/** The player stands in the street. */
export async function visitStreet(plan: StreetPlan = {}, options: MainSceneOptions = {}): Promise<RunningMainScene> {
  const running = await startBarWithStreet(plan, options);
  await enterStreet(running.game);
  return running;
}
