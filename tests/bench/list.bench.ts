import { type HeadlessGame, startHeadless } from '@engine/testing';
import { loadKitPictures } from '@loader/kit';
import { chromium } from 'playwright-core';
import { createServer } from 'vite';
import { buildAssets } from '../../tools/build-assets';
import { findChromium } from '../../tools/setup/chromium.mjs';
import type { Benchmark } from './Benchmark';
import { cardList, cardsInRow, rowCount } from './cardList';

const what = `list of ${rowCount} rows with ${cardsInRow} cards, flung end to end`;

let game: HeadlessGame;
let fling: () => void;

const headless: Benchmark = {
  name: `frame of a ${what}`,
  unit: 'ms',
  runs: 1000,
  limit: 4,
  async setup() {
    game = startHeadless({ frame: { width: 1080, height: 2400 } });
    await loadKitPictures();
    fling = cardList(game.scene).fling;
    game.step();
    return () => game.dispose();
  },
  run() {
    fling();
    game.step();
  },
};

/** Script time of each frame, drawing included, as the page itself measures it. */
const inBrowser: Benchmark = {
  name: `the same in Chromium`,
  unit: 'ms',
  limit: 4,
  async samples() {
    await buildAssets();
    const server = await createServer({ logLevel: 'error', server: { port: 0, hmr: false } });
    await server.listen();
    const browser = await chromium.launch({ executablePath: await findChromium() });
    try {
      // A small window: the pixels are painted by the same processor that runs the scripts.
      const page = await browser.newPage({ viewport: { width: 360, height: 800 } });
      await page.goto(new URL('tests/bench/pages/list.html', server.resolvedUrls!.local[0]).href);
      await page.waitForFunction(() => 'frameTimes' in window, null, { timeout: 120_000 });
      return await page.evaluate(() => (window as unknown as { frameTimes: number[] }).frameTimes);
    } finally {
      await browser.close();
      await server.close();
    }
  },
};

export default [headless, inBrowser];
