import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const inBrowser = (what: string, variable: string, limit: number): Benchmark => ({
  name: `shop menu with 1,751 drinks, in Chromium: ${what}`,
  unit: 'ms',
  limit,
  samples: () => timesInBrowser('shopMenu', variable),
});

export default [inBrowser('frame of a flicked list', 'scrollTimes', 4), inBrowser('a typed letter', 'searchTimes', 16)];
