import { expect, it } from 'vitest';
import { breakAtPauses } from './breakAtPauses';

it.each([
  ['先把水放进去。', 10, '先把水放进去。'],
  ['一二三四，五六。七八，九十。', 10, '一二三四，五六。\n七八，九十。'],
  ['一二，三四，五六七八九。', 10, '一二，三四，\n五六七八九。'],
  ['一二三四五六七八九十一二三，四。', 10, '一二三四五六七八九十一二三，\n四。'],
  ['', 10, ''],
])('%s in lines of %i', (text, mostLetters, lines) => {
  expect(breakAtPauses(text, mostLetters)).toBe(lines);
});
