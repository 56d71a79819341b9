type Column = unknown[] | { values: unknown[]; cells: number[] } | Echo;

/** `steps` lead from each row's place in the other column to the next row's; they are mostly 1. */
type Echo = { of: string; before: string; after: string; steps: number[] };

/** Columns that several tables have. */
export type SharedColumns = Readonly<Record<string, readonly string[]>>;

/**
 * A table by its columns, which is a third of the text of rows that name each of their cells. Null stands where a row
 * has no such cell. Columns that repeat themselves list their values once, and the number of the value for each row.
 * One that only puts the same words around cells of a shared column names those.
 */
export function columnsOf(rows: readonly object[], shared: SharedColumns = {}): { columns: Record<string, Column> } {
  const columns: Record<string, Column> = {};
  for (const name of new Set(rows.flatMap((row) => Object.keys(row)))) {
    const cells = rows.map((row) => (row as Record<string, unknown>)[name] ?? null);
    columns[name] = asEcho(cells, shared) ?? asValues(cells);
  }
  return { columns };
}

function asEcho(cells: readonly unknown[], shared: SharedColumns): Echo | null {
  if (!cells.every((cell) => typeof cell === 'string')) return null;
  const first = cells[0]!;
  for (const [of, source] of Object.entries(shared)) {
    for (const word of source.filter((text) => first.includes(text))) {
      const start = first.indexOf(word);
      const [before, after] = [first.slice(0, start), first.slice(start + word.length)];
      const placeOf = new Map(source.map((text, place) => [before + text + after, place]));
      if (!cells.every((cell) => placeOf.has(cell))) continue;
      const places = cells.map((cell) => placeOf.get(cell)!);
      return { of, before, after, steps: places.map((place, row) => place - (places[row - 1] ?? 0)) };
    }
  }
  return null;
}

function asValues(cells: unknown[]): Column {
  const numbers = new Map<unknown, number>();
  for (const cell of cells) if (!numbers.has(cell)) numbers.set(cell, numbers.size);
  if (numbers.size > cells.length / 2) return cells;
  return { values: [...numbers.keys()], cells: cells.map((cell) => numbers.get(cell)!) };
}
