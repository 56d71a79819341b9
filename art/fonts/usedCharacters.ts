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

/** What can be read before the big fonts have come: the page, the loading screen and their messages. */
const FIRST_SOURCES = ['src/main.ts', 'src/resources', 'src/loaderBundle/prefab', 'src/loaderBundle/Script/boot'];
/** Holds the texts of many screens in sections; code names one as in `Texts.launchScene.initializing`. */
const SHARED_TEXTS = 'src/loaderBundle/Script/common/Texts.ts';

interface TableColumn {
  table: string;
  column: string;
}

/** Each one costs the first picture time on a slow line, so the shared texts count only as far as they are named. */
export function firstCharacters(): string {
  const shared = readText(join(projectDir, SHARED_TEXTS));
  const code = FIRST_SOURCES.flatMap((source) => textFiles(join(projectDir, source))).map((file) => readText(file));
  const named = code.join('').matchAll(/\bTexts\.(\w+)\.(\w+)/g);
  const texts = Array.from(named, ([, section, name]) => {
    const start = shared.indexOf(` ${name}: `, shared.indexOf(` ${section}: {`));
    return shared.slice(start, shared.indexOf('\n', start));
  });
  return usedCharacters(FIRST_SOURCES) + texts.join('');
}

/** Every character that can be seen in the files below the given folders (paths from the project's root), sorted. */
export function usedCharacters(sources: readonly string[], except?: TableColumn): string {
  const found = new Set(ALWAYS);
  for (const source of sources) {
    for (const file of textFiles(join(projectDir, source))) {
      const text = readText(file, except).replace(/\\u\{?([0-9a-fA-F]{4,6})\}?/g, (_, hex) =>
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

/** A few characters to the left and right of where a character stands first, to find it by. */
export function textAround(character: string, sources: readonly string[]): string {
  for (const file of sources.flatMap((source) => textFiles(join(projectDir, source)))) {
    const text = readText(file);
    const at = text.indexOf(character);
    if (at >= 0) return text.slice(Math.max(0, at - 8), at + 8).replace(/[\s"]+/g, ' ');
  }
  return character;
}

/** A pack is compressed, and holds the JSON text of each table by its name. */
function readText(file: string, except?: TableColumn): string {
  const content = readFileSync(file);
  if (!file.endsWith('.pack')) return content.toString('utf8');
  const texts: Record<string, string> = JSON.parse(gunzipSync(content).toString('utf8'));
  return Object.entries(texts)
    .map(([table, text]) => (table === except?.table ? withoutColumn(text, except.column) : text))
    .join('');
}

function withoutColumn(table: string, column: string): string {
  return JSON.stringify({ ...JSON.parse(table).columns, [column]: undefined });
}

function textFiles(path: string): string[] {
  if (!existsSync(path)) return [];
  if (!statSync(path).isDirectory()) return TEXT_FILE.test(path) && !TEST_FILE.test(path) ? [path] : [];
  return readdirSync(path).flatMap((name) => textFiles(join(path, name)));
}
