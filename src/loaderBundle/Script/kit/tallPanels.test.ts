/*
 * Checks how far a panel may grow on a given screen, and that a grown dialog still fits when the
 * window shrinks while it is open. Each test starts its own headless game, disposed of afterwards.
 */
import { engine, type Rect } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, expect, it } from 'vitest';
import { BaseDialog } from '../component/BaseDialog';
import { panelDialog, setPanelHeight } from './dialogs';
import { spareHeight, USUAL_PANEL_HEIGHT } from './tallPanels';

let game: HeadlessGame;
afterEach(() => game.dispose());

function startOn(screen: { width: number; height: number }, safeArea: Rect | null = null): void {
  game = startHeadless({ host: { frame: { size: () => screen, safeArea: () => safeArea } } });
}

// At 2340 half the spare room is 350, less the margin of 210 is 140, so 280 in all. A notch of 100
// raises the margin to 310 and leaves 80. At 3000, 940 is cut to 320.
it.each([
  ['a phone of 16:9', 1920, 0, 0],
  ['a tall phone', 2340, 0, 280],
  ['the same with a notch', 2340, 100, 80],
  ['a very tall one', 3000, 0, 320],
])('lets a panel grow on %s', (_phone, height, notch, spare) => {
  startOn({ width: 1080, height }, { x: 0, y: 0, width: 1080, height: height - notch });
  expect(spareHeight()).toBe(spare);
});

it('keeps the close button of a grown dialog within reach when the window is made lower', () => {
  const screen = { width: 1080, height: 2400 };
  startOn(screen);
  const height = USUAL_PANEL_HEIGHT + spareHeight();
  const { root, closeButton } = panelDialog(BaseDialog, { name: 'tall', title: '手账', width: 920, height });
  game.scene.addChild(root);
  // The host returns this same object, so changing it resizes the window for the next step.
  screen.height = 1920;
  game.step();
  const button = closeButton!.node.worldBox();
  expect(button.y + button.height).toBeLessThan(engine.view.visibleSize().height / 2);
});

it('keeps the whole screen shaded when a dialog turns to its high page in a window that was made lower', () => {
  const screen = { width: 1080, height: 2400 };
  startOn(screen);
  const height = USUAL_PANEL_HEIGHT + spareHeight();
  const { root, mask, panel } = panelDialog(BaseDialog, { name: 'tall', title: '寻宝记', width: 920, height });
  setPanelHeight(panel, 1100);
  game.scene.addChild(root);
  screen.height = 1920;
  game.step();
  // The shade already fits the new screen at scale 1. Now the scale drops to 1920 / 2160, and
  // without another widget update the shade would shrink with it.
  setPanelHeight(panel, height);
  game.step();
  expect(mask.worldBox().height).toBeCloseTo(1920);
});
