import { afterAll, afterEach, beforeEach, describe, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

describe('an edit box', () => {
  let game: BrowserGame;
  beforeEach(async () => {
    game = await BrowserGame.openScene('typing');
  });
  afterEach(() => game.close());
  afterAll(closeBrowser);

  const field = () => game.page.locator('input.edit-box');

  it('takes Chinese from an input method, and tells once when editing ends', async () => {
    await game.tap('field');
    const keyboard = await game.page.context().newCDPSession(game.page);
    await keyboard.send('Input.imeSetComposition', { text: 'naicha', selectionStart: 6, selectionEnd: 6 });
    await game.run(0.1);
    expect(await game.textOf('heard')).toBe('');
    await keyboard.send('Input.insertText', { text: '奶茶' });
    await game.run(0.1);
    await game.screenshot('typing');
    await field().press('Enter');
    await game.run(0.1);
    expect(await game.textOf('field')).toBe('奶茶');
    expect(await game.textOf('heard')).toBe('改奶茶;完奶茶;');
    expect(await field().count()).toBe(0);

    await game.tap('clear');
    expect(await game.textOf('field')).toBe('请输入名称');
    expect(await game.textOf('heard')).toBe('改奶茶;完奶茶;');
  });

  it('is never so small that a phone would enlarge the page', async () => {
    const phone = await BrowserGame.openScene('typing', { width: 360, height: 640 });
    await phone.tap('field');
    const input = phone.page.locator('input.edit-box');
    expect(await input.evaluate((element) => Number.parseFloat(getComputedStyle(element).fontSize))).toBe(16);
    expect(await input.boundingBox()).toMatchObject({ x: 80, y: 305, width: expect.closeTo(200, 1), height: 30 });
    await phone.screenshot('typing-phone');
    await phone.close();
  });

  it('lies over its node, and goes when a dialog covers it', async () => {
    await game.tap('field');
    const box = await field().boundingBox();
    expect(box).toMatchObject({ x: 120, y: 457.5, width: 300, height: 45 });
    await game.page.evaluate(() => {
      const { scene } = window.__game.engine;
      scene!.findDescendant('open')!.emit('touchend');
    });
    await game.run(0.1);
    expect(await field().count()).toBe(0);
    expect(await game.textOf('heard')).toBe('完;');
  });
});
