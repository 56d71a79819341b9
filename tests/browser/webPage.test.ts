import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

afterAll(closeBrowser);

it('shows a web page on its node, locked up, only at web addresses, and takes it away with the dialog', async () => {
  const game = await BrowserGame.openScene('webPage');
  const views = game.page.locator('.web-view');
  expect(await views.count()).toBe(1);
  expect(await views.boundingBox()).toMatchObject({ x: 120, y: 280, width: 300, height: 400 });
  expect(await views.locator('iframe').getAttribute('sandbox')).not.toContain('allow-same-origin');

  const onPage = (change: string) => game.page.evaluate(`(() => { const { scene } = __game.engine; ${change} })()`);
  await onPage(`
    const cover = scene.getChildByName('dialog').clone();
    cover.name = 'cover';
    cover.destroyAllChildren();
    scene.addChild(cover);`);
  await game.run(0.1);
  expect(await views.isVisible()).toBe(false);
  await onPage(`scene.getChildByName('cover').destroy();`);
  await game.run(0.1);
  expect(await views.isVisible()).toBe(true);
  await onPage(`scene.getChildByName('dialog').destroy();`);
  await game.run(0.1);
  expect(await views.count()).toBe(0);
  await game.close();
});
