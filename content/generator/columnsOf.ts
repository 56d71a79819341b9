/**
 * A table by its columns, which is half as much text as rows that name each of their cells. Where a row has no such
 * cell stands null.
 */
export function columnsOf(rows: readonly object[]): { columns: Record<string, unknown[]> } {
  const names = new Set(rows.flatMap((row) => Object.keys(row)));
  const cellsOf = (name: string) => rows.map((row) => (row as Record<string, unknown>)[name] ?? null);
  return { columns: Object.fromEntries(Array.from(names, (name) => [name, cellsOf(name)])) };
}
