import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { Benchmark } from './Benchmark.ts';

const DEFAULT_RUNS = 300;
const WARM_UP_RUNS = 50;

interface Result {
  measurement: string;
  median: string;
  '95 of 100': string;
  worst: string;
  limit: string;
}

async function timeRuns(benchmark: Benchmark): Promise<number[]> {
  const runs = benchmark.runs ?? DEFAULT_RUNS;
  const end = await benchmark.setup?.();
  const times: number[] = [];
  for (let i = -Math.min(WARM_UP_RUNS, runs); i < runs; i++) {
    const start = performance.now();
    await benchmark.run?.();
    if (i >= 0) times.push(performance.now() - start);
  }
  end?.();
  return times;
}

async function measure(benchmark: Benchmark): Promise<Result> {
  const times = benchmark.samples ? await benchmark.samples() : await timeRuns(benchmark);
  times.sort((a, b) => a - b);
  const at = (share: number) => times[Math.min(times.length - 1, Math.floor(times.length * share))]!;
  const median = at(0.5);
  const isTooSlow = benchmark.limit !== undefined && median > benchmark.limit;
  if (isTooSlow) process.exitCode = 1;
  const show = (value: number) => `${value.toFixed(3)} ${benchmark.unit}`;
  return {
    measurement: benchmark.name,
    median: show(median),
    '95 of 100': show(at(0.95)),
    worst: show(at(1)),
    limit: benchmark.limit === undefined ? '' : `${show(benchmark.limit)}${isTooSlow ? ' exceeded' : ''}`,
  };
}

const folder = new URL('.', import.meta.url);
/** `npm run bench -- engine` runs only the files whose name holds "engine". */
const wanted = process.argv[2] ?? '';
const files = readdirSync(fileURLToPath(folder)).filter((file) => file.endsWith('.bench.ts') && file.includes(wanted));
const results: Result[] = [];
for (const file of files.sort()) {
  const start = performance.now();
  const { default: exported } = (await import(new URL(file, folder).href)) as { default: Benchmark | Benchmark[] };
  for (const benchmark of [exported].flat()) results.push(await measure(benchmark));
  console.log(`› ${file.replace('.bench.ts', '')}, ${Math.ceil((performance.now() - start) / 1000)} s`);
}
console.table(Object.fromEntries(results.map(({ measurement, ...values }) => [measurement, values])));
