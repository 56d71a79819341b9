import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { beforeAll, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { breakLongName } from './breakLongName';

beforeAll(() => FixtureWorld.create({ tables: realTables() }));

it.each([
  '摩卡壶咖啡',
  '古巴糖沫\n咖啡',
  '铁观音\n乌龙茶',
  '肉桂\n卡布奇诺',
  '单一麦芽\n威士忌',
  '意式可可\n奶油咖啡',
  '泰式芒果\n糯米椰奶',
  '海盐奶油\n滴漏咖啡',
  '蝶豆花茉莉\n气泡茶',
  '肉桂蜂蜜\n姜汁热奶',
  '陈年\n龙舌兰酒',
  '单一麦芽\n盘尼西林',
  '三叶草\n俱乐部',
  '水巷\n斯普利茨',
  '蜂蜜路易波士\n拿铁',
  '一个很长很长\n很长的名字啊',
])('breaks between words: %j', (lines) => {
  expect(breakLongName(lines.replace('\n', ''))).toBe(lines);
});
