import { expect, it } from 'vitest';
import { breakLongName } from './breakLongName';

it.each([
  ['摩卡壶咖啡', '摩卡壶咖啡'],
  ['古巴糖沫咖啡', '古巴糖沫\n咖啡'],
  ['单一麦芽威士忌', '单一麦芽\n威士忌'],
  ['蝶豆花茉莉气泡茶', '蝶豆花茉莉\n气泡茶'],
])('%s', (name, lines) => {
  expect(breakLongName(name)).toBe(lines);
});
