import { expect, it } from 'vitest';
import { buildWorld } from '../generator/buildWorld.ts';
import { readSources } from '../generator/readSources.ts';
import { worldTables } from '../generator/tables/index.ts';
import type { GameTables } from './checks/GameTables.ts';
import { ruleTables } from './index.ts';
import { simulatePlayer } from './simulatePlayer.ts';

it('lets a player without adverts find every drink and never wait more than four days for a purchase', () => {
  const { world } = buildWorld(readSources());
  const tables = { ...worldTables(world), ...ruleTables(world) } as unknown as GameTables;
  const { milestones, longestWait } = simulatePlayer(tables);
  expect(milestones.at(-1)?.dishes).toBe(world.dishes.length);
  expect(longestWait).toBeLessThanOrEqual(4);
});
