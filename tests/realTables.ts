import type { FixtureTables } from '@loader/service/testing/fixtureTables';
import { buildWorld } from '../content/generator/buildWorld.ts';
import { readSources } from '../content/generator/readSources.ts';
import { worldTables } from '../content/generator/tables/index.ts';
import { ruleTables } from '../content/rules/index.ts';

let tables: FixtureTables | null = null;

/** All tables that players get, made once of their sources: `FixtureWorld.create({ tables: realTables() })`. */
export function realTables(): FixtureTables {
  if (!tables) {
    const { world } = buildWorld(readSources());
    tables = { ...worldTables(world), ...ruleTables(world) };
  }
  return tables;
}
