/**
 * The cells of a column in the order of the rows, null where a row has none; or each value once and its numbers; or the
 * words that it puts around cells of a shared column, and the steps from one of those to the next.
 */
type Column =
  unknown[] | { values: unknown[]; cells: number[] } | { of: string; before: string; after: string; steps: number[] };

type Cells = Record<string, readonly unknown[]>;

/** A table as it is shipped. */
interface TableColumns {
  columns: Record<string, Column>;
}

export function isWrittenByColumns(document: object): document is TableColumns {
  return 'columns' in document;
}

/** The rows of a table that is written by columns. */
export function contentOf({ columns }: TableColumns, shared: Readonly<Cells> = {}): object[] {
  const own = Object.entries(columns).map(([name, column]) => ({ name, cells: cellsOf(column, shared) }));
  return Array.from({ length: own[0]?.cells.length ?? 0 }, (_, index) => {
    const row: Record<string, unknown> = {};
    for (const { name, cells } of own) if (cells[index] !== null) row[name] = cells[index];
    return row;
  });
}

function cellsOf(column: Column, shared: Readonly<Cells>): readonly unknown[] {
  if (Array.isArray(column)) return column;
  if ('values' in column) return column.cells.map((number) => column.values[number]);
  let place = 0;
  return column.steps.map((step) => {
    place += step;
    return column.before + shared[column.of]![place] + column.after;
  });
}
