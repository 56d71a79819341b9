import { startEngine } from './engine/host/startEngine';
import { registerBundles } from './registerBundles';

registerBundles();
// The first screen's code arrives while the engine starts.
void import('./resources/scene/start');
void import('./loaderBundle/prefab/firstNode');

const parent = document.getElementById('game')!;
const options = { firstBundles: ['loaderBundle'] };

if (new URLSearchParams(location.search).has('manualClock')) {
  // For tests, which step the game's time themselves.
  const { ManualGame } = await import('./engine/host/ManualGame');
  Object.assign(window, { __game: await ManualGame.start(parent, options) });
} else {
  await startEngine(parent, options);
}
