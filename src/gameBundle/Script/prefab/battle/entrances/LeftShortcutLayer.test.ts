import type { HeadlessGame } from '@engine/testing';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { afterEach, expect, it } from 'vitest';
import { endGame } from '../../../scene/testing/endGame';
import { startMainScene } from '../../../scene/testing/startMainScene';

const ALL = ['collectGame', 'addToDesktop', 'requestSubscribe'];

let game: HeadlessGame;
const channel = TestPlatform.prototype as unknown as Record<string, unknown>;

afterEach(() => {
  for (const capability of ALL) delete channel[capability];
  endGame(game);
});

async function startOn(capabilities: readonly string[]): Promise<void> {
  for (const capability of capabilities) channel[capability] = () => {};
  ({ game } = await startMainScene());
}

it.each([
  { can: [], entries: '设置' },
  { can: ['collectGame'], entries: '设置 侧边有礼' },
  { can: ALL, entries: '设置 侧边有礼 添加桌面' },
])('offers $entries on a channel that can $can', async ({ can, entries }) => {
  await startOn(can);
  expect(game.textOf('LeftShortcutLayer')).toBe(entries);
});

it('opens the dialog of each entry', async () => {
  await startOn(ALL);
  const titles = [];
  for (const entry of ['CollectBtn', 'DestTopButton']) {
    game.tap(entry);
    await game.run(0.6);
    titles.push(game.textOf('titleNode'));
    game.tap('cancelBtn');
    await game.run(0.6);
  }
  expect(titles).toEqual(['侧边栏有礼', '添加桌面']);
});
