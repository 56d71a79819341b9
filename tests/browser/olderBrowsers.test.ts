import { afterAll, expect, inject, it } from 'vitest';
import { BrowserGame, closeBrowser, openPage } from './BrowserGame.ts';
import { storeOfTaughtPlayer } from './storeOfTaughtPlayer.ts';
import { tapCard } from './tapCard.ts';
import { removeBuiltIns, youngBuiltIns } from './youngBuiltIns.ts';

const PAUSE = 0.6;

afterAll(closeBrowser);

it('logs in, merges and opens the street with nothing that the oldest supported browsers lack', async () => {
  const game = await BrowserGame.open('index.html', {
    width: 360,
    height: 640,
    store: storeOfTaughtPlayer('web', 'owner', ['black_tea', 'milk', 'latte', 'americano']),
    prepare: async (context) => void (await context.addInitScript(removeBuiltIns, youngBuiltIns())),
  });
  const tap = async (name: string) => {
    await game.runUntil(name);
    await game.run(PAUSE);
    await game.tap(name);
  };
  await game.logIn('owner');
  await tap('AllButton');
  await game.run(PAUSE);
  for (const name of ['红茶', '牛奶']) await tapCard(game, name);
  await tap('MergeButton');
  await game.runUntil('mergeSuccessDialog');
  await tap('sureBtn');
  for (const name of ['FoodStreetBtn', 'ConfirmBtn', 'cafeBtn', 'openButton', 'cafeBtn']) await tap(name);
  await game.runUntil('dishList');
  const inPage = () => [
    typeof structuredClone,
    [...document.fonts].some(({ family }) => /^"?Bar Body"?$/.test(family)),
  ];
  expect(await game.page.evaluate(inPage)).toEqual(['undefined', true]);
  await game.close();
});

it('tells still older browsers that they are too old', async () => {
  const page = await openPage({ width: 360, height: 640 });
  const problems: Error[] = [];
  page.on('pageerror', (error) => problems.push(error));
  await page.addInitScript(() => Reflect.deleteProperty(Object, 'hasOwn'));
  await page.goto(inject('pages'));
  await page.getByText('浏览器版本过低').waitFor();
  await page.waitForLoadState('networkidle');
  expect([await page.getByText('浏览器版本过低').isVisible(), problems]).toEqual([true, []]);
});
