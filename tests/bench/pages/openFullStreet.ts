import { engine, type GameNode } from '@engine';
import { FoodStreetNpcArea } from '@game/Script/prefab/foodStreet/crowd/FoodStreetNpcArea';
import { GUIDE_SEEN_KEY } from '@game/Script/prefab/foodStreet/scene/FoodStreetFirstGuide';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { getStreetConfig } from '@loader/service/street/openShops';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { writePreference } from '@loader/settings/devicePreferences';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import type { RunningBoard } from './startBoard.ts';

/** The street with all shops at their highest level and everybody in it. */
export async function openFullStreet({ frames, pass }: RunningBoard): Promise<GameNode> {
  const find = (name: string) => engine.scene!.findDescendant(name);
  const shops = getStreetConfig();
  const plan = Object.fromEntries(shops.getShopIds().map((id) => [id, { level: shops.getShopMaxLevel(id) }]));
  // The till has begun to fill.
  buildStreet(plan, { time: SystemTimeManager.getNowMs() - 3_600_000 });
  writePreference(GUIDE_SEEN_KEY, '1');
  await frames(5);

  EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
  while (!find('foodStreetMain') || find('curtain')) await frames(1);
  // Unseen, as drawing the whole screen takes long without a graphics card.
  const street = find('foodStreetMain')!;
  street.opacity = 0;
  // Low windows don't show all places where people walk.
  const areas = street.getComponentsInChildren(FoodStreetNpcArea);
  const fullCrowd = areas.reduce((sum, { maxNpcCount }) => sum + maxNpcCount, 0);
  while (find('npcNode')!.childrenCount < fullCrowd) {
    pass(0.4);
    await frames(1);
  }
  street.opacity = 255;
  return street;
}
