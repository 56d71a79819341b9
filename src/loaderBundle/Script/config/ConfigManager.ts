import type { ConfigTables, TableName } from './ConfigTypes';

/** Holds the data tables of this run. Nobody changes a list or record that it hands out. */
export class ConfigManager {
  private static current: ConfigManager | null = null;
  private readonly tables: ReadonlyMap<string, readonly object[]>;

  constructor(tables: Iterable<readonly [name: string, rows: readonly object[]]> = []) {
    this.tables = new Map(tables);
  }

  /** The manager that start-up made; null before that. */
  static getGlobal(): ConfigManager | null {
    return ConfigManager.current;
  }

  static setGlobal(manager: ConfigManager | null): void {
    ConfigManager.current = manager;
  }

  isReady(): boolean {
    return this.tables.size > 0;
  }

  /** The table's records in table order: the same list on every call. */
  getTable<K extends TableName>(name: K): readonly ConfigTables[K][] {
    const rows = this.tables.get(name);
    if (!rows) throw new Error(`data table is not loaded: ${name}`);
    return rows as readonly ConfigTables[K][];
  }

  /** As `getTable`, but a table that was never loaded is an empty list. */
  tryGetTable<K extends TableName>(name: K): readonly ConfigTables[K][] {
    return (this.tables.get(name) ?? EMPTY) as readonly ConfigTables[K][];
  }
}

const EMPTY: readonly object[] = [];
