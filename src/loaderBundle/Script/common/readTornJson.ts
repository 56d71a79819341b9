/** Blanks, then a text, a number, a word or a sign. A text or a number that ends with the whole may be half of one. */
const TOKEN = /\s*("(?:[^"\\]|\\.)*"|-?\d[\d.eE+-]*(?![\d.eE+-]|$)|true|false|null|[[\]{},:])/y;
/** The first of what can follow a comma. */
const NEXT = /\s*(?:"(?:[^"\\]|\\.)*"\s*[:,\]}]|[-\d{[tfn])/y;
const TEXT_OR_BRACKET = /"(?:[^"\\]|\\.)*"|[[\]{}]/g;

/** A list or a record that is open at the damaged place. */
interface OpenPart {
  readonly sign: '[' | '{';
  /** The record's member that holds the next open part. */
  readonly member?: string;
}

/**
 * Reads JSON that is damaged in one place. The lists and records that are open there hold what comes before it, and what
 * comes behind it as far as the signs at the end tell to which of them that belongs. Undefined when nothing is left.
 */
export function readTornJson(text: string): unknown {
  let at = 0;
  let tokenAt = 0;
  let damagedAt = -1;
  /** The outermost first. */
  const open: OpenPart[] = [];

  const fail = (): undefined => {
    if (damagedAt < 0) damagedAt = tokenAt;
  };
  const next = (): string => {
    tokenAt = at;
    TOKEN.lastIndex = at;
    const token = TOKEN.exec(text)?.[1] ?? '';
    if (token) at = TOKEN.lastIndex;
    else fail();
    return token;
  };
  const readValue = (token: string): unknown => {
    if (token === '[') return readList();
    if (token === '{') return readRecord();
    try {
      return JSON.parse(token);
    } catch {
      return fail();
    }
  };
  /** The token after a comma, or the end. */
  const nextMember = (end: string): string => {
    if (damagedAt >= 0) return end;
    const token = next();
    if (token === ',') return next();
    if (token !== end) fail();
    return end;
  };
  const readList = (): unknown[] => {
    const list: unknown[] = [];
    for (let token = next(); token !== ']'; token = nextMember(']')) {
      const value = readValue(token);
      if (value !== undefined) list.push(value);
    }
    if (damagedAt >= 0) open.unshift({ sign: '[' });
    return list;
  };
  const readRecord = (): object => {
    const members: [string, unknown][] = [];
    for (let token = next(); token !== '}'; token = nextMember('}')) {
      const name = readValue(token);
      const value = typeof name === 'string' && next() === ':' ? readValue(next()) : fail();
      if (value !== undefined) members.push([name as string, value]);
    }
    if (damagedAt >= 0) open.unshift({ sign: '{', member: members.at(-1)?.[0] });
    return Object.fromEntries(members);
  };

  const start = readValue(next());
  if (damagedAt < 0 && at < text.length && typeof start === 'object') {
    // The damage has closed it too early.
    damagedAt = at;
    open.push({ sign: Array.isArray(start) ? '[' : '{' });
  }
  return damagedAt < 0 ? start : addRest(start, text, damagedAt, open);
}

/** Of whatever can follow a comma, only the right place gives whole JSON with the parts that are open there. */
function addRest(start: unknown, text: string, damagedAt: number, open: readonly OpenPart[]): unknown {
  const places = open.map((_, index) => open.slice(0, open.length - index));
  if (places.length === 0) places.push([{ sign: '{' }], [{ sign: '[' }]);
  let from = damagedAt;
  for (let comma = text.indexOf(',', from); comma >= 0; comma = text.indexOf(',', from)) {
    from = comma + 1;
    NEXT.lastIndex = from;
    if (!NEXT.test(text)) continue;
    for (const place of places) {
      try {
        return join(start, JSON.parse(reopen(place) + text.slice(from)), place);
      } catch {
        // not here
      }
    }
    // Nor at any other comma of a part that began in the damage. Long ones would take minutes.
    from = endOfPart(text, from);
  }
  return start;
}

/** Behind the bracket that closes what is open here. */
function endOfPart(text: string, at: number): number {
  TEXT_OR_BRACKET.lastIndex = at;
  let depth = 1;
  while (depth > 0) {
    const token = TEXT_OR_BRACKET.exec(text)?.[0];
    if (!token) return text.length;
    if (token === '{' || token === '[') depth++;
    else if (token === '}' || token === ']') depth--;
  }
  return TEXT_OR_BRACKET.lastIndex;
}

function reopen(place: readonly OpenPart[]): string {
  const signs = place.map(({ sign, member }) => (sign === '[' ? sign : `{${JSON.stringify(member)}:`));
  return [...signs.slice(0, -1), place.at(-1)!.sign].join('');
}

/** Both hold the parts that are open at the place. Raises where the rest belongs to another record. */
function join(start: unknown, rest: unknown, [part, ...inner]: readonly OpenPart[]): unknown {
  if (start === undefined || !part) return rest;
  if (Array.isArray(start) && Array.isArray(rest)) {
    if (inner.length === 0) return [...start, ...rest];
    return [...start.slice(0, -1), join(start.at(-1), rest[0], inner), ...rest.slice(1)];
  }
  const joined = { ...(start as Record<string, unknown>) };
  for (const [name, value] of Object.entries(rest as object)) {
    if (inner.length > 0 && name === part.member) joined[name] = join(joined[name], value, inner);
    else if (Object.hasOwn(joined, name)) throw new SyntaxError(`"${name}" stands twice`);
    else joined[name] = value;
  }
  return joined;
}
