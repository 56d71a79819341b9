import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { buildAssets } from '../../tools/build-assets.ts';
import { findChromium } from '../../tools/setup/chromium.mjs';
import { buildPage } from '../browser/buildPages.ts';
import { serveFolder } from '../browser/serveFolder.ts';
import { runOnScriptPage, SCRIPT_PAGE } from '../scriptPage.ts';
import type { Benchmark } from './Benchmark.ts';

const BROWSER_FLAGS = [
  '--headless',
  // Few pixels, or drawing without a graphics card takes too long. Icons are painted as large as for 1080 of them.
  '--window-size=500,1200',
  '--enable-logging=stderr',
  '--enable-unsafe-swiftshader',
  '--autoplay-policy=no-user-gesture-required',
  '--disable-background-networking',
  '--js-flags=--expose-gc',
  ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
];

/**
 * Megabytes that the page's process holds for itself, garbage included: what a browser's task manager shows, without the
 * browser's own program, which all its processes share. Read as Linux tells it.
 */
function measureRenderer(profile: string): number {
  const kilobytes = readdirSync('/proc').map((id) => {
    try {
      const command = readFileSync(`/proc/${id}/cmdline`, 'utf8');
      if (!command.includes('--type=renderer') || !command.includes(profile)) return 0;
      return Number(/RssAnon:\s*(\d+)/.exec(readFileSync(`/proc/${id}/status`, 'utf8'))![1]);
    } catch {
      return 0;
    }
  });
  if (!kilobytes.some(Boolean)) throw new Error("The page's process was not found");
  return Math.max(...kilobytes) / 1024;
}

/**
 * After each of the four passes, and at the end. The code is built, and nothing remote-controls the browser: unbundled
 * modules weigh more than the game, and a controlled page keeps a copy of every file that it has fetched.
 */
async function measureSizes(): Promise<number[]> {
  await buildAssets();
  const folder = mkdtempSync(join(tmpdir(), 'bar-memory-'));
  const profile = join(folder, 'profile');
  await buildPage(SCRIPT_PAGE, join(folder, 'site'), { plugins: [runOnScriptPage('tests/bench/pages/memory.ts')] });
  const server = await serveFolder(join(folder, 'site'));
  const address = server.address + SCRIPT_PAGE;
  const browser = spawn(await findChromium(), [...BROWSER_FLAGS, `--user-data-dir=${profile}`, address]);
  try {
    const sizes: number[] = [];
    for await (const line of createInterface(browser.stderr)) {
      if (line.includes('"Uncaught')) throw new Error(line);
      if (line.includes('"measure now')) sizes.push(measureRenderer(profile));
      if (line.includes('"measure now, the last time')) return sizes;
    }
    throw new Error('The browser has ended early');
  } finally {
    // Its other processes write to the profile for a moment longer than the first one.
    if (browser.kill()) await once(browser, 'close');
    await server.close();
    rmSync(folder, { recursive: true, maxRetries: 5 });
  }
}

let measured: Promise<number[]> | null = null;

function sizes(): Promise<number[]> {
  measured ??= measureSizes();
  return measured;
}

export default [
  {
    name: 'renderer process after four passes through all cards, the whole book and ten visits to the street',
    unit: 'MB',
    limit: 350,
    samples: async () => (await sizes()).slice(-1),
  },
  {
    name: 'renderer process: growth from the second pass to the fourth',
    unit: '%',
    limit: 5,
    async samples() {
      const [, second, , fourth] = await sizes();
      return [(fourth! / second! - 1) * 100];
    },
  },
] satisfies Benchmark[];
