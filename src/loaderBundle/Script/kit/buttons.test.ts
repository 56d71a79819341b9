import { type HeadlessGame, startHeadless } from '@engine/testing';
import { beforeEach, expect, test } from 'vitest';
import { advertButton, button, buttonLabel, roundEntry, setButtonText, setClaimable, tab } from '.';

let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});

test.each([
  { y: 40, clicks: 1 },
  { y: 46, clicks: 0 },
])('a button 58 high, tapped $y above its middle, clicks $clicks times', ({ y, clicks }) => {
  let count = 0;
  button(game.scene, { name: 'small', text: '升级', height: 58 }).registerClickCallback(() => count++);
  game.tapAt(0, y);
  expect(count).toBe(clicks);
});

test('a round entry takes a tap on its name, and none that is meant for the entry above or below', () => {
  const taps: number[] = [];
  const entry = roundEntry(game.scene, { name: 'entry', text: '设置', icon: 'settings' });
  entry.clickProtectTime = 0;
  for (const y of [55, -80, -68]) {
    entry.registerClickCallback(() => taps.push(y));
    game.tapAt(0, y);
  }
  expect(taps).toEqual([-68]);
});

test('tabs take every tap of a player who leafs through them', () => {
  const taps: number[] = [];
  for (const x of [0, 200]) tab(game.scene, { name: `${x}`, text: '', x }).registerClickCallback(() => taps.push(x));
  for (const x of [0, 200, 0]) game.tapAt(x, 0);
  expect(taps).toEqual([0, 200, 0]);
});

test('an advert button shows its mark once and keeps a long caption within its face', async () => {
  const advert = advertButton(game.scene, { name: 'advert', text: '翻倍', width: 300 });
  setButtonText(advert, '📺 看视频再领一份奖励');
  await game.run(0.1);
  const content = advert.node.getChildByName('Content')!;
  expect(buttonLabel(advert).string).toBe('看视频再领一份奖励');
  expect(content.width * content.scale).toBeLessThan(300);
});

test('what can be claimed hops, and comes to rest where it was last put', async () => {
  const { node } = button(game.scene, { name: 'claim', text: '领取', y: 100 });
  setClaimable(node, true);
  await game.run(1.4);
  expect(node.y).toBeGreaterThan(105);
  node.y = 300;
  await game.run(0.05);
  setClaimable(node, false);
  expect([node.y, game.find('ClaimGlow').active]).toEqual([300, false]);
});
