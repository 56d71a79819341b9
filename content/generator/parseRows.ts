import type { Problem } from './Problem.ts';

/** One line of a source file, read but not yet compared with others. */
export interface SourceRow {
  id: string;
  name: string;
  description: string;
  kind: 'start' | 'bought' | 'made';
  /** Bought elements only; 0 otherwise. */
  price: number;
  tier: number;
  inputs: string[];
  /** The words of the last cell: the tags of a drink, or how something else is made. */
  words: string[];
  /** The "x:value" words of the last cell. */
  marks: Partial<Record<MarkKey, string>>;
  /** "dishes/cafe" */
  file: string;
  line: number;
}

/** d: domain, c: cuisine, r: rarity, where the drink differs from what its theme and recipe say. */
const MARK_KEYS = ['d', 'c', 'r'] as const;
type MarkKey = (typeof MARK_KEYS)[number];

/** Reads "id | name | source | description | words"; empty lines and lines that begin with "#" are skipped. */
export function parseRows(file: string, text: string): { rows: SourceRow[]; problems: Problem[] } {
  const rows: SourceRow[] = [];
  const problems: Problem[] = [];
  text.split(/\r?\n/).forEach((content, index) => {
    if (content.trim() === '' || content.startsWith('#')) return;
    const line = index + 1;
    const fail = (message: string) => problems.push({ rule: 'row', origin: `${file}.txt:${line}`, message });
    const cells = content.split('|').map((cell) => cell.trim());
    if (cells.length < 4 || cells.length > 5) {
      fail(`five cells separated by " | " are needed, there are ${cells.length}`);
      return;
    }
    const [id, name, source, description, last = ''] = cells as [string, string, string, string, string?];
    const origin = parseSource(source);
    if (!origin) {
      fail(`the source "${source}" is neither "start", nor price@tier, nor ids joined by "+"`);
      return;
    }
    const row: SourceRow = { id, name, description, ...origin, words: [], marks: {}, file, line };
    for (const word of last.split(/\s+/).filter(Boolean)) {
      const [key, value, ...rest] = word.split(':');
      if (value === undefined) row.words.push(word);
      else if (isMarkKey(key) && value !== '' && rest.length === 0) row.marks[key] = value;
      else fail(`"${word}" says nothing`);
    }
    rows.push(row);
  });
  return { rows, problems };
}

function parseSource(source: string): Pick<SourceRow, 'kind' | 'price' | 'tier' | 'inputs'> | undefined {
  if (source === 'start') return { kind: 'start', price: 0, tier: 1, inputs: [] };
  const bought = /^(\d+)@(\d+)$/.exec(source);
  if (bought) return { kind: 'bought', price: Number(bought[1]), tier: Number(bought[2]), inputs: [] };
  const inputs = source.split('+').map((input) => input.trim());
  return inputs.length > 1 && inputs.every(Boolean) ? { kind: 'made', price: 0, tier: 0, inputs } : undefined;
}

function isMarkKey(key: string | undefined): key is MarkKey {
  return (MARK_KEYS as readonly (string | undefined)[]).includes(key);
}
