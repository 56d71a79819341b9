import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const inBrowser = (what: string, variable: string, limit: number): Benchmark => ({
  name: `journal at 1,500 discoveries, in Chromium: ${what}`,
  unit: 'ms',
  limit,
  samples: () => timesInBrowser('journal', variable),
});

export default [
  inBrowser('open it', 'openTimes', 50),
  inBrowser('turn to the longest tab', 'turnTimes', 50),
  inBrowser('frame of that tab under the finger', 'pullTimes', 4),
  inBrowser('make a new counter order', 'orderTimes', 8),
];
