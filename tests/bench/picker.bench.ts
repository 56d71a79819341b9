import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

export default [
  {
    name: 'drink picker with every drink, in Chromium: frame while it is flung',
    unit: 'ms',
    limit: 4,
    samples: () => timesInBrowser('picker', 'scrollTimes'),
  },
] satisfies Benchmark[];
