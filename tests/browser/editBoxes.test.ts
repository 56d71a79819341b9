import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';
import { storeOfTaughtPlayer } from './storeOfTaughtPlayer.ts';

const SCREEN = { width: 270, height: 600 };
const PAUSE = 0.6;
const DRINKS = ['latte', 'americano', 'black_coffee', 'milk_tea', 'cold_brew', 'pour_over'];

let game: BrowserGame;
afterAll(closeBrowser);

/** Taps one after the other, each once it is there and stands still. */
async function tap(...names: string[]): Promise<void> {
  for (const name of names) {
    await game.runUntil(name, 15);
    await game.run(PAUSE);
    await game.tap(name);
  }
}

/** Types a word that the keyboard still underlines, and taps at once. The keyboard leaves that height of the page. */
async function typeAndTap(word: string, name: string, height = 375): Promise<void> {
  await game.page.setViewportSize({ ...SCREEN, height });
  await game.run(1 / 60);
  await game.type(word);
  await game.tap(name);
  await game.page.setViewportSize(SCREEN);
  await game.run(PAUSE);
}

it('what the keyboard still underlines counts in every edit box, and no list changes under the finger', async () => {
  const foodStreet = { shops: { food_street_shop_cafe: { level: 1, projects: {} } }, menus: {} };
  const store = storeOfTaughtPlayer('web', 'owner', DRINKS, { foodStreet });
  store.push(['drink_food_street_first_guide_seen_v1', '1']);
  game = await BrowserGame.open('index.html', { ...SCREEN, store });

  await tap('editbox');
  // As an iPhone writes the syllables of a word that is not finished.
  await typeAndTap('ow\u2006ner', 'loginBtn');
  await game.runUntil('getItemDialog');
  // It comes by itself, and takes no tap at first.
  await game.run(1);
  await tap('getItemDialog/panel/closeBtn');

  await tap('SettingButton', 'codeGiftBtn', 'giftCodeEditBox');
  await typeAndTap('SUNNY', 'codeGiftDialog/Panel/sureBtn');
  await game.runUntil('tipBoxRText');
  expect(await game.textOf('tipBoxRText')).toContain('礼包兑换暂未开放');
  await tap('codeGiftDialog/Panel/closeBtn', 'setDialog/Panel/closeBtn');

  await tap('FilterButton', 'searchEditBox');
  await typeAndTap('拿铁', 'sureBtn');
  expect(await game.textOf('ElementScroll')).toBe('拿铁');

  await tap('GmBtn', 'unlockCountEditBox');
  // The game has moved up to show this field, and comes down under the finger that goes to the next one.
  await typeAndTap('2', 'currencyIdEditBox', 300);
  await typeAndTap('fame', 'currencyAmountEditBox');
  await typeAndTap('7000', 'currencyButton');
  await tap('debugDilalog/Panel/closeBtn', 'FoodStreetBtn');
  expect(await game.textOf('foodStreetResourceBar/currency')).toBe('7000');

  await tap('cafeBtn');
  await game.runUntil('dishList');
  await game.run(PAUSE);
  // Until there is something to clear, the button's place takes the finger to the text, and a second tap leaves it there.
  await game.tap('clearSearchBtn');
  await game.tap('clearSearchBtn');
  await typeAndTap('milk', 'item1');
  expect(await game.textOf('hourlyIncome')).toContain('基础14');
  expect(await game.textOf('dishList')).toBe('奶茶 +10');
  await tap('searchEditBox');
  await typeAndTap('y', 'clearSearchBtn');
  expect(await game.textOf('searchEditBox')).toContain('搜索饮品名称');
  expect(await game.textOf('dishList')).toContain('拿铁');

  await tap('foodStreetShopMain/Panel/closeBtn', 'blackboardBtn', 'searchEditBox');
  await typeAndTap('latte', 'drink_americano');
  expect(await game.textOf('pickerTitle')).toBe('搜索“latte”找到 1 款（已选 1/6）');
  await tap('searchEditBox');
  await typeAndTap('y', 'clearSearchBtn');
  expect(await game.textOf('searchEditBox')).toContain('搜索饮品名称');
  expect(await game.textOf('pickerTitle')).toBe('全部已解锁饮品（共 6 款 · 已选 1/6）');
  await game.close();
});
