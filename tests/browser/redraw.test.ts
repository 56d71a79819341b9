import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

afterAll(closeBrowser);

it('shows the same, whether only the changes are drawn or the whole screen', async () => {
  const game = await BrowserGame.openScene('moving');
  for (let round = 1; round <= 25; round++) {
    await game.page.evaluate(async () => {
      for (let frame = 0; frame < 8; frame++) {
        (window.__game.engine.scene!.__shake as () => void)();
        await window.__game.run(1 / 60);
      }
    });
    // What is calm may be drawn a frame later.
    await game.run(1 / 30);
    const changesOnly = await game.page.screenshot();
    await game.page.evaluate(() => window.__game.redraw());
    await game.run(1 / 60);
    const everything = await game.page.screenshot();
    if (!changesOnly.equals(everything)) await game.screenshot('redraw-everything');
    expect(changesOnly.equals(everything), `round ${round}`).toBe(true);
  }
  await game.screenshot('moving');
  await game.close();
});
