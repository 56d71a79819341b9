import { startEngine } from './engine/host/startEngine';
import { registerBundles } from './registerBundles';

registerBundles();

const parent = document.getElementById('game')!;
const options = { firstBundles: ['loaderBundle'] };

// Nothing here may wait at the top level: code that is fetched later waits for this module to end.
if (new URLSearchParams(location.search).has('manualClock')) {
  // For tests, which step the game's time themselves.
  void import('./engine/host/ManualGame').then(async ({ ManualGame }) => {
    Object.assign(window, { __game: await ManualGame.start(parent, options) });
  });
} else {
  void startEngine(parent, options);
}
