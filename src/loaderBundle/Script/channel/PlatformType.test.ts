import { expect, it } from 'vitest';
import { choosePlatform } from './PlatformType';

const system = (platform: string, os: string, isNative = false) => ({ platform, os, isNative, isBrowser: !isNative });

it.each([
  [null, 'web'],
  [system('bytedance-mini-game', 'Android', true), 'douyin'],
  [system('android', 'Android', true), 'android'],
  [system('mobile-browser', 'Android'), 'web'],
  [system('mobile-browser', 'iOS'), 'ios'],
  [system('ipad', 'iOS', true), 'ios'],
  [system('desktop-browser', 'Linux'), 'web'],
])('%j is the channel %s', (info, channel) => {
  expect(choosePlatform(info)).toBe(channel);
});

it('refuses what no channel serves', () => {
  expect(() => choosePlatform(system('television', 'Linux', true))).toThrow('television');
});
