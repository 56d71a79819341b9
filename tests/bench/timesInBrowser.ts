import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { buildAssets } from '../../tools/build-assets.ts';
import { findChromium } from '../../tools/setup/chromium.mjs';

/** Runs a script of tests/bench/pages in Chromium and answers the script times that it leaves in a global variable. */
export async function timesInBrowser(script: string, variable: string): Promise<number[]> {
  await buildAssets();
  const server = await createServer({ logLevel: 'error', server: { port: 0, hmr: false } });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await findChromium() });
  try {
    const tab = await browser.newPage({ viewport: { width: 1080, height: 2400 } });
    const failure = new Promise((_, reject) => tab.once('pageerror', reject));
    await tab.goto(new URL(`tests/bench/pages/index.html?${script}`, server.resolvedUrls!.local[0]).href);
    await Promise.race([failure, tab.waitForFunction((name) => name in window, variable, { timeout: 120_000 })]);
    return await tab.evaluate((name) => (window as unknown as Record<string, number[]>)[name]!, variable);
  } finally {
    await browser.close();
    await server.close();
  }
}
