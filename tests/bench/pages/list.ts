/*
 * Starts the engine with nothing but the card list and times 400 frames, each with its fling. It
 * also checks that scrolling reuses nodes instead of making ever more.
 */
import { engine, Scene } from '@engine';
import { loadKitPictures } from '@loader/kit';
import { startEngine } from '../../../src/engine/host/startEngine.ts';
import { cardList } from '../cardList.ts';

const warmUp = 50;
const frames = 400;

let fling = () => {};
const { step, fonts } = await startEngine(document.getElementById('game')!, {
  manualFrames: true,
  scene: async () => {
    await loadKitPictures();
    const scene = new Scene('list');
    fling = cardList(scene).fling;
    return scene;
  },
});
await fonts;

const nodes = new Set<number>();
const times: number[] = [];
// Runs -50 to -1 warm up: they fling and draw like the others but leave no time and no node count.
for (let i = -warmUp; i < frames; i++) {
  const start = performance.now();
  fling();
  step(1 / 60);
  if (i >= 0) {
    times.push(performance.now() - start);
    nodes.add(engine.counts().nodes);
  }
  await new Promise(requestAnimationFrame);
}
// One more row is in view when a row is cut at both ends of the list.
if (Math.max(...nodes) - Math.min(...nodes) > 60) throw new Error(`the list makes nodes: ${[...nodes]}`);
Object.assign(window, { frameTimes: times });
