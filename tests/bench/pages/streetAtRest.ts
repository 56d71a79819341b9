import { installHost } from '@engine';
import { HOUR_MS } from '@loader/common/timeUnits';
import {
  type AtmosphereMode,
  getActiveAtmosphereWeather,
  setAtmosphereMode,
} from '@loader/service/ambience/AtmosphereTimePeriod';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { ManualClock, SeededRandom, START_OF_TESTS_MS } from '../../../src/engine/testing/ManualClock.ts';
import { openFullStreet } from './openFullStreet.ts';
import { startBoard } from './startBoard.ts';

/** Long enough for the passers-by to chatter, come and go as much as they always do. */
const SECONDS = 30;
const FRAME = 1 / 60;

/** Pixels, in this frame. The painting itself would only take time here, so each part of the screen is just cleared. */
let painted = 0;
const { prototype } = WebGL2RenderingContext;
prototype.drawElements = () => {};
prototype.clear = function () {
  const [, , width, height] = this.getParameter(this.SCISSOR_BOX);
  painted += width * height;
};

const running = await startBoard();
const { width, height } = document.querySelector('canvas')!;
const clock = new ManualClock(START_OF_TESTS_MS);
installHost({ clock, random: new SeededRandom(1) });
// The weather follows the corrected clock.
SystemTimeManager.init(START_OF_TESTS_MS);
while (getActiveAtmosphereWeather() !== 'clear') SystemTimeManager.init(SystemTimeManager.getNowMs() + HOUR_MS);
await openFullStreet(running);

async function run(seconds: number, watch?: () => void): Promise<void> {
  for (let frame = 0; frame < seconds * 60; frame++) {
    painted = 0;
    clock.advance(FRAME);
    running.pass(FRAME);
    watch?.();
    // Files may arrive.
    if (frame % 30 === 0) await new Promise(requestAnimationFrame);
  }
}

/** Frames drawn in a second, and the percentage of the screen painted in each: at noon, and at night. */
const atRest: number[] = [];
for (const mode of ['day', 'night'] satisfies AtmosphereMode[]) {
  setAtmosphereMode(mode);
  await run(3);
  const shares: number[] = [];
  await run(SECONDS, () => {
    if (painted > 0) shares.push(painted / (width * height));
  });
  atRest.push(shares.length / SECONDS, (100 * shares.reduce((sum, share) => sum + share, 0)) / shares.length);
}
Object.assign(window, { atRest });
