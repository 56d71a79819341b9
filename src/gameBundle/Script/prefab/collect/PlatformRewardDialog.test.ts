import { PlatformManager } from '@loader/channel/PlatformManager';
import { RewardClaimId } from '@loader/model/RewardClaimTypes';
import { platformRewardService } from '@loader/service/daily/PlatformRewardService';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Diarist } from '../battle/journal/testing/Diarist';
import { openDialog } from '../commPre/openDialog';

const FAILED = '收藏失败，请稍后再试';

let player: Diarist;
let coinsAtFirst: number;
/** Answers the host's last request. */
let answer: (isDone: unknown) => void;

function takeRequest(callback: typeof answer): void {
  answer = callback;
}

const offer = (capability: string, ask = takeRequest) =>
  Object.assign(PlatformManager.instance.platform, { [capability]: ask });
const sureButton = () => [player.reads('sureBtn'), player.canTap('sureBtn')];

async function open(name = 'collectDialog'): Promise<void> {
  await openDialog(`prefab/collect/${name}`, player.board.node, (dialog) => dialog.show());
  await player.wait();
}

beforeEach(async () => {
  player = await Diarist.start();
  coinsAtFirst = player.coins;
});
afterEach(() => player.leave());

it('pays each favour once for the account', async () => {
  const favours = { collectDialog: 'collectGame', deskTopDialog: 'addToDesktop', subscribeDialog: 'requestSubscribe' };
  for (const [dialog, capability] of Object.entries(favours)) {
    offer(capability);
    await open(dialog);
    expect(sureButton()).toEqual(['领取', true]);
    await player.tap('sureBtn');
    if (capability !== 'requestSubscribe') {
      expect([sureButton(), player.sees('getItemDialog')]).toEqual([['领取', false], false]);
      answer(true);
      answer(true);
      await player.wait();
    }
    expect(player.reads('getItemDialog')).toContain('x200');
    await player.scene.restart();
    await open(dialog);
    expect(sureButton()).toEqual(['已领取', false]);
    await player.tap('cancelBtn');
  }
  expect(await platformRewardService.claimReward(RewardClaimId.CollectGame)).toEqual({
    ok: false,
    reason: 'already_claimed',
  });
  expect(player.coins - coinsAtFirst).toBe(600);
});

it.each<[string, () => unknown]>([
  ['refuses', () => answer(false)],
  ['answers something else than true', () => answer(1)],
  ['answers after eight seconds', () => player.wait(8).then(() => answer(true))],
  ['answers after the dialog was shown anew', () => open().then(() => answer(true))],
])('pays nothing when the host %s, and can be tried again', async (_, hostActs) => {
  offer('collectGame');
  await open();
  await player.tap('sureBtn');
  await hostActs();
  await player.wait();
  expect([player.lastTip, sureButton(), player.coins]).toEqual([FAILED, ['领取', true], coinsAtFirst]);
});

it.each([
  ['lacks the capability', () => {}],
  ['throws', () => offer('collectGame', () => JSON.parse('{'))],
])('fails at once on a channel that %s', async (_, prepare) => {
  prepare();
  await open();
  await player.tap('sureBtn');
  expect([player.lastTip, sureButton(), player.coins]).toEqual([FAILED, ['领取', true], coinsAtFirst]);
});

it('claims nothing and says nothing when the dialog was closed before the answer', async () => {
  offer('collectGame');
  await open();
  await player.tap('sureBtn');
  player.game.tap('cancelBtn');
  answer(true);
  await player.wait();
  expect([player.tips, player.coins]).toEqual([[], coinsAtFirst]);
});

it('leaves neither mark nor coins when the claim cannot be stored', async () => {
  offer('collectGame');
  await open();
  await player.tap('sureBtn');
  player.scene.world.isStoreFull = true;
  answer(true);
  await player.wait();
  expect(player.tips).toContain('奖励领取失败');
  expect(player.game.logs.map(({ text }) => text)).toContain('[CollectDialog] claim collect reward failed');
  expect(await platformRewardService.claimReward(RewardClaimId.CollectGame)).toEqual({
    ok: false,
    reason: 'save_failed',
  });
  expect([sureButton(), player.coins]).toEqual([['领取', true], coinsAtFirst]);
});
