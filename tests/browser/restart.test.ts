import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

afterAll(closeBrowser);

it('begins again at the first screen without a reload, and leaves nothing of the old run behind', async () => {
  const game = await BrowserGame.open('index.html', { width: 540, height: 960 });
  await game.runUntil('loginBtn');
  // The title's picture and the account entry's own are on their way.
  await game.run(1);
  const counts = () => game.page.evaluate(() => window.__game.engine.counts());
  const before = await counts();
  await game.tap('editbox');
  expect(await game.page.locator('input.edit-box').count()).toBe(1);

  await game.page.evaluate(() => {
    Object.assign(window, { oldScene: window.__game.engine.scene, pageMark: 'same page' });
    window.__game.engine.restart();
  });
  expect(await game.page.locator('input.edit-box').count()).toBe(0);
  await game.runUntil('loginBtn');
  await game.run(1);
  const seen = await game.page.evaluate(() => {
    const { oldScene, pageMark } = window as unknown as { oldScene: { isValid: boolean }; pageMark: string };
    return { oldIsValid: oldScene.isValid, pageMark, canvases: document.querySelectorAll('canvas').length };
  });
  expect(seen).toEqual({ oldIsValid: false, pageMark: 'same page', canvases: 1 });
  expect(await counts()).toEqual(before);
  await game.screenshot('restart');
  await game.close();
});
