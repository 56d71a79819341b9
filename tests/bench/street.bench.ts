import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const STREET = 'street on a rainy night with all shops and the full crowd, in Chromium';

export default [
  {
    name: `${STREET}: frame with drawing`,
    unit: 'ms',
    limit: 3,
    samples: () => timesInBrowser('street', 'frameTimes'),
  },
  { name: `${STREET}: pictures fetched`, unit: 'KB', limit: 1500, samples: () => timesInBrowser('street', 'fetched') },
] satisfies Benchmark[];
