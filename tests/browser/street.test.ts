import { afterAll, expect, it } from 'vitest';
import { realTables } from '../realTables.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';
import { storeOfTaughtPlayer } from './storeOfTaughtPlayer.ts';

const ACCOUNT = 'owner';
const PAUSE = 0.6;
const DRINKS = ['latte', 'americano'];

let game: BrowserGame;

afterAll(closeBrowser);

const numberIn = async (name: string) => Number(/\d+/.exec(await game.textOf(name))![0]);

/** Taps what is named, once it is there and stands still. */
async function tap(name: string): Promise<void> {
  await game.runUntil(name);
  await game.run(PAUSE);
  await game.tap(name);
}

it('opens the first shop, fills its menu, and claims four hours of fame after five', async () => {
  const { elements, food_street_dish_values: values } = realTables();
  const basics = elements!.filter(({ category }) => category !== 'dish').slice(0, 10);
  const store = storeOfTaughtPlayer('web', ACCOUNT, [...basics.map(({ id }) => id!), ...DRINKS]);
  game = await BrowserGame.open('index.html', { width: 270, height: 480, store });
  await game.logIn(ACCOUNT);
  const coinsBefore = await numberIn('CoinItem');

  for (const name of ['FoodStreetBtn', 'ConfirmBtn', 'cafeBtn', 'openButton', 'cafeBtn']) await tap(name);
  await game.runUntil('dishList');
  await tap('item1');
  await tap('item2');
  const rarities = DRINKS.map((id) => elements!.find((element) => element.id === id)!.rarity);
  const [first, second] = rarities.map((rarity) => values!.find((row) => row.rarity === rarity)!.base_popularity!);
  // The two are a pair that is worth 15 %.
  const hourly = Math.floor(((first! + second!) * 115) / 100);
  expect(await numberIn('hourlyIncome')).toBe(hourly);
  await tap('foodStreetShopMain/Panel/closeBtn');

  await game.page.evaluate(() => window.__game.beAway(5 * 3600));
  await tap('incomeBtn');
  await game.runUntil('normalClaimButton');
  expect(await game.textOf('accumulatedTimeLabel')).toBe('已累计 4小时 / 4小时');
  const [fame, coins] = [await numberIn('incomeAmountLabel'), await numberIn('accumulatedCoinLabel')];
  // The cap began to fill when the shop opened, some seconds before it had a menu.
  expect([4 * hourly - 1, 4 * hourly]).toContain(fame);
  expect(coins).toBe(Math.round(fame * 0.35 * 1.01));
  await tap('normalClaimButton');
  await tap('getItemDialog/panel/closeBtn');
  await tap('foodStreetIncomeDialog/Panel/closeBtn');
  // The fame flies to its counter.
  await game.run(1);
  expect(await numberIn('foodStreetResourceBar/currency')).toBe(fame);

  await tap('backBtn');
  await game.run(PAUSE);
  expect([await game.sees('foodStreetMain'), await numberIn('CoinItem')]).toEqual([false, coinsBefore + coins]);
  await game.close();
});
