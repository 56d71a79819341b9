/** A table as it is shipped: the cells of each column in the order of the rows, null where a row has none. */
interface TableColumns {
  columns: Record<string, unknown[]>;
}

/** The content of a data document: the rows of a table that is written by columns, anything else as it is. */
export function contentOf(document: TableColumns | object): object {
  if (!('columns' in document)) return document;
  const columns = Object.entries((document as TableColumns).columns);
  const rowCount = columns[0]?.[1].length ?? 0;
  return Array.from({ length: rowCount }, (_, index) => {
    const row: Record<string, unknown> = {};
    for (const [name, cells] of columns) if (cells[index] !== null) row[name] = cells[index];
    return row;
  });
}
