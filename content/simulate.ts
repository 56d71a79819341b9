import { allTables } from './allTables.ts';
import { buildWorld } from './generator/buildWorld.ts';
import { readSources } from './generator/readSources.ts';
import { simulatePlayer } from './rules/simulatePlayer.ts';

/** `npm run content:simulate` tells how long a player without adverts takes, and how long the coins keep them waiting. */
const { world } = buildWorld(readSources());
const tables = allTables(world);
const { milestones, longestWait } = simulatePlayer(tables);
console.table(milestones);
console.log(`The longest wait for a purchase lasts ${longestWait} days.`);
