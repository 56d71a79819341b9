import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import { purchaseRun } from '../purchaseRun.ts';
import type { ThemeSpec } from '../themes.ts';
import { checkIdentity } from './identity.ts';
import { checkRecipes } from './recipes.ts';
import { checkSharing } from './sharing.ts';
import { checkWords } from './words.ts';

/** What the author of one theme can mend, whatever the other themes still lack. */
export function checkTheme(built: BuiltWorld, theme: ThemeSpec): Problem[] {
  const file = `dishes/${theme.tag}.txt`;
  const problems = [
    ...built.problems,
    ...[checkIdentity, checkRecipes, checkSharing, checkWords].flatMap((check) => check(built)),
  ].filter((problem) => problem.origin.startsWith(file) || problem.message.includes(file));
  return [...problems, ...checkUses(built, theme)];
}

/** A theme has to make something of the things it looks after. */
function checkUses({ world, rows }: BuiltWorld, theme: ThemeSpec): Problem[] {
  const problems: Problem[] = [];
  const gains = new Map(purchaseRun(world).steps.map(({ element, gain }) => [element.id, gain]));
  for (const { id, name, category } of world.elements) {
    const row = rows.get(id)!;
    if (category === 'dish' || (row.marks.h ?? row.marks.o) !== theme.tag) continue;
    const fail = (message: string) => problems.push({ rule: 'uses', origin: '', message: `${id} ${name}: ${message}` });
    const least = row.kind === 'bought' ? 3 : 2;
    const used = world.elements.filter((element) => element.inputs.includes(id)).length;
    if (used < least) fail(`in ${used} recipes, ${least} are the least`);
    if (gains.get(id) === 0) fail('makes nothing new with what stands before it in the table');
  }
  return problems;
}
