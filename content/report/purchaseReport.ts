import { purchaseRun } from '../generator/purchaseRun.ts';
import type { World } from '../generator/World.ts';
import { textTable } from './textTable.ts';

const WEAKEST = 15;

/** What a player gets for buying things in table order; all of them, or those that give least. */
export function purchaseReport(world: World, long: boolean): string {
  const { steps } = purchaseRun(world);
  const coins = steps.reduce((sum, { element }) => sum + element.price, 0);
  const gains = steps.map(({ gain }) => gain);
  const average = gains.reduce((sum, gain) => sum + gain, 0) / gains.length;
  const shown = long
    ? steps
    : [...steps].sort((a, b) => a.gain - b.gain || a.drinksAlone - b.drinksAlone).slice(0, WEAKEST);
  return [
    'Purchases in table order',
    `${steps.length} elements cost ${coins} coins; each makes ${Math.min(...gains)} to ${Math.max(...gains)} new things ` +
      `possible when it is bought in turn, ${average.toFixed(1)} on average.`,
    long ? 'All of them:' : `The ${shown.length} that give least (--long shows all):`,
    textTable([
      ['', 'tier', 'coins', 'new in turn', 'new drinks with lower tiers alone'],
      ...shown.map(({ element, gain, drinksAlone }) => [
        `${element.name} ${element.id}`,
        ...[element.tier, element.price, gain, drinksAlone].map(String),
      ]),
    ]),
  ].join('\n');
}
