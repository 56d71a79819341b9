import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import { tradeNameIn } from './tradeNames.ts';

const ID = /^[a-z][a-z0-9]*(_[a-z0-9]+)*$/;
const LONGEST_NAME = 8;
const LONGEST_DESCRIPTION = 52;
/** Length of a run of characters that two descriptions may not share. */
const SAME_WORDS = 7;

/** Ids, names and descriptions, each by itself and against all others. */
export function checkIdentity({ world }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const names = new Map<string, string>();
  const runs = new Map<string, string>();
  for (const { id, name, description, inputs, origin } of world.elements) {
    const fail = (message: string) => problems.push({ rule: 'identity', origin, message });
    if (!ID.test(id)) fail(`the id "${id}" is not lower snake_case`);
    if (id === 'scroll' || id === 'unlocked2' || id.startsWith('element_')) fail(`the id "${id}" means something else`);

    const length = [...name].length;
    // 煮 is given; any other result of one character would be a bare "？？" in the cat's clues.
    if (length === 0 || (length === 1 && inputs.length > 0 && name !== '煮')) fail(`the name "${name}" is too short`);
    if (length > LONGEST_NAME) fail(`the name ${name} has ${length} characters, cards hold ${LONGEST_NAME}`);
    const sameName = names.get(name);
    if (sameName) fail(`the name ${name} is taken (${sameName})`);
    else names.set(name, origin);

    const trade = tradeNameIn(name) ?? tradeNameIn(description);
    if (trade) fail(`${name}: ${trade} is a trade name`);

    if (!/^[^。！？]+[。！？]$/.test(description)) fail(`${name}: the description is not one whole sentence`);
    if ([...description].length > LONGEST_DESCRIPTION) fail(`${name}: the description is longer than the fortune card`);
    if (length > 1 && description.includes(name)) fail(`${name}: the description repeats the name`);
    if (/["'<>]|[,;!?]/.test(description)) fail(`${name}: the description mixes in Western punctuation`);
    const copied = new Set<string>();
    for (let start = 0; start + SAME_WORDS <= description.length; start += 1) {
      const run = description.slice(start, start + SAME_WORDS);
      const first = runs.get(run);
      if (first === undefined) runs.set(run, origin);
      else if (first !== origin && !copied.has(first)) {
        copied.add(first);
        fail(`${name}: "${run}" also stands in ${first}`);
      }
    }
  }
  return problems;
}
