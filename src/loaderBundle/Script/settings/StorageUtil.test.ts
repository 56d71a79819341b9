import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { StorageKey } from './StorageKey';
import { StorageUtil } from './StorageUtil';

const { HighPerformanceModeEnabled, lastCollectionThemeTypeId } = StorageKey.Type;
let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

it('answers numbers and texts as stored, else the default', () => {
  expect(StorageUtil.getKeyToValue(HighPerformanceModeEnabled, 1)).toBe(1);
  StorageUtil.setKeyToValue(HighPerformanceModeEnabled, 0);
  expect(StorageUtil.getKeyToValue(HighPerformanceModeEnabled, 1)).toBe(0);
  StorageUtil.setKeyToValue(HighPerformanceModeEnabled, 'broken');
  expect(StorageUtil.getKeyToValue(HighPerformanceModeEnabled, 1)).toBe(1);
  expect(StorageUtil.getKeyToString(lastCollectionThemeTypeId, '')).toBe('');
});
