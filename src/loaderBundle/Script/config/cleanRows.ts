import { toNonNegativeInteger } from '../model/records';

type ColumnsOf<Row, Cell> = { [K in keyof Row]: Row[K] extends Cell ? K : never }[keyof Row];

/** A row without the column is enabled. */
export function isRowEnabled(row: object): boolean {
  return Number((row as { enabled?: unknown }).enabled ?? 1) > 0;
}

/** Copies of the rows in which the named cells can be trusted: texts trimmed (else empty), numbers whole (else 0). */
export function cleanRows<Row extends object>(
  rows: readonly Row[],
  texts: readonly ColumnsOf<Row, string>[],
  numbers: readonly ColumnsOf<Row, number>[] = [],
): Row[] {
  return rows.map((row) => {
    const clean: Record<keyof Row, unknown> = { ...row };
    for (const column of texts) clean[column] = typeof row[column] === 'string' ? row[column].trim() : '';
    for (const column of numbers) clean[column] = toNonNegativeInteger(row[column]);
    return clean as Row;
  });
}

/** By a column, in table order. Rows whose cell is empty or 0 are left out, and a later row replaces an earlier one. */
export function indexRows<Row, K extends keyof Row>(rows: readonly Row[], column: K): Map<Row[K], Row> {
  return new Map(rows.filter((row) => row[column]).map((row) => [row[column], row]));
}
