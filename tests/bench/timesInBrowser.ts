import { createServer } from 'vite';
import { buildAssets } from '../../tools/build-assets.ts';
import { launchChromium } from '../launchChromium.ts';
import { runOnScriptPage, SCRIPT_PAGE } from '../scriptPage.ts';
import type { Benchmark } from './Benchmark.ts';

/** Runs a script of tests/bench/pages in Chromium and answers the script times that it leaves in a global variable. */
export async function timesInBrowser(script: string, variable: string): Promise<number[]> {
  await buildAssets();
  const plugins = [runOnScriptPage(`tests/bench/pages/${script}.ts`)];
  const server = await createServer({ plugins, logLevel: 'error', server: { port: 0, hmr: false } });
  await server.listen();
  const browser = await launchChromium();
  try {
    const tab = await browser.newPage({ viewport: { width: 1080, height: 2400 } });
    const failure = new Promise((_, reject) => tab.once('pageerror', reject));
    await tab.goto(new URL(SCRIPT_PAGE, server.resolvedUrls!.local[0]).href);
    await Promise.race([failure, tab.waitForFunction((name) => name in window, variable, { timeout: 120_000 })]);
    return await tab.evaluate((name) => (window as unknown as Record<string, number[]>)[name]!, variable);
  } finally {
    await browser.close();
    await server.close();
  }
}

/** Makes the benchmarks of one such script, each named "title: what". */
export function benchmarksOf(script: string, title: string) {
  return (what: string, variable: string, limit: number): Benchmark => ({
    name: `${title}: ${what}`,
    unit: 'ms',
    limit,
    samples: () => timesInBrowser(script, variable),
  });
}
