import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';

/**
 * Runs `jobs` through the default export of a module on several threads, each taking the next job when it is free.
 * Answers the results in the order of the jobs.
 */
export async function inParallel<Job, Result>(module: URL, jobs: readonly Job[]): Promise<Result[]> {
  const results: Result[] = new Array(jobs.length);
  let next = 0;
  const runThread = () =>
    new Promise<void>((resolve, reject) => {
      const thread = new Worker(new URL('thread.mjs', import.meta.url), { workerData: module.href });
      let current = 0;
      const takeNext = () => {
        if (next === jobs.length) {
          thread.terminate().then(() => resolve(), reject);
          return;
        }
        current = next++;
        thread.postMessage(jobs[current]);
      };
      thread.on('message', (result: Result) => {
        results[current] = result;
        takeNext();
      });
      thread.on('error', reject);
      takeNext();
    });
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), jobs.length) }, runThread));
  return results;
}
