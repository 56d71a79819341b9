/*
 * Starts the game with a save that lacks one starting thing while the store refuses every write.
 * The start has to stop with a message that the device is full, and a tap has to carry it on once
 * there is room. This runs in a browser and on a phone of each save service.
 */
import { GameDataManager } from '@loader/data/GameDataManager';
import { afterEach, expect, it, vi } from 'vitest';
import { type AnyPhone, browserPhone, SAVE_SERVICES } from '../../tests/hosts/phones';
import { PhonePlayer } from './testing/PhonePlayer';
import { playSave, putSave } from './testing/playSave';

let player: PhonePlayer;
afterEach(() => player.leave());

it.each<[string, () => AnyPhone]>([
  ['a browser', browserPhone],
  ...SAVE_SERVICES.map(([name, create]): [string, () => AnyPhone] => [name, () => create().newPhone()]),
])('a release with a new starting thing waits on %s for room in a full store', async (_, createPhone) => {
  const phone = createPhone();
  const save = await playSave(5);
  player = new PhonePlayer();
  putSave(phone, save);
  await player.launchOn(phone);
  const { commonData, ...others } = GameDataManager.instance.requireLocalStorage().exportPlayerData();
  // For the release before, water was no starting thing.
  const discovery = commonData.discovery!.replace('"water",', '');
  // Guards the replacement above: if water stood last in the list, no comma would follow it,
  // nothing would be cut out, and the rest would prove nothing.
  expect(discovery).not.toBe(commonData.discovery);
  putSave(phone, { ...others, commonData: { ...commonData, discovery } });

  // Comes after putSave, so that the old save is in place before writes begin to fail. Reading
  // still works.
  const write = vi.spyOn(phone.storage, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
  });
  await player.startOn(phone);
  await player.wait();
  // Not every phone shows the account entry, so the login is made only where it appears.
  if (player.sees('accountLogin')) await player.logIn();
  await player.wait(3);
  expect(player.game.textOf(player.game.scene)).toContain('设备空间已满，无法保存进度');
  // Room has to be back before the tap, or the next attempt would meet the same error.
  write.mockRestore();
  // On the dark side of a wide window.
  player.game.tapAt(-900, 900);
  await player.waitForBar();
  // The save put on the phone had no water, so the start itself must have added it.
  expect(GameDataManager.instance.discoveryModel.has('water')).toBe(true);
});
