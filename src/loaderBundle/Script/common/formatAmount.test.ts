import { expect, it } from 'vitest';
import { formatAmount } from './formatAmount';

it.each([
  [0, '0'],
  [9_999, '9999'],
  [10_000, '1万'],
  [120_999, '12万'],
  [1_867_000, '186.7万'],
  [99_999_999, '9999.9万'],
  [123_456_789, '1.2亿'],
])('shortens %d to %s', (amount, text) => {
  expect(formatAmount(amount)).toBe(text);
});
