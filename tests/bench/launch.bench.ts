import type { engine } from '@engine';
import { BundleName } from '@loader/resource/BundleName';
import { LATE_ITEM_ICON_BUNDLE_NAMES } from '@loader/util/ItemIconLoadPolicy';
import type { BrowserContext, Page } from 'playwright-core';
import type { Plugin } from 'vite';
import { buildPages } from '../browser/buildPages.ts';
import { launchChromium } from '../launchChromium.ts';
import type { Benchmark } from './Benchmark.ts';

declare global {
  interface Window {
    /** The running game, for looking only. */
    __engine?: typeof engine;
    __tapped: number;
  }
}

const RUNS = 9;
const WIDTH = 540;
const HEIGHT = 960;
/** Design units are twice as many as the pixels of this page. */
const UNITS = 1080 / WIDTH;
/** What the game goes on fetching while the player is at the account entry. */
const BACKGROUND_BUNDLES = [...LATE_ITEM_ICON_BUNDLE_NAMES, BundleName.CulinaryEncounterBundle];

interface Launch {
  /** Milliseconds by which it comes later than the picture of a page that only starts the renderer. */
  loadingScreen: number;
  /** Milliseconds from the tap on the login button. */
  mainScene: number;
  /** Kilobytes until then, without the background bundles. */
  transferred: number;
}

const showEngine: Plugin = {
  name: 'show-engine',
  transform: {
    filter: { id: /src[\\/]main\.ts$/ },
    handler: (code) => `${code}\nimport { engine } from '@engine';\nwindow.__engine = engine;`,
  },
};

/** Time on the page's clock at which a node of the game, or without a name the empty page's picture, has been shown. */
function timeShown(page: Page, node: string): Promise<number> {
  return page.evaluate(async (name) => {
    while (!(name ? window.__engine?.scene?.findDescendant(name)?.activeInHierarchy : document.title)) {
      await new Promise(requestAnimationFrame);
    }
    // The next frame begins when this one has been handed to the screen.
    await new Promise(requestAnimationFrame);
    return performance.now();
  }, node);
}

/** Answers how many bytes the page has fetched so far. */
async function countBytes(context: BrowserContext, page: Page): Promise<() => number> {
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  const counted = new Set<string>();
  let bytes = 0;
  session.on('Network.requestWillBeSent', ({ requestId, request }) => {
    const isBackground = BACKGROUND_BUNDLES.some((bundle) => request.url.includes(`/${bundle}/`));
    if (!isBackground && !request.url.startsWith('data:')) counted.add(requestId);
  });
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (counted.has(requestId)) bytes += encodedDataLength;
  });
  return () => bytes;
}

async function tapLogin(page: Page): Promise<void> {
  const { x, y } = await page.evaluate(() => {
    addEventListener('pointerup', (event) => Object.assign(window, { __tapped: event.timeStamp }), { capture: true });
    return window.__engine!.scene!.findDescendant('loginBtn')!.worldPosition();
  });
  await page.mouse.click(WIDTH / 2 + x / UNITS, HEIGHT / 2 - y / UNITS);
}

/** Launches of the production build in a real browser, each with an empty cache and beside an empty page. */
async function measureLaunches(): Promise<Launch[]> {
  const pages = await buildPages([showEngine]);
  const browser = await launchChromium();
  const inNewContext = async <T>(measure: (context: BrowserContext, page: Page) => Promise<T>): Promise<T> => {
    const context = await browser.newContext({ viewport: { width: WIDTH, height: HEIGHT } });
    const result = await measure(context, await context.newPage());
    await context.close();
    return result;
  };
  const timeEmptyPage = () =>
    inNewContext(async (_context, page) => {
      await page.goto(`${pages.address}tests/browser/pages/empty.html`, { waitUntil: 'commit' });
      return timeShown(page, '');
    });
  const launch = (least: number) =>
    inNewContext(async (context, page) => {
      const bytes = await countBytes(context, page);
      await page.goto(pages.address, { waitUntil: 'commit' });
      const loadingScreen = (await timeShown(page, 'progressLab')) - least;
      await timeShown(page, 'loginBtn');
      await tapLogin(page);
      const shown = await timeShown(page, 'battleMain');
      const transferred = bytes() / 1024;
      return { loadingScreen, mainScene: shown - (await page.evaluate(() => window.__tapped)), transferred };
    });
  try {
    // The browser's own first page takes longer than all others.
    await timeEmptyPage();
    const launches: Launch[] = [];
    while (launches.length < RUNS) launches.push(await launch(await timeEmptyPage()));
    return launches;
  } finally {
    await browser.close();
    await pages.close();
  }
}

let launches: Promise<Launch[]> | null = null;

async function samplesOf(measurement: keyof Launch): Promise<number[]> {
  launches ??= measureLaunches();
  return (await launches).map((launch) => launch[measurement]);
}

const benchmarks: Benchmark[] = [
  {
    name: 'loading screen, counted from the first frame of a page that only starts the renderer',
    unit: 'ms',
    limit: 500,
    samples: () => samplesOf('loadingScreen'),
  },
  { name: 'main scene, counted from the last tap', unit: 'ms', limit: 3000, samples: () => samplesOf('mainScene') },
  {
    name: 'transferred before the main scene',
    unit: 'KB',
    limit: 3200,
    samples: () => samplesOf('transferred'),
  },
];

export default benchmarks;
