type Column = unknown[] | { values: unknown[]; cells: number[] };

/**
 * A table by its columns, which is a third of the text of rows that name each of their cells. Null stands where a row
 * has no such cell. Columns that repeat themselves list their values once, and the number of the value for each row.
 */
export function columnsOf(rows: readonly object[]): { columns: Record<string, Column> } {
  const names = new Set(rows.flatMap((row) => Object.keys(row)));
  return { columns: Object.fromEntries(Array.from(names, (name) => [name, columnOf(rows, name)])) };
}

function columnOf(rows: readonly object[], name: string): Column {
  const cells = rows.map((row) => (row as Record<string, unknown>)[name] ?? null);
  const numbers = new Map<unknown, number>();
  for (const cell of cells) if (!numbers.has(cell)) numbers.set(cell, numbers.size);
  if (numbers.size > rows.length / 2) return cells;
  return { values: [...numbers.keys()], cells: cells.map((cell) => numbers.get(cell)!) };
}
