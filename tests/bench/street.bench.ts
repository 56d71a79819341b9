import type { Benchmark } from './Benchmark.ts';
import { timesInBrowser } from './timesInBrowser.ts';

const STREET = 'street on a rainy night with all shops and the full crowd, in Chromium';

let measured: Promise<number[]> | null = null;

/** `index` is the figure's place among those that the page leaves. */
function atRest(index: number): () => Promise<number[]> {
  return async () => {
    measured ??= timesInBrowser('streetAtRest', 'atRest');
    return [(await measured)[index]!];
  };
}

export default [
  {
    name: `${STREET}: frame with drawing`,
    unit: 'ms',
    limit: 3,
    samples: () => timesInBrowser('street', 'frameTimes'),
  },
  { name: `${STREET}: pictures fetched`, unit: 'KB', limit: 1500, samples: () => timesInBrowser('street', 'fetched') },
  ...['at noon', 'on a clear night'].flatMap((time, index): Benchmark[] => [
    { name: `street at rest ${time}: frames drawn in a second`, unit: '', limit: 30, samples: atRest(2 * index) },
    {
      name: `street at rest ${time}: share of the screen painted in each`,
      unit: '%',
      limit: 20,
      samples: atRest(2 * index + 1),
    },
  ]),
] satisfies Benchmark[];
