/*
 * Plays the review prompt through a running main scene. The first test brings the player to fifty
 * discovered drinks behind an open settings dialog, then clears the way and follows the question
 * to the store page. The second starts with a milestone that is already pending.
 */
import type { HeadlessGame } from '@engine/testing';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { elementRow, firstDrinkTables } from '@loader/service/testing/fixtureTables';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { endGame } from '../../scene/testing/endGame';
import { startMainScene } from '../../scene/testing/startMainScene';

let game: HeadlessGame;

afterEach(() => endGame(game));

beforeEach(() => {
  // The prompt gives up early without an http address, so both tests need one here.
  vi.spyOn(FunnelTelemetryService, 'getTapTapStoreUrl').mockReturnValue('https://store.example/bar');
});

it('asks for a review after fifty drinks, when no dialog is open, and only once', async () => {
  const drinks = Array.from({ length: 50 }, (_, i) => elementRow(`drink_${i}`, `饮品${i}`, 'dish'));
  const elements = [...firstDrinkTables.elements!, ...drinks];
  // Leaves out drink_0, so 49 of the 50 are known at the start and a single discovery later
  // reaches the milestone.
  const discovered = drinks.slice(1).map(({ id }) => id);
  const started = await startMainScene({ tables: { elements }, discovered });
  game = started.game;
  const { data } = started.world;
  const openUrl = vi.fn();
  Object.assign(PlatformManager.instance.platform, { openUrl });

  game.tap('SettingButton');
  await game.run(0.6);
  data.discoveryModel.markDiscovered('drink_0');
  data.saveDiscovery();
  await game.run(0.5);
  // The settings are still open, so the prompt holds back, and the milestone must stay pending for
  // the next refresh.
  expect(game.query('commonDialog')).toBeNull();
  game.tapAt(0, 900);
  await game.run(0.6);
  // A small currency change gives the scene something to save, which must be enough to make the
  // prompt look again.
  data.addCurrency('soft_currency', 1);
  data.savePlayerState();
  await game.run(1.2);
  expect(game.textOf('commonDialog')).toContain('已解锁 50 款特色饮品！');
  game.tap('sureBtn');
  await game.run(0.6);
  expect(openUrl).toHaveBeenCalledExactlyOnceWith('https://store.example/bar');
  data.addCurrency('soft_currency', 1);
  data.savePlayerState();
  await game.run(0.6);
  expect(game.query('commonDialog')).toBeNull();
});

it('asks right at the start when that is due already', async () => {
  const milestone = { milestoneId: 'due', title: '恭喜', content: '写条评价吧' };
  // Answers the first call only; later calls reach the real method again.
  vi.spyOn(FunnelTelemetryService, 'getPendingReviewMilestone').mockReturnValueOnce(milestone);
  ({ game } = await startMainScene());
  await game.run(0.6);
  expect(game.textOf('commonDialog')).toContain('写条评价吧');
});
