import { createRequire } from 'node:module';

/** The oldest browsers that the game supports. */
const OLDEST = { chrome: 94, webview_android: 94, safari: 15.4, safari_ios: 15.4 };

type Browser = keyof typeof OLDEST;
type Version = string | boolean | null;

/** The versions between which a browser had a built-in, perhaps under another name or only when it was switched on. */
interface Span {
  version_added: Version;
  version_removed?: Version;
  prefix?: string;
  alternative_name?: string;
  flags?: unknown;
}

interface Entry {
  __compat?: { support: Partial<Record<Browser, Span | Span[]>> };
  [member: string]: unknown;
}

const compat = createRequire(import.meta.url)('@mdn/browser-compat-data');

/** Where all built-ins are that at least one of these browsers lacks, such as "AbortSignal.timeout" or "Blob.prototype.bytes". */
export function youngBuiltIns(): string[] {
  // Of the language's own, the data does not tell whether the class or its objects have them.
  const ofLanguage = pathsOf(compat.javascript.builtins, ['', '.prototype']);
  return [...ofLanguage, ...pathsOf(compat.api, ['.prototype'])].map((path) => path.replace('Window.prototype.', ''));
}

function* pathsOf(group: Entry, places: readonly string[], owner = ''): Iterable<string> {
  for (const [key, value] of Object.entries(group)) {
    if (key === '__compat') continue;
    const entry = value as Entry;
    const name = key.replace(/_static$/, '');
    const isYoungEntry = entry.__compat && isYoung(entry.__compat.support);
    if (isYoungEntry && !owner) yield name;
    else if (isYoungEntry) for (const place of name === key ? places : ['']) yield `${owner}${place}.${name}`;
    yield* pathsOf(entry, places, owner ? `${owner}.${name}` : name);
  }
}

const isYoung = (support: Partial<Record<Browser, Span | Span[]>>) =>
  Object.entries(OLDEST).some(([browser, oldest]) => !isIn([support[browser as Browser] ?? []].flat(), oldest));

function isIn(spans: readonly Span[], version: number): boolean {
  return spans.some((span) => {
    if (span.prefix || span.alternative_name || span.flags) return false;
    return numberOf(span.version_added) <= version && version < numberOf(span.version_removed);
  });
}

/** "≤37" says that it came with that version or earlier; what is no version has never come. */
const numberOf = (version: unknown) => Number.parseFloat(String(version).replace('≤', '')) || Number.POSITIVE_INFINITY;

/** Runs in a page before all of its scripts. */
export function removeBuiltIns(paths: readonly string[]): void {
  const classWithoutName = { TypedArray: Object.getPrototypeOf(Int8Array) };
  // The members first: without their class they could not be found.
  for (const path of [...paths].sort((a, b) => b.split('.').length - a.split('.').length)) {
    const names = path.split('.');
    const name = names.pop()!;
    // biome-ignore lint/suspicious/noExplicitAny: any built-in
    const owner = names.reduce<any>((at, key) => at?.[key] ?? classWithoutName[key as 'TypedArray'], globalThis);
    if (owner) Reflect.deleteProperty(owner, name);
  }
}
