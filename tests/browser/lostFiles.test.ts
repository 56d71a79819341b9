import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { realTables } from '../realTables.ts';
import { closeBrowser } from './BrowserGame.ts';
import { buildPage } from './buildPages.ts';
import { SitePlayer } from './SitePlayer.ts';
import { serveFolder, type Treatment } from './serveFolder.ts';
import { storeOfTaughtPlayer } from './storeOfTaughtPlayer.ts';

const AT_ONCE = 4;
/** The game needs all that is in them. */
const WEIGHTIEST = /loaderBundle\/bundle|tables|launch|gameBundle-/;
/** Only the browser can ask again for the page, and only tests have the other one. */
const NOT_THE_GAMES = /^\/$|ManualGame/;
const site = mkdtempSync(join(tmpdir(), 'bar-lost-files-'));
const basics = realTables().elements!.filter(({ category }) => category !== 'dish');
const store = storeOfTaughtPlayer(
  'web',
  'web_guest',
  basics.slice(0, 10).map(({ id }) => id!),
);

beforeAll(() => buildPage('index.html', site));
afterAll(async () => {
  await closeBrowser();
  rmSync(site, { recursive: true });
});

interface Journey {
  board: string[];
  street: string[];
  /** Paths of all files, in the order in which they were asked for. */
  files: string[];
}

/** Goes from the first page to the bar and into the street, where the first request for this file meets with that. */
async function play(lost = '', treatment: Treatment = 'serve', expected?: Journey): Promise<Journey> {
  const files = new Set<string>();
  const server = await serveFolder(site, (path) => {
    const isFirst = !files.has(path);
    files.add(path);
    return isFirst && path === lost ? treatment : 'serve';
  });
  const player = await SitePlayer.open(server.address, { store });
  const lookAround = async (names: string[] = []) => {
    await player.waitToSee(names);
    await player.page.evaluate(() => window.__game.run(1));
    return player.look();
  };
  try {
    await player.logIn();
    const board = await lookAround(expected?.board);
    await player.tapThrough('getItemDialog/panel/closeBtn', 'FoodStreetBtn', 'foodStreetMain');
    const street = await lookAround(expected?.street);
    return { board, street, files: [...files] };
  } catch (error) {
    throw new Error(`${treatment} ${lost}: ${error}`);
  } finally {
    await player.close();
    await server.close();
  }
}

it('shows the same bar and the same street whichever file is refused or not answered at first', async () => {
  const expected = await play();
  // ALL_FILES=1 tries them all in both ways, which takes some minutes. `network.test.ts` refuses them together.
  const isThorough = Boolean(process.env.ALL_FILES);
  const lost = expected.files.filter((path) => (isThorough ? !NOT_THE_GAMES.test(path) : WEIGHTIEST.test(path)));
  expect(lost.length).toBeGreaterThanOrEqual(4);
  const treatments = isThorough ? (['ignore', 'refuse'] as const) : (['ignore'] as const);
  const faults = lost.flatMap((path) => treatments.map((treatment) => () => play(path, treatment, expected)));
  const failures: unknown[] = [];
  const playOn = async () => {
    for (let next = faults.shift(); next; next = faults.shift()) await next().catch((error) => failures.push(error));
  };
  await Promise.all(Array.from({ length: AT_ONCE }, playOn));
  expect(failures).toEqual([]);
}, 3_600_000);
