import type { FixtureTables } from '@loader/service/testing/fixtureTables';
import { allTables } from '../content/allTables.ts';
import { buildWorld } from '../content/generator/buildWorld.ts';
import { readSources } from '../content/generator/readSources.ts';

let tables: FixtureTables | null = null;

/** All tables that players get, made once of their sources: `FixtureWorld.create({ tables: realTables() })`. */
export function realTables(): FixtureTables {
  if (!tables) {
    const { world } = buildWorld(readSources());
    tables = allTables(world);
  }
  return tables;
}
