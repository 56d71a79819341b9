import type { BuiltWorld } from '../buildWorld.ts';
import { earlyGuesses } from '../guesses.ts';
import type { Problem } from '../Problem.ts';

/** Of the pairs that early players would try, so many may lead nowhere. */
const MOST_DEAD_ENDS = 0.42;

/** A mix that makes nothing should at least say what is missing. */
export function checkGuesses({ world }: BuiltWorld): Problem[] {
  const { makes, hinted, deadEnds } = earlyGuesses(world);
  const all = makes.length + hinted.length + deadEnds.length;
  if (deadEnds.length <= MOST_DEAD_ENDS * all) return [];
  const examples = deadEnds.slice(0, 3).map(([one, other]) => `${one.name} + ${other.name}`);
  const message = `${deadEnds.length} of ${all} pairs that players would try early on lead nowhere: ${examples.join(', ')}`;
  return [{ rule: 'guesses', origin: '', message }];
}
