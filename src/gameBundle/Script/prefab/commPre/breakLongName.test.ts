/*
 * Takes the line break out of each name and expects breakLongName to put it back in the same
 * place.
 */
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { beforeAll, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { breakLongName } from './breakLongName';

// Without loaded tables, each pair of characters would weigh the same.
beforeAll(() => FixtureWorld.create({ tables: realTables() }));

it.each([
  '摩卡壶咖啡',
  '肉桂\n卡布奇诺',
  '单一麦芽\n威士忌',
  '陈年\n龙舌兰酒',
  '蜜桃利口酒\n橙汁',
  '黄油炒豆\n南洋咖啡',
  '伊比利亚\n桑格利亚',
  '三叶草\n俱乐部',
  '火焰\n爱尔兰咖啡',
  '肉桂\n热苹果汁',
  '可可膏\n热牛奶',
  '藏红花\n香料奶',
  '兰香子\n水果茶',
  '窖泥\n浓香白酒',
  '芒果冰淇淋\n奶昔',
  '一个很长很长\n很长的名字啊',
])('breaks between words: %j', (lines) => {
  expect(breakLongName(lines.replace('\n', ''))).toBe(lines);
});
