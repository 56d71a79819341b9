/*
 * Lets two fresh devices log in to one game server and checks that the second finds the save of
 * the first. The server must listen before a page opens, since its address goes into the page's
 * query.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { GameServer, WHOLE_SAVE } from '../server/GameServer.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

const server = new GameServer();
let address: string;
beforeAll(async () => {
  address = await server.start();
});
afterAll(async () => {
  await server.stop();
  await closeBrowser();
});

/** Opens the game on a new device and logs in; ends in the main scene. */
async function play(account: string): Promise<BrowserGame> {
  const game = await BrowserGame.open(`index.html?server=${encodeURIComponent(address)}`);
  await game.runUntil('loginBtn');
  await game.screenshot('account-entry');
  await game.logIn(account);
  return game;
}

const readSave = (game: BrowserGame) =>
  game.page.evaluate(() => {
    const key = Object.keys(localStorage).find((name) => name.endsWith(':player_save_v2'));
    return JSON.parse(localStorage.getItem(key ?? '') ?? '{}');
  });

it('logs in, uploads the save and finds it again on another device', async () => {
  const first = await play('amy');
  // Each try moves the game on by a second, so that the upload can come due while vi.waitFor
  // repeats it.
  const uploaded = async () => {
    await first.run(1);
    expect(server.stored('amy', WHOLE_SAVE)).toBeDefined();
  };
  await vi.waitFor(uploaded, { timeout: 20_000 });
  const save = await readSave(first);
  // The synced revision equals the current one, so no newer state is still waiting to be uploaded.
  expect(save).toMatchObject({ accountKey: 'amy', synced: { revision: save.revision } });
  await first.close();

  const second = await play('amy');
  expect((await readSave(second)).data).toEqual(save.data);
  await second.close();
});
