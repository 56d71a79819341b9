import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gunzipSync, gzipSync } from 'node:zlib';
import type { GameNode } from '@engine';
import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { publicDir } from '../../tools/bundles/paths.ts';
import { closeBrowser, openPage } from './BrowserGame.ts';
import { buildPage } from './buildPages.ts';
import { serveFolder } from './serveFolder.ts';

const PATIENTLY = { timeout: 90_000, interval: 20 };
const folder = mkdtempSync(join(tmpdir(), 'bar-network-'));
const site = join(folder, 'site');
let server: Awaited<ReturnType<typeof serveFolder>>;
let isRefused: (path: string) => boolean = () => false;
let page: Page;

beforeAll(async () => {
  await buildPage('index.html', site);
  server = await serveFolder(site, (path) => isRefused(path));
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

async function open(prepare?: (context: BrowserContext) => Promise<unknown>): Promise<void> {
  page = await openPage({ width: 270, height: 480, prepare: async (context) => void (await prepare?.(context)) });
  await page.goto(`${server.address}?manualClock`);
}

/** What shows after a few more frames: the nodes that have a picture, and all texts. */
const look = () =>
  page.evaluate(async () => {
    await window.__game.run(0.05);
    const shown = (node: GameNode): string[] => {
      if (!node.active) return [];
      const parts = node.components as readonly { string?: string; spriteFrame?: unknown }[];
      const own = parts.flatMap(({ string, spriteFrame }) => string || (spriteFrame ? node.name : []));
      return [...own, ...node.children.flatMap(shown)];
    };
    const faces = [...document.fonts].filter(({ status }) => status === 'loaded').map(({ family }) => family);
    return [...shown(window.__game.engine.scene!), ...faces];
  });

/** Goes on trying also while the page loads itself again. */
const waitToSee = (...names: string[]) =>
  vi.waitFor(async () => {
    const shown = await look();
    expect(names.filter((name) => !shown.includes(name))).toEqual([]);
    return shown;
  }, PATIENTLY);

function logIn(): Promise<void> {
  return vi.waitFor(async () => {
    await look();
    if (await page.evaluate(() => window.__game.has('battleMain'))) return;
    const { x, y } = await page.evaluate(() => window.__game.centerOf('loginBtn'));
    await page.mouse.click(x, y);
    throw new Error('The board has not come');
  }, PATIENTLY);
}

it('reaches the same board when every file fails once', async () => {
  const asked = new Set<string>();
  isRefused = (path) => !asked.add(path);
  await open();
  await logIn();
  await waitToSee('咖啡豆');
  await page.evaluate(() => window.__game.run(2));
  const board = await look();
  await page.context().close();

  const tries = new Map<string, number>();
  isRefused = (path) => {
    tries.set(path, (tries.get(path) ?? 0) + 1);
    return tries.get(path) === 1 && path !== '/' && !path.includes('ManualGame');
  };
  await open();
  await logIn();
  const count = (names: string[], name: string) => names.filter((other) => other === name).length;
  await vi.waitFor(async () => {
    const shown = await look();
    expect(board.filter((name) => count(shown, name) < count(board, name))).toEqual([]);
    expect([...asked].filter((path) => !path.includes('ManualGame') && (tries.get(path) ?? 0) < 2)).toEqual([]);
  }, PATIENTLY);
});

it('shows the names of a new deployment, though the browser keeps every file', async () => {
  await open();
  await logIn();
  await waitToSee('咖啡豆');

  const changed = join(folder, 'public');
  cpSync(publicDir, changed, { recursive: true });
  const tables = join(changed, 'bundles/loaderBundle/tables/tables.pack');
  writeFileSync(tables, gzipSync(gunzipSync(readFileSync(tables)).toString().replaceAll('咖啡豆', '咖啡果')));
  await buildPage('index.html', site, { publicDir: changed });
  await page.goto(page.url());
  await logIn();
  await waitToSee('咖啡果');
});

it('plays from memory where the browser forbids storage', async () => {
  await open((context) =>
    context.addInitScript(() => {
      Object.defineProperty(window, 'localStorage', {
        get() {
          throw new DOMException('Access is denied', 'SecurityError');
        },
      });
    }),
  );
  await logIn();
  await page.evaluate(() => window.__game.run(1));
  expect(await page.evaluate(() => [window.__game.has('commonDialog'), window.__game.errors])).toEqual([false, []]);
});

it('says so when there is no WebGL', async () => {
  page = await openPage({ width: 270, height: 480 });
  await page.addInitScript(() => {
    const { getContext } = HTMLCanvasElement.prototype;
    HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, kind: string) {
      return kind === '2d' ? Reflect.apply(getContext, this, [kind]) : null;
    } as typeof getContext;
  });
  await page.goto(server.address);
  await page.getByText('游戏画面无法显示').waitFor();
});

it('says so when the entry script never comes', async () => {
  isRefused = (path) => path.endsWith('.js');
  await open();
  await page.getByText('游戏加载失败').waitFor();
});
