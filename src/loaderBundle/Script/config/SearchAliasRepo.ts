import { addToList } from '../common/addToList';
import type { ConfigManager } from './ConfigManager';
import type { SearchAliasRow } from './ConfigTypes';

const normalize = (word: string) => word.trim().toLowerCase();

/** Finds elements by the words that players search for. */
export class SearchAliasRepo {
  private readonly byAlias: ReadonlyMap<string, SearchAliasRow[]>;

  constructor(manager: ConfigManager) {
    const byAlias = new Map<string, SearchAliasRow[]>();
    for (const row of manager.tryGetTable('search_aliases')) {
      if (row.enable <= 0) continue;
      addToList(byAlias, normalize(row.alias), row);
    }
    this.byAlias = byAlias;
  }

  /** The enabled rows whose whole alias is the keyword, in any letter case. */
  findEnabledByAlias(keyword: string): readonly SearchAliasRow[] {
    return this.byAlias.get(normalize(keyword)) ?? [];
  }
}
