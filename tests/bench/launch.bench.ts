import { type Browser, chromium, type Page } from 'playwright-core';
import { findChromium } from '../../tools/setup/chromium.mjs';
import { buildPages } from '../browser/buildPages';
import type { Benchmark } from './Benchmark';

const RUNS = 7;

/** Opens pages of the production build in a real browser, each with an empty cache. */
async function inChromium(measure: (open: () => Promise<Page>, address: string) => Promise<number>): Promise<number[]> {
  const pages = await buildPages();
  let browser: Browser | null = null;
  try {
    browser = await chromium.launch({
      executablePath: await findChromium(),
      args: ['--disable-background-networking', '--disable-quic'],
    });
    const open = async () => (await browser!.newContext({ viewport: { width: 540, height: 960 } })).newPage();
    const samples: number[] = [];
    for (let i = 0; i < RUNS; i++) {
      samples.push(await measure(open, pages.address));
      for (const context of browser.contexts()) await context.close();
    }
    return samples;
  } finally {
    await browser?.close();
    await pages.close();
  }
}

const reports = (page: Page, text: string) => page.waitForEvent('console', (message) => message.text().includes(text));

/** Time from an action until its sign. */
async function timeUntil(sign: Promise<unknown>, act: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await Promise.all([act(), sign]);
  return performance.now() - start;
}

const loadingScreen: Benchmark = {
  name: 'loading screen, counted from the first frame of a page that only starts the renderer',
  unit: 'ms',
  limit: 500,
  samples: () =>
    inChromium(async (open, address) => {
      const empty = await open();
      const least = await timeUntil(reports(empty, 'first frame'), () =>
        empty.goto(`${address}tests/browser/pages/empty.html`, { waitUntil: 'commit' }),
      );
      const game = await open();
      // The title's picture is asked for in the frame in which the loading screen appears.
      const shown = await timeUntil(game.waitForRequest(/fbeedc/), () => game.goto(address, { waitUntil: 'commit' }));
      return shown - least;
    }),
};

const mainScene: Benchmark = {
  name: 'main scene, counted from the last tap',
  unit: 'ms',
  limit: 3000,
  samples: () =>
    inChromium(async (open, address) => {
      const page = await open();
      await Promise.all([reports(page, 'isDebugMode'), page.goto(address)]);
      await page.waitForTimeout(1000);
      // The music begins as soon as the bar stands. The tap is on the button of the account entry.
      return timeUntil(page.waitForRequest(/bgm/), () => page.mouse.click(270, 682));
    }),
};

export default [loadingScreen, mainScene];
