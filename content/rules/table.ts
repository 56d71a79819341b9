// biome-ignore lint/style/noRestrictedImports: the types say what the game reads, no code comes along.
import type { ConfigTables, TableName } from '../../src/loaderBundle/Script/config/ConfigTypes.ts';

/** The record type of a table, as a plain object type. */
export type Flat<Record> = { [Column in keyof Record]: Record[Column] };
export type TableRow<Name extends TableName> = Flat<ConfigTables[Name]>;

/**
 * Reads a table written one record a line, cells separated by " | "; a bar without blanks belongs to a list. Numbers and
 * true/false are taken as such, a cell in quotation marks is always text. `same` holds the columns that the lines leave
 * out, so that together they fill every column of the table.
 */
export function table<Name extends TableName, Column extends keyof ConfigTables[Name]>(
  name: Name,
  columns: readonly Column[],
  same: { [Rest in Exclude<keyof ConfigTables[Name], Column>]: ConfigTables[Name][Rest] },
  lines: string,
): TableRow<Name>[] {
  return lines
    .split('\n')
    .filter((line) => line.trim() !== '')
    .map((line) => {
      const cells = line.split(/(?<=^|\s)\|(?=\s|$)/).map((cell) => cell.trim());
      if (cells.length !== columns.length) {
        throw new Error(`${name}: ${columns.length} cells are needed, there are ${cells.length}: ${line}`);
      }
      const own = Object.fromEntries(columns.map((column, index) => [column, cellValue(cells[index]!)]));
      return { ...own, ...same } as TableRow<Name>;
    });
}

function cellValue(cell: string): string | number | boolean {
  if (/^".*"$/.test(cell)) return cell.slice(1, -1);
  if (/^-?\d+(\.\d+)?$/.test(cell)) return Number(cell);
  return cell === 'true' || (cell === 'false' ? false : cell);
}
