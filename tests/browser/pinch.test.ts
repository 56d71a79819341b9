import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

afterAll(closeBrowser);

it('is not enlarged by two fingers on an edit box, as nobody could make it smaller again on the canvas', async () => {
  const game = await BrowserGame.open('index.html', { width: 360, height: 800 });
  await game.runUntil('editbox');
  await game.tap('editbox');
  const { x, y, width, height } = (await game.page.locator('.edit-box').boundingBox())!;
  const fingers = (apart: number) => [-apart, apart].map((way) => ({ x: x + width / 2 + way, y: y + height / 2 }));
  await game.touch('touchStart', ...fingers(20));
  for (let apart = 30; apart <= 120; apart += 10) await game.touch('touchMove', ...fingers(apart));
  await game.touch('touchEnd');
  expect(await game.page.evaluate(() => visualViewport.scale)).toBe(1);
  await game.close();
});
