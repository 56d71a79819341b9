/*
 * Measures the script time of frames on a board at its busiest: all decor of the catalogue bought,
 * at night, in drizzle. 45 untimed frames let the changes settle before 300 are timed.
 */
import { engine } from '@engine';
import { GameDataManager } from '@loader/data/GameDataManager';
import { notifyAtmosphereWeatherChanged, setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { purchaseDecor } from '@loader/service/counter/decor';
import { BAR_DECOR_CATALOG } from '@loader/service/counter/decorCatalog';
import { startBoard } from './startBoard.ts';

const RUNS = 300;
/** Long enough for everything to move in every frame: those between two beats cost less. */
const FRAME_SECONDS = 1 / 20;

const { frames, pass } = await startBoard();

for (const { id, price } of BAR_DECOR_CATALOG) {
  // Adds the price just before each purchase, so the balance the board starts with doesn't matter.
  GameDataManager.instance.addCurrency('soft_currency', price);
  purchaseDecor(id);
}
setAtmosphereMode('night');
notifyAtmosphereWeatherChanged('drizzle');
await frames(45);

const frameTimes: number[] = [];
while (frameTimes.length < RUNS) {
  const start = performance.now();
  pass(FRAME_SECONDS);
  frameTimes.push(performance.now() - start);
  // Waits outside the timed part, so the browser's own pace doesn't count.
  await new Promise(requestAnimationFrame);
}
// If one of these is absent or inactive, the page throws before it hands over any times.
for (const name of ['BattleRainLayer', 'ShopCatCompanion', 'Decor_decor_ceiling_neon']) {
  if (!engine.scene!.findDescendant(name)?.activeInHierarchy) throw new Error(`Measured without ${name}`);
}
Object.assign(window, { frameTimes });
