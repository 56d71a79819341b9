import { expect, it } from 'vitest';
import { type AnyPhone, browserPhone, SAVE_SERVICES } from '../../tests/hosts/phones';
import { PhonePlayer } from './testing/PhonePlayer';

it.each<[string, string[], () => AnyPhone]>([
  ['told once in a browser', ['进度不会保留', ''], browserPhone],
  ...SAVE_SERVICES.map(([name, create]): [string, string[], () => AnyPhone] => [
    `not told on ${name}, whose cloud keeps the save`,
    ['', ''],
    () => create().newPhone(),
  ]),
])('where nothing can be stored, the player is %s', async (_, titles, createPhone) => {
  const phone = createPhone();
  Object.assign(phone.storage, { isTemporary: true });
  const player = new PhonePlayer();
  const seen: string[] = [];
  for (const _start of titles) {
    await player.launchOn(phone);
    seen.push(player.sees('commonDialog') ? player.reads('commonDialog').split(' ')[0]! : '');
  }
  player.leave();
  expect(seen).toEqual(titles);
});
