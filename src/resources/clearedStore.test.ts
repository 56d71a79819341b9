import { GameDataManager } from '@loader/data/GameDataManager';
import { expect, it } from 'vitest';
import { browserPhone } from '../../tests/hosts/phones';
import { PhonePlayer } from './testing/PhonePlayer';
import { playSave, putSave } from './testing/playSave';

it('goes on after the device’s store has been cleared in the middle of the game', async () => {
  const phone = browserPhone();
  putSave(phone, await playSave(40));
  const player = new PhonePlayer();
  await player.launchOn(phone);
  const { count } = GameDataManager.instance.discoveryModel;
  for (const key of phone.storage.keys()) phone.storage.removeItem(key);
  await player.lookAway();
  await player.wait(1.2);
  expect(player.reads('commonDialog')).toContain('重新启动');
  await player.tap('commonDialog/panel/content/btnNode/sureBtn');
  await player.wait(1);
  await player.waitForBar();
  expect(GameDataManager.instance.discoveryModel.count).toBe(count);
  player.leave();
});
