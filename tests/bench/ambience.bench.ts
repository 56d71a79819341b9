import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

export default {
  name: 'bar on a rainy night with decor in every place and the cat, in Chromium: frame with drawing',
  unit: 'ms',
  limit: 1.5,
  samples: () => timesInBrowser('ambience', 'frameTimes'),
} satisfies Benchmark;
