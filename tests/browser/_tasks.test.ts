import { getPlayerUploadArchive } from '@loader/data/PlayerArchiveCodec';
import { savePayload } from '@loader/data/testing/savePayload';
import { afterAll, beforeAll, it } from 'vitest';
import { realTables } from '../realTables.ts';
import { GameServer } from '../server/GameServer.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

const server = new GameServer();
let address: string;
beforeAll(async () => {
  address = await server.start();
});
afterAll(async () => {
  await server.stop();
  await closeBrowser();
});

it.each([1920, 2400])(
  'looks at the tasks at %i',
  async (height) => {
    const ids = realTables().elements!.map(({ id }) => id!);
    const discovery = ids.slice(0, 46);
    const payload = savePayload(
      {
        discovery,
        economy: { currencies: { soft_currency: 5210, hint_ticket: 12 }, energy: 0 },
        task: { claimedTaskIds: ['tutorial_01', 'tutorial_02'], dailyCounters: {}, precompletedGoalIds: [] },
        tutorial: { completed: true, doneStepIds: [], flags: [], claimedRewardRefs: [] },
        progress: { counters: {} },
      },
      { accountKey: 'amy', revision: 7 },
    );
    server.store('amy', 17, JSON.stringify(getPlayerUploadArchive(payload)));
    const game = await BrowserGame.open(`index.html?server=${encodeURIComponent(address)}`, { height });
    await game.runUntil('loginBtn');
    await game.tap('editbox');
    await game.page.keyboard.type('amy');
    await game.tap('loginBtn');
    await game.runUntil('battleMain');
    await game.run(1.5);
    await game.screenshot(`tasks-board-${height}`);
    await game.tap('TaskBtn');
    await game.run(2);
    for (let tab = 0; tab < 5; tab++) {
      if (!(await game.page.evaluate((t) => window.__game.has(t), `category_tab_${tab}`))) break;
      await game.tap(`category_tab_${tab}`);
      await game.run(0.6);
      await game.screenshot(`tasks-${height}-${tab}`);
    }
    await game.close();
  },
  120000,
);
