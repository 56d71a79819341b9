/*
 * Starts the main scene on a channel with and without the ability to collect the game, and
 * compares the texts of the left shortcuts.
 */
import type { HeadlessGame } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { afterEach, expect, it } from 'vitest';
import setDialog from '../../../prefab/set/setDialog';
import { startMainScene } from '../../scene/testing/startMainScene';

let game: HeadlessGame;
/**
 * The prototype is shared, so an ability set here before the start reaches the scene's platform;
 * it must be deleted afterwards or it leaks into the next case.
 */
const capabilities = TestPlatform.prototype as unknown as Record<string, unknown>;

afterEach(() => {
  delete capabilities.collectGame;
  AppRuntime.clear();
  game.dispose();
});

it.each([
  { can: 'nothing special', collectGame: undefined, entries: ['设置'] },
  { can: 'collect the game', collectGame: () => {}, entries: ['设置', '侧边有礼'] },
])('offers what a channel does that can $can', async ({ collectGame, entries }) => {
  if (collectGame) capabilities.collectGame = collectGame;
  ({ game } = await startMainScene({}, (headless) => {
    for (const name of ['collectDialog', 'deskTopDialog']) {
      headless.addAsset('gameBundle', `prefab/collect/${name}`, 'prefab', setDialog);
    }
  }));
  // Compares the whole text, so a surplus entry fails as well as a missing one.
  expect(game.textOf('LeftShortcutLayer')).toBe(entries.join(' '));
});
