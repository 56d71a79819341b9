import { expect, it } from 'vitest';
import { formatText } from './formatText';

it.each([
  ['%d%', [34], '34%'],
  ['%d/%d', [3], '3/0'],
  ['槽位 %d\n%s', ['2', '空槽'], '槽位 2\n空槽'],
  ['%s', [0], '0'],
  ['%s|%s', [null], '|'],
  ['金币 %d', [12.5], '金币 12.5'],
  ['%d', ['abc'], '0'],
])('fills %j with %j', (format, args, text) => {
  expect(formatText(format, ...args)).toBe(text);
});
