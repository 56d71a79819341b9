import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { readExtensionSection, writeExtensionSection } from './ExtensionSectionStore';
import { TestDevice } from './testing/TestDevice';

let game: HeadlessGame;

beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

it('keeps a record on the device until an account is loaded, and then in its save', async () => {
  const key = 'tevrn_today_business_v1';
  const read = () => readExtensionSection('todayBusiness', key);
  expect(read()).toBeNull();
  writeExtensionSection('todayBusiness', key, { before: 1 });
  expect(read()).toEqual({ before: 1 });
  game.storage.setItem(key, '{');
  expect(read()).toBeNull();

  const device = new TestDevice();
  const data = await device.start();
  expect(read()).toBeNull();
  writeExtensionSection('todayBusiness', key, { after: 2 });
  expect([read(), data.getOtherExtensionData('todayBusiness')]).toEqual([{ after: 2 }, { after: 2 }]);
  expect(game.storage.getItem(key)).toBe('{');
  data.reset();
});
