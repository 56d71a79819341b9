/*
 * Checks how the cards of the first row slide when the order of the list changes. Every test
 * starts from the same three discoveries and uses renew to bring 热水 to the front, then reads the
 * row's x positions at chosen moments.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { DrawerPlayer } from './testing/DrawerPlayer';

let player: DrawerPlayer;

beforeEach(async () => {
  player = await DrawerPlayer.start({
    discovered: ['hot_water', 'black_tea_leaf', 'black_tea'],
  });
});
afterEach(() => player.leave());

const firstRow = () => player.firstRow();
const renew = (elementId: string) => player.renew(elementId);

const BEFORE = { 红茶: -418, 红茶叶: -209, 火: 0, 热水: 209, 冰: 418 };
const AFTER = { 热水: -418, 红茶: -209, 红茶叶: 0, 火: 209, 冰: 418 };

it('lets cards slide from where they were to their new places', async () => {
  expect(firstRow()).toEqual(BEFORE);
  renew('hot_water');
  await player.game.run(0.1);
  // Halfway through the 0.2 seconds both cards must be strictly between their old and new places.
  const { 热水: coming, 红茶: leaving } = firstRow();
  expect([coming! > -418 && coming! < 209, leaving! > -418 && leaving! < -209]).toEqual([true, true]);
  await player.game.run(0.2);
  expect(firstRow()).toEqual(AFTER);
});

it('stops under a finger, which takes the card that it came down on', async () => {
  renew('hot_water');
  await player.game.run(0.06);
  const seenAt = firstRow().红茶叶!;
  player.game.touchStart(seenAt, -203);
  await player.game.run(0.1);
  // The card hasn't moved under the finger for 0.1 seconds; only the release sends the cards to
  // their places.
  expect(firstRow().红茶叶).toBe(seenAt);
  player.game.touchEnd(seenAt, -203);
  expect(firstRow()).toEqual(AFTER);
  expect(player.board.getSelectedInputIds()).toEqual(['black_tea_leaf']);
});

it('stands still while the list is pulled', async () => {
  const card = player.card('hot_water').worldPosition();
  player.game.touchStart(card.x, card.y);
  player.game.touchMove(card.x, card.y + 40);
  await player.game.run(0.02);
  renew('hot_water');
  await player.game.run(0.04);
  // After 0.04 seconds a slide would still be under way, so finding the final places shows that
  // none began.
  expect(Object.values(firstRow()).sort((a, b) => a - b)).toEqual(Object.values(AFTER));
});
