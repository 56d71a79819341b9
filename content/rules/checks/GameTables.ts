import type { TableName, TableRow } from '../table.ts';

/** All data tables by name. */
export type GameTables = { [Name in TableName]: TableRow<Name>[] };

/** A record of any table. */
export type Cells = Readonly<Record<string, unknown>>;

/** Notes a fault in a table; `row` is the record's key, or "" for the table as a whole. */
export type Fail = (table: TableName, row: string | number, message: string) => void;

export type TableCheck = (tables: GameTables, fail: Fail) => void;

/** The parts of a list cell; none of an empty one. */
export function listOf(cell: string): string[] {
  return cell === '' ? [] : cell.split('|');
}

/** What every player owns from the start. */
export function startingElementIds({ game_config }: GameTables): string[] {
  return game_config.filter(({ key }) => key === 'starting_element_ids').map(({ value }) => String(value));
}

/** The elements that a recipe makes. */
export function madeElementIds({ recipes }: GameTables): Set<string> {
  return new Set(recipes.map((recipe) => recipe.result));
}

export function sum(values: readonly number[]): number {
  return values.reduce((total, value) => total + value, 0);
}

/** Whether the bands, in this order, cover `first` to `last` without a gap or an overlap. */
export function joins(bands: readonly (readonly [from: number, to: number])[], first: number, last: number): boolean {
  let next = first;
  for (const [from, to] of bands) {
    if (from !== next || to < from) return false;
    next = to + 1;
  }
  return next === last + 1;
}
