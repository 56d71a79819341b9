/** The cells of a column in the order of the rows, null where a row has none; or each value once and its numbers. */
type Column = unknown[] | { values: unknown[]; cells: number[] };

/** A table as it is shipped. */
interface TableColumns {
  columns: Record<string, Column>;
}

/** The content of a data document: the rows of a table that is written by columns, anything else as it is. */
export function contentOf(document: TableColumns | object): object {
  if (!('columns' in document)) return document;
  const columns = Object.entries((document as TableColumns).columns).map(([name, column]) => {
    const cells = Array.isArray(column) ? column : column.cells.map((number) => column.values[number]);
    return { name, cells };
  });
  return Array.from({ length: columns[0]?.cells.length ?? 0 }, (_, index) => {
    const row: Record<string, unknown> = {};
    for (const { name, cells } of columns) if (cells[index] !== null) row[name] = cells[index];
    return row;
  });
}
