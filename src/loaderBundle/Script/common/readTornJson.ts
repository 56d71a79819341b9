/** Blanks, then a text, a number, a word or a sign. A text or a number that ends with the whole may be half of one. */
const TOKEN = /\s*("(?:[^"\\]|\\.)*"|-?\d[\d.eE+-]*(?!$)|true|false|null|[[\]{},:])/y;

/**
 * Reads JSON up to its first fault. The lists and records that are open there hold what came before it; undefined when
 * nothing did.
 */
export function readTornJson(text: string): unknown {
  let at = 0;

  const next = (): string => {
    TOKEN.lastIndex = at;
    const token = TOKEN.exec(text)?.[1] ?? '';
    at = token ? TOKEN.lastIndex : text.length;
    return token;
  };
  const readValue = (token: string): unknown => {
    if (token === '[') return readList();
    if (token === '{') return readRecord();
    try {
      return JSON.parse(token);
    } catch {
      at = text.length;
      return undefined;
    }
  };
  /** The token after a comma, or the end. */
  const nextMember = (end: string): string => {
    const token = next();
    if (token === ',') return next();
    if (token !== end) at = text.length;
    return token === end ? end : '';
  };
  const readList = (): unknown[] => {
    const list: unknown[] = [];
    for (let token = next(); token !== ']'; token = nextMember(']')) {
      const value = readValue(token);
      if (value === undefined) break;
      list.push(value);
    }
    return list;
  };
  const readRecord = (): object => {
    const members: [string, unknown][] = [];
    for (let token = next(); token !== '}'; token = nextMember('}')) {
      const name = readValue(token);
      const value = typeof name === 'string' && next() === ':' ? readValue(next()) : undefined;
      if (value === undefined) break;
      members.push([name as string, value]);
    }
    return Object.fromEntries(members);
  };

  return readValue(next());
}
