import { worldTables } from './generator/tables/index.ts';
import type { World } from './generator/World.ts';
import type { GameTables } from './rules/checks/GameTables.ts';
import { ruleTables } from './rules/index.ts';

/** What players get: the tables that follow from the elements, and those of rules, numbers and texts. */
export function allTables(world: World): GameTables {
  return { ...worldTables(world), ...ruleTables(world) } as unknown as GameTables;
}
