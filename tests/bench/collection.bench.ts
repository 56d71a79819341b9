import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const inBrowser = (what: string, variable: string, limit: number): Benchmark => ({
  name: `collection at 1,500 discoveries, in Chromium: ${what}`,
  unit: 'ms',
  limit,
  samples: () => timesInBrowser('collection', variable),
});

export default [
  inBrowser('open the book', 'openTimes', 100),
  inBrowser('frame of a page under the finger', 'pullTimes', 4),
  inBrowser('turn to another volume', 'turnTimes', 16),
];
