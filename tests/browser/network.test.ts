import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gunzipSync, gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import { publicDir } from '../../tools/bundles/paths.ts';
import { closeBrowser, type PageOptions } from './BrowserGame.ts';
import { buildPage } from './buildPages.ts';
import { SitePlayer } from './SitePlayer.ts';
import { serveFolder } from './serveFolder.ts';

const folder = mkdtempSync(join(tmpdir(), 'bar-network-'));
const site = join(folder, 'site');
let server: Awaited<ReturnType<typeof serveFolder>>;
let isRefused: (path: string) => boolean = () => false;
let player: SitePlayer;
let page: Page;

beforeAll(async () => {
  await buildPage('index.html', site);
  server = await serveFolder(site, (path) => (isRefused(path) ? 'refuse' : 'serve'));
});
afterEach(async () => {
  isRefused = () => false;
  await page.context().close();
});
afterAll(async () => {
  await closeBrowser();
  await server.close();
  rmSync(folder, { recursive: true });
});

async function open(prepare?: PageOptions['prepare']): Promise<void> {
  player = await SitePlayer.open(server.address, { prepare });
  page = player.page;
}

it('reaches the same board when every file fails once', async () => {
  const asked = new Set<string>();
  isRefused = (path) => !asked.add(path);
  await open();
  await player.logIn();
  await player.waitToSee(['咖啡豆']);
  await page.evaluate(() => window.__game.run(2));
  const board = await player.look();
  await page.context().close();

  const tries = new Map<string, number>();
  isRefused = (path) => {
    tries.set(path, (tries.get(path) ?? 0) + 1);
    return tries.get(path) === 1 && path !== '/' && !path.includes('ManualGame');
  };
  await open();
  await player.logIn();
  await player.waitToSee(board);
  await player.patiently(async () => {
    await player.look();
    expect([...asked].filter((path) => !path.includes('ManualGame') && (tries.get(path) ?? 0) < 2)).toEqual([]);
  });
});

it('shows the names of a new deployment, though the browser keeps every file', async () => {
  await open();
  await player.logIn();
  await player.waitToSee(['咖啡豆']);

  const changed = join(folder, 'public');
  cpSync(publicDir, changed, { recursive: true });
  const tables = join(changed, 'bundles/loaderBundle/tables/tables.pack');
  writeFileSync(tables, gzipSync(gunzipSync(readFileSync(tables)).toString().replaceAll('咖啡豆', '咖啡果')));
  await buildPage('index.html', site, { publicDir: changed });
  await page.goto(page.url());
  await player.logIn();
  await player.waitToSee(['咖啡果']);
});

it.each([
  ['the browser forbids storage', 'get() { throw new DOMException("Access is denied", "SecurityError"); }'],
  ['an app has not switched storage on', 'value: null'],
])('plays from memory where %s, and says so', async (_, property) => {
  await open((context) => context.addInitScript(`Object.defineProperty(window, 'localStorage', { ${property} });`));
  await player.logIn();
  await player.waitToSee(['进度不会保留']);
  await player.tapThrough('sureBtn', 'tutorialDialogView');
  expect(await page.evaluate(() => window.__game.errors)).toEqual([]);
});

it('says so when the entry script never comes, and begins again at a tap', async () => {
  isRefused = (path) => path.endsWith('.js');
  await open();
  await page.getByText('游戏加载失败').waitFor();
  isRefused = () => false;
  await page.mouse.click(100, 100);
  await player.logIn();
});
