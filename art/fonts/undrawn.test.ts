import { expect, test } from 'vitest';
import { SourceFont } from './SourceFont.ts';
import { refuse, undrawnCharacters } from './undrawn.ts';

const font = new SourceFont('noto-sans-sc', 500);

test('a character that players would see as an empty box stops the build', async () => {
  // 筅 lies in one of the font's rare slices; 𮧵 and 酛 are in none.
  const tables = '茶筅，生酛清酒𮧵☕\u200d';
  expect(await undrawnCharacters(font, { tables, code: '', pictures: '☕' })).toEqual(['酛', '𮧵']);
  expect(await undrawnCharacters(font, { tables, code: '', pictures: '☕酛𮧵' })).toEqual([]);
  // Code also names characters that nobody reads, such as the ends of ranges.
  expect(await undrawnCharacters(font, { tables: '', code: '[가-힣]酛', pictures: '' })).toEqual(['酛']);
  expect(() => refuse(['酛'], [])).toThrow(/No typeface has 酛/);
  expect(() => refuse([], [])).not.toThrow();
});
