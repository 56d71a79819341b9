import { startEngine } from './engine/host/startEngine';
import { registerBundles } from './registerBundles';

registerBundles();
const parent = document.getElementById('game')!;

if (new URLSearchParams(location.search).has('manualClock')) {
  // For tests, which step the game's time themselves.
  const { ManualGame } = await import('./engine/host/ManualGame');
  Object.assign(window, { __game: await ManualGame.start(parent) });
} else {
  await startEngine(parent);
}
