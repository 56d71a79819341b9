// biome-ignore lint/style/noRestrictedImports: the types say what the game reads, no code comes along.
import type { ConfigTables, TableName } from '../../src/loaderBundle/Script/config/ConfigTypes.ts';

export type { TableName };

/** The record type of a table, as a plain object type. */
export type Flat<Record> = { [Column in keyof Record]: Record[Column] };
export type TableRow<Name extends TableName> = Flat<ConfigTables[Name]>;

/**
 * Reads lines of cells separated by " | "; a bar without blanks belongs to a list. Lines without any text are skipped.
 */
export function records<Column extends string>(
  columns: readonly Column[],
  lines: string,
): { [Name in Column]: string }[] {
  return lines
    .split('\n')
    .filter((line) => line.trim() !== '')
    .map((line) => {
      const cells = line.split(/(?<=^|\s)\|(?=\s|$)/).map((cell) => cell.trim());
      if (cells.length !== columns.length) {
        throw new Error(`${columns.length} cells are needed, there are ${cells.length}: ${line}`);
      }
      return Object.fromEntries(columns.map((column, index) => [column, cells[index]])) as { [Name in Column]: string };
    });
}

/**
 * Reads a data table of the game. Numbers and true/false are taken as such, a cell in quotation marks is always text.
 * `same` holds the columns that the lines leave out, so that together they fill every column of the table.
 */
export function table<Name extends TableName, Column extends keyof ConfigTables[Name] & string>(
  _name: Name,
  columns: readonly Column[],
  same: { [Rest in Exclude<keyof ConfigTables[Name], Column>]: ConfigTables[Name][Rest] },
  lines: string,
): TableRow<Name>[] {
  return records(columns, lines).map((cells) => {
    const own = Object.entries<string>(cells).map(([column, cell]) => [column, cellValue(cell)]);
    return { ...Object.fromEntries(own), ...same };
  });
}

function cellValue(cell: string): string | number | boolean {
  if (/^".*"$/.test(cell)) return cell.slice(1, -1);
  if (/^-?\d+(\.\d+)?$/.test(cell)) return Number(cell);
  return cell === 'true' || (cell === 'false' ? false : cell);
}
