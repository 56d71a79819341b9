/*
 * Prepares a game state without a browser, carries its save into a real page, and checks there
 * what the player sees of encounters and of the wheel. openAfter fills the shared variable game,
 * which setLuck, logIn and waitFor work on, so a test calls it first. Each test closes its own
 * game, and the browser goes after the last one.
 */
import { startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { targetNameOf } from '@loader/service/encounter/rewards';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { afterAll, expect, it } from 'vitest';
import { realTables } from '../realTables.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';
import { tapCard } from './tapCard.ts';

const SCREEN = { width: 360, height: 800 };
const ACCOUNT = 'player';
/** Longer than a dialog that comes by itself takes no tap. */
const PAUSE = 1.1;

let game: BrowserGame;
afterAll(closeBrowser);

/** From now on every draw of the game answers this. */
const setLuck = (roll: number) =>
  game.page.evaluate((value) => void Object.assign(window.__game.host.random, { next: () => value }), roll);

/** Plays without a browser, and goes on with that save in one. */
async function openAfter<T>(play: (player: EncounterPlayer) => T | Promise<T>): Promise<T> {
  const headless = startHeadless();
  const world = await FixtureWorld.create({ tables: realTables() });
  // A save from before the login record would be greeted with a gift, in front of the encounter.
  SevenDayOpeningService.onSessionEnter({ hasPreExistingArchive: false });
  const result = await play(new EncounterPlayer(world, 1));
  // Only the value is carried over; its key is built anew below, for the web channel and ACCOUNT.
  const save = [...world.store].find(([key]) => key.endsWith(':player_save_v2'))![1];
  AppRuntime.clear();
  headless.dispose();

  game = await BrowserGame.open('index.html', SCREEN);
  // localStorage belongs to the origin of the page, so the page must be open first, and the save
  // must lie there before the login.
  await game.page.evaluate(([key, text]) => localStorage.setItem(key, text), [
    `synthesis:web:${ACCOUNT}:player_save_v2`,
    save,
  ] as const);
  await logIn();
  return result;
}

async function logIn(): Promise<void> {
  await game.logIn(ACCOUNT);
  await game.run(PAUSE);
}

async function waitFor(name: string): Promise<string> {
  await game.runUntil(name);
  await game.run(PAUSE);
  return game.textOf(name);
}

it('brings an encounter with the tenth discovery, keeps it over a reload and pays its card', async () => {
  const inputNames = await openAfter(async (player) => {
    // Nine here leave the tenth for the browser. Its inputs become favourites, so that the list
    // behind FavoriteButton has both cards.
    for (let discoveries = 0; discoveries < 9; discoveries++) await player.merge();
    const { inputs } = player.nextRecipe();
    for (const id of inputs) player.world.data.playerStateModel.addFavoriteElement(id);
    // The favourites changed after the last merge, and openAfter takes only what has reached the
    // store.
    player.world.data.savePlayerStateAndDiscovery();
    return inputs.map(targetNameOf);
  });
  await setLuck(0.1);
  await game.tap('FavoriteButton');
  await game.run(PAUSE);
  for (const name of inputNames) await tapCard(game, name);
  await game.tap('MergeButton');
  expect(await waitFor('sureBtn')).toBe('查看奇遇');
  await game.tap('sureBtn');
  const offer = await waitFor('culinaryEncounterDialog');
  expect(offer).toContain('今日奇遇 1/8');
  await game.screenshot('encounter');

  await game.reload();
  await logIn();
  // The whole text must match. The fixed luck went with the old page, so an encounter drawn anew
  // would be free to differ.
  expect(await waitFor('culinaryEncounterDialog')).toBe(offer);
  const elementName = (await game.textOf('option1/descLabel')).split('\n')[1]!;
  await game.tap('optionBtn1');
  expect(await waitFor('getItemDialog')).toContain(elementName);
  expect(await game.sees('culinaryEncounterDialog')).toBe(false);
  await game.close();
});

it('opens a waiting wheel at the start, which stops on the slot that it pays', async () => {
  await openAfter((player) => player.getWheel());
  await waitFor('culinaryWheelDialog');
  const [prize] = (await game.textOf('slot6')).split(' ');
  // The middle of the sixth of eight equal parts: 0.6875 × 8 = 5.5, so index 5, which is slot6
  // when counting from one.
  await setLuck(5.5 / 8);
  await game.tap('spinButton');
  expect(await waitFor('getItemDialog')).toContain(`：${prize}`);
  const [slot, pointer, hub] = await game.page.evaluate(() =>
    ['slot6', 'wheel_pointer', 'wheel_hub'].map((name) => window.__game.centerOf(name)),
  );
  // Within half a pixel. The slot opposite the pointer would share this x, so the next line also
  // asks for the side of the hub.
  expect(slot!.x).toBeCloseTo(pointer!.x, 0);
  expect(slot!.y).toBeLessThan(hub!.y);
  await game.screenshot('wheel');
  await game.close();
});
