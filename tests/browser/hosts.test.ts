import { join } from 'node:path';
import type { BrowserContext } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { afterAll, beforeAll, expect, inject, it, vi } from 'vitest';
import { START_OF_TESTS_MS } from '../../src/engine/testing/ManualClock.ts';
import { projectDir } from '../../tools/bundles/paths.ts';
import { HOST_SETTINGS } from '../hosts/hostSettings.ts';
import type { HostKind } from '../hosts/page.ts';
import { DouyinService, TapTapService } from '../hosts/phones.ts';
import type { StandInAndroid } from '../hosts/StandInAndroid.ts';
import type { StandInDouyin } from '../hosts/StandInDouyin.ts';
import { realTables } from '../realTables.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';
import { storeOfTaughtPlayer } from './storeOfTaughtPlayer.ts';
import { tapCard } from './tapCard.ts';

const SCREEN = { width: 360, height: 640 };
const PAUSE = 0.5;
/**
 * The page asks another origin, whose answers the browser hands over only with such a header.
 */
const ANYBODY = { 'Access-Control-Allow-Origin': '*' };

const tapTap = new TapTapService();
const douyin = new DouyinService();
// Rain pays for hot drinks: the day must not be the machine's own.
douyin.server.nowMs = START_OF_TESTS_MS;
/** The stand-ins as one script. */
let hostsScript: string;
/** What the pages of a test have asked for. */
const fetched: string[] = [];

beforeAll(async () => {
  const lib = { entry: join(projectDir, 'tests/hosts/page.ts'), formats: ['iife' as const], name: 'hosts' };
  const built = await build({ configFile: false, logLevel: 'warn', publicDir: false, build: { lib, write: false } });
  // One format gives an array with one result, whose first chunk is the script.
  hostsScript = (built as Rolldown.RolldownOutput[])[0]!.output[0].code;
});
afterAll(closeBrowser);

/** Puts the host into every page, and the cloud, the game server and the remote files within its reach. */
async function connect(context: BrowserContext, kind: HostKind): Promise<void> {
  const { cloud } = tapTap;
  // The page calls these by name, and they run in this process. They are bound because the bare
  // methods would lose their object.
  await context.exposeFunction('__cloudList', cloud.list.bind(cloud));
  await context.exposeFunction('__cloudWrite', cloud.write.bind(cloud));
  await context.route(`${HOST_SETTINGS.DOUYIN_SERVER_BASE_URL}/**`, (route) => {
    const request = route.request();
    const json = douyin.server.handle(new URL(request.url()).pathname, request.postData() ?? '');
    return route.fulfill({ json, headers: ANYBODY });
  });
  await context.route(`${HOST_SETTINGS.DOUYIN_BUNDLE_BASE_URL}/**`, async (route) => {
    // The path is kept and the host replaced by that of the built pages. The query falls away
    // here, but fetched still has it.
    const file = await fetch(new URL(new URL(route.request().url()).pathname, inject('pages')));
    await route.fulfill({ status: file.status, body: Buffer.from(await file.arrayBuffer()), headers: ANYBODY });
  });
  // Both parts go in as one script, so the host stands before the page's own code runs.
  await context.addInitScript(`${hostsScript};window.__installHost('${kind}');`);
  context.on('request', (request) => fetched.push(request.url()));
}

function storeOfPlayer(channelId: string, account: string): [string, string][] {
  // Its picture lies in a bundle that the mini game fetches from afar.
  const lateDrink = realTables()
    .elements!.filter(({ category }) => category === 'dish')
    .at(-1)!.id!;
  return storeOfTaughtPlayer(channelId, account, ['black_tea', 'milk', lateDrink]);
}

/**
 * Without a store the page is a new device, whose progress can only come from the service.
 */
async function launch(kind: HostKind, store: [string, string][] = []): Promise<BrowserGame> {
  const game = await BrowserGame.open('index.html', {
    ...SCREEN,
    store,
    prepare: (context) => connect(context, kind),
  });
  if (kind === 'android') {
    await game.runUntil('privacyDialog');
    await game.run(PAUSE);
    await game.screenshot('android-privacy');
    // Nothing of the host may be called before the player agrees.
    expect(await callsOf(game)).toEqual([]);
    await game.tap('sureBtn');
  }
  await game.runUntil('battleMain');
  await game.run(PAUSE);
  return game;
}

const callsOf = (game: BrowserGame) => game.page.evaluate(() => window.__standIn.calls.map(([name]) => name));
const coinsOf = async (game: BrowserGame) => Number(await game.textOf('CoinItem'));

/**
 * Opens the advert and closes it as watched or broken off. The dialog with actionBtn must be open
 * already.
 */
async function watchAdvert(game: BrowserGame, toItsEnd: boolean): Promise<void> {
  await game.tap('actionBtn');
  await game.run(PAUSE);
  await game.page.evaluate((isWatched) => window.__standIn.closeAdvert(isWatched), toItsEnd);
  await game.run(PAUSE);
}

/** The game uploads when it goes out of sight. */
async function lookAway(game: BrowserGame): Promise<void> {
  await game.page.evaluate(() => {
    window.__game.engine.appHidden();
    window.__game.engine.appShown();
  });
}

it.each([
  { kind: 'android', service: tapTap, account: TapTapService.account },
  { kind: 'douyin', service: douyin, account: DouyinService.account },
] as const)('plays in the $kind host, and a second device finds the save', async ({ kind, service, account }) => {
  fetched.length = 0;
  const game = await launch(kind, storeOfPlayer(kind, account));
  await game.tap('AllButton');
  await game.run(PAUSE);
  for (const name of ['红茶', '牛奶']) await tapCard(game, name);
  await game.tap('MergeButton');
  await game.runUntil('mergeSuccessDialog');
  await game.run(PAUSE);
  await game.tap('sureBtn');
  await game.run(PAUSE);

  // What the drink has earned flies to the counter first.
  await game.run(3);
  const coinsBefore = await coinsOf(game);
  await game.tap('CoinItem');
  await game.runUntil('actionBtn');
  await game.run(PAUSE);
  // Broken off, the advert pays nothing and the dialog stays, so the second try starts from the
  // same button.
  await watchAdvert(game, false);
  expect(await coinsOf(game)).toBe(coinsBefore);
  await watchAdvert(game, true);
  await game.screenshot(`${kind}-advert`);
  await game.tap('getItemDialog/panel/closeBtn');
  await game.run(1.5);
  const coins = await coinsOf(game);
  expect(coins).toBeGreaterThan(coinsBefore);

  await lookAway(game);
  // Polled in real time, as the upload travels through the browser's requests and not by the steps
  // of the game.
  await vi.waitFor(() => expect(service.storedSave()?.serializedData).toContain('milk_tea'), { timeout: 20_000 });
  if (kind === 'android') {
    expect((await callsOf(game)).slice(0, 2)).toEqual(['ysAccept', 'login']);
    const steps = await game.page.evaluate(() => (window.__standIn as StandInAndroid).achievements.get('achCraft10'));
    expect(steps).toBe(1);
  } else {
    expect(fetched).toContainEqual(expect.stringMatching(/^https:\/\/files\.example\/bundles\/itemIcons.*\?v=/));
    const shown = await game.page.evaluate(() => (window.__standIn as StandInDouyin).argumentsOf('interstitial.show'));
    expect(shown).toHaveLength(1);
  }
  // Were no platform code fetched, the set would be empty and the check would fail, so this also
  // proves that the host's own code was loaded.
  const channelCode = new Set(fetched.join().match(/(Android|DY)Platform/g));
  expect([...channelCode]).toEqual([kind === 'android' ? 'AndroidPlatform' : 'DYPlatform']);
  await game.close();

  // The first device is closed and no store is given, so neither the coins nor the drink can come
  // from the old page.
  const second = await launch(kind);
  expect(await coinsOf(second)).toBe(coins);
  await second.tap('AllButton');
  await second.run(PAUSE);
  expect(await second.textOf('ElementScroll')).toContain('奶茶');
  await second.close();
});

it('stays the browser game whatever the address, a frame or a message claims, and fetches no other channel', async () => {
  fetched.length = 0;
  const game = await BrowserGame.open('index.html?tt=1&AndroidHost=1&platform=android', {
    ...SCREEN,
    async prepare(context) {
      context.on('request', (request) => fetched.push(request.url()));
      const claims = `function getSystemInfoSync() {} function callStatic() {} parent.postMessage({ tt: {} }, '*');`;
      // A frame's name becomes a property of the parent's window, so window.tt and
      // window.AndroidHost exist, with the functions declared inside. The claims must hold no
      // double quote, which would end srcdoc.
      const frames = ['tt', 'AndroidHost'].map(
        (name) => `<iframe hidden name="${name}" srcdoc="<script>${claims}</script>"></iframe>`,
      );
      await context.route('**/index.html*', async (route) => {
        const html = await (await fetch(route.request().url())).text();
        await route.fulfill({ contentType: 'text/html', body: html.replace('<body>', `<body>${frames.join('')}`) });
      });
    },
  });
  // Shows that the disguise works, so that the absence of platform code below means something.
  expect(await game.page.evaluate('typeof AndroidHost.callStatic')).toBe('function');
  await game.runUntil('loginBtn');
  expect(fetched.join()).not.toMatch(/(Android|DY)Platform/);
  await game.close();
});
