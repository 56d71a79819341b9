// Runs one module's default export on the jobs that inParallel sends. Plain JavaScript, since a thread starts without
// the loader for TypeScript.
import { parentPort, workerData } from 'node:worker_threads';
import { register } from 'tsx/esm/api';

register();
const { default: run } = await import(workerData);
parentPort.on('message', async (job) => parentPort.postMessage(await run(job)));
