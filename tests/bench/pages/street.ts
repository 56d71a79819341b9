import { engine } from '@engine';
import { GUIDE_SEEN_KEY } from '@game/Script/prefab/foodStreet/scene/FoodStreetFirstGuide';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { notifyAtmosphereWeatherChanged, setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { getStreetConfig } from '@loader/service/street/openShops';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { writePreference } from '@loader/settings/devicePreferences';
import { startBoard } from './startBoard.ts';

const RUNS = 120;
const FULL_CROWD = 27;

const { frames, pass } = await startBoard();
const find = (name: string) => engine.scene!.findDescendant(name);

const shops = getStreetConfig();
buildStreet(Object.fromEntries(shops.getShopIds().map((id) => [id, { level: shops.getShopMaxLevel(id) }])));
writePreference(GUIDE_SEEN_KEY, '1');
setAtmosphereMode('night');
await frames(5);

// The development server's modules have filled the browser's list.
performance.clearResourceTimings();
EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
while (!find('foodStreetMain') || find('curtain')) await frames(1);
// Unseen, as drawing the whole screen takes long without a graphics card.
const street = find('foodStreetMain')!;
street.opacity = 0;
while (find('npcNode')!.childrenCount < FULL_CROWD) {
  pass(0.4);
  await frames(1);
}
street.opacity = 255;
const bytes = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
  .filter(({ name }) => name.includes('/bundles/') && !name.includes('/audioBundle/'))
  .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
Object.assign(window, { fetched: [bytes / 1024] });

notifyAtmosphereWeatherChanged('drizzle');
await frames(10);
const frameTimes: number[] = [];
await frames(RUNS, (time) => frameTimes.push(time));
Object.assign(window, { frameTimes });
