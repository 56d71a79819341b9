import { expect, it } from 'vitest';
import { allTables } from '../allTables.ts';
import { buildWorld } from '../generator/buildWorld.ts';
import { readSources } from '../generator/readSources.ts';
import { simulatePlayer } from './simulatePlayer.ts';

it('lets a player without adverts find every drink and never wait more than four days for a purchase', () => {
  const { world } = buildWorld(readSources());
  const tables = allTables(world);
  const { milestones, longestWait } = simulatePlayer(tables);
  expect(milestones.at(-1)?.dishes).toBe(world.dishes.length);
  expect(longestWait).toBeLessThanOrEqual(4);
});
