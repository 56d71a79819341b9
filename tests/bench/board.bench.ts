import { benchmarksOf } from './timesInBrowser.ts';

const inBrowser = benchmarksOf('board', 'board at 1,500 discoveries, in Chromium');

export default [
  inBrowser('idle frame with drawing', 'idleTimes', 3),
  inBrowser('refresh', 'refreshTimes', 10),
  inBrowser('refresh after an element went into a slot', 'selectionTimes', 10),
];
