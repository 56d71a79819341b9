import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const inBrowser = (what: string, variable: string, limit: number): Benchmark => ({
  name: `board at 1,500 discoveries, in Chromium: ${what}`,
  unit: 'ms',
  limit,
  samples: () => timesInBrowser('board', variable),
});

export default [
  inBrowser('idle frame with drawing', 'idleTimes', 3),
  inBrowser('refresh', 'refreshTimes', 10),
  inBrowser('refresh after an element went into a slot', 'selectionTimes', 10),
];
