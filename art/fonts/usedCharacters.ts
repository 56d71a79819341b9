import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { projectDir } from '../../tools/bundles/paths.ts';

const TEXT_FILE = /\.(ts|json|csv|tsv|txt|md|html|pack)$/;
const TEST_FILE = /\.test\.ts$|[\\/]testing[\\/]/;

/** Latin and the punctuation of both languages: numbers, names and anything that code puts together. */
const ALWAYS =
  Array.from({ length: 95 }, (_, index) => String.fromCharCode(0x20 + index)).join('') +
  '·×÷°–—‘’“”…•、。《》〈〉「」『』【】！（），：；？～￥％＋－／０１２３４５６７８９';

/** Every character that can be seen in the files below the given folders (paths from the project's root), sorted. */
export function usedCharacters(sources: readonly string[]): string {
  const found = new Set(ALWAYS);
  for (const source of sources) {
    for (const file of textFiles(join(projectDir, source))) {
      const text = readText(file).replace(/\\u\{?([0-9a-fA-F]{4,6})\}?/g, (_, hex) =>
        String.fromCodePoint(Number.parseInt(hex, 16)),
      );
      for (const character of text) found.add(character);
    }
  }
  return [...found]
    .filter((character) => character >= ' ' && !/[\p{Cc}\p{Cs}\p{Co}]/u.test(character))
    .sort()
    .join('');
}

/** Packs of tables are compressed. */
function readText(file: string): string {
  const content = readFileSync(file);
  return (file.endsWith('.pack') ? gunzipSync(content) : content).toString('utf8');
}

function textFiles(path: string): string[] {
  if (!existsSync(path)) return [];
  if (!statSync(path).isDirectory()) return TEXT_FILE.test(path) && !TEST_FILE.test(path) ? [path] : [];
  return readdirSync(path).flatMap((name) => textFiles(join(path, name)));
}
