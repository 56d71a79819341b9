import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

afterAll(closeBrowser);

it('the mouse wheel moves the list under it as far as it would move a page', async () => {
  const game = await BrowserGame.openScene('list');
  const { mouse } = game.page;
  const place = () => game.page.evaluate(() => window.__game.centerOf('row3').y);
  const before = await place();
  await mouse.move(270, 100);
  await mouse.wheel(0, 120);
  await game.run(0.3);
  expect(await place()).toBe(before);
  await mouse.move(270, 480);
  await mouse.wheel(0, 120);
  await game.run(0.3);
  expect(await place()).toBeCloseTo(before - 120);
  await game.close();
});
