import { afterAll, beforeAll, expect, it } from 'vitest';
import { START_OF_TESTS_MS } from '../../src/engine/testing/ManualClock.ts';
import { GameServer } from '../server/GameServer.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';
import { tapCard } from './tapCard.ts';

const SCREEN = { width: 540, height: 960 };
const ACCOUNT = 'newcomer';
const HOLD_SECONDS = 0.6;
const PAUSE = 0.5;

const server = new GameServer();
// Rain pays for hot drinks: the day must not be the machine's own.
server.nowMs = START_OF_TESTS_MS;
let address: string;
let game: BrowserGame;
beforeAll(async () => {
  address = await server.start();
});
afterAll(async () => {
  await server.stop();
  await closeBrowser();
});

/** Answers the dialog in front, else touches what the light falls on; false when there is neither. */
async function follow(): Promise<boolean> {
  for (const name of ['sureBtn', 'ContinueButton']) {
    if (!(await game.sees(name))) continue;
    await game.tap(name);
    return true;
  }
  if ((await game.sees('getItemDialog')) || (await game.sees('elementDetailDialog'))) {
    await game.tapAt({ x: SCREEN.width / 2, y: 20 });
    return true;
  }
  if (!(await game.sees('FocusFramePrimary'))) return false;
  const isHeld = (await game.textOf('tutorialBubbleView')).includes('长按');
  const point = await game.page.evaluate(() => window.__game.centerOf('FocusFramePrimary'));
  await game.tapAt(point, isHeld ? HOLD_SECONDS : 0);
  return true;
}

async function followTo(text: string): Promise<void> {
  for (let i = 0; i < 150; i++) {
    await game.run(PAUSE);
    if ((await game.sees('tutorialGuideLayer')) && (await game.textOf('tutorialGuideLayer')).includes(text)) return;
    await follow();
  }
  throw new Error(`The guide never says "${text}"`);
}

it('teaches a new player to make milk tea', async () => {
  game = await BrowserGame.open(`index.html?server=${encodeURIComponent(address)}`, SCREEN);
  await game.logIn(ACCOUNT);
  await followTo('调出第一杯真正的饮品：奶茶。');
  await game.screenshot('tutorial-first-drink');
  await follow();
  await game.run(PAUSE);
  for (const name of ['红茶', '牛奶']) await tapCard(game, name);
  await game.tap('MergeButton');
  await game.runUntil('mergeSuccessDialog');
  expect(await game.textOf('mergeSuccessDialog')).toContain('奶茶');
  await followTo('每日任务只在任务页查看。');
  expect(await game.textOf('CoinItem')).toBe('120');
  // it speaks of this button
  await game.tap('TaskBtn');
  await game.runUntil('taskDialog');
  expect(await game.sees('tutorialGuideLayer')).toBe(false);
  await game.run(PAUSE);
  await game.tap('taskDialog/Panel/closeBtn');
  await game.run(PAUSE);
});

it('lets the player mix on, and keeps what was found when the page is loaded again', async () => {
  await game.tap('AllButton');
  await game.run(PAUSE);
  for (const name of ['红茶', '牛奶']) await tapCard(game, name);
  await game.tap('MergeButton');
  await game.run(PAUSE);
  expect(await game.textOf('tipBoxRText')).toContain('您已经调制过「奶茶」啦');
  await game.tap('MergeButton');
  await game.runUntil('mergeSuccessDialog');
  await game.run(PAUSE);
  await game.tap('sureBtn');
  await game.run(PAUSE);

  for (const name of ['火', '火']) await tapCard(game, name);
  await game.tap('MergeButton');
  await game.runUntil('mergeFailureResultDialog');
  await game.run(PAUSE);
  expect(await game.textOf('mergeFailureResultDialog')).toContain('本次出品');
  await game.tap('ClearButton');
  await game.run(PAUSE);
  expect(await game.textOf('MergeButton')).toBe('至少选择 2 个元素');

  await game.reload();
  await game.logIn(ACCOUNT);
  await game.run(PAUSE);
  expect([await game.textOf('CoinItem'), await game.sees('tutorialGuideLayer')]).toEqual(['120', false]);
  for (const name of ['奶茶', '冰']) await tapCard(game, name);
  await game.tap('MergeButton');
  await game.runUntil('mergeSuccessDialog');
  expect(await game.textOf('mergeSuccessDialog')).toContain('冰奶茶');
  await game.close();
});
