import { benchmarksOf } from './timesInBrowser.ts';

const inBrowser = benchmarksOf('journal', 'journal at 1,500 discoveries, in Chromium');

export default [
  inBrowser('open it', 'openTimes', 50),
  inBrowser('turn to the longest tab', 'turnTimes', 50),
  inBrowser('frame of that tab under the finger', 'pullTimes', 4),
  inBrowser('make a new counter order', 'orderTimes', 8),
];
