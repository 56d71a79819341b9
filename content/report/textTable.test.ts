import { expect, it } from 'vitest';
import { textTable } from './textTable.ts';

it('lines columns up where Chinese names are twice as wide as letters', () => {
  const rows = [
    ['', 'a', 'all'],
    ['cafe', '7', '100'],
    ['奶茶', '12', '3'],
  ];
  expect(textTable(rows)).toBe(['       a  all', 'cafe   7  100', '奶茶  12    3'].join('\n'));
});
