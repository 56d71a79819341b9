import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';

/**
 * Keeps the recipes of sixteen authors apart. Each thing belongs to one theme alone ("h:", its styles and its drinks),
 * to one theme but open to others ("o:"), or to nobody. A recipe that follows these rules can be written by one theme
 * only, so no two files ever claim the same combination.
 */
export function checkSharing({ world, rows }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  for (const dish of world.dishes) {
    const theme = dish.theme!;
    // The opening tiers and the covers are given.
    if (dish.tier <= 2 || dish.id === theme.coverDishId) continue;
    const owners = { secret: new Set<string>(), closed: new Set<string>(), open: new Set<string>() };
    for (const input of dish.inputs) {
      const row = rows.get(input);
      const element = world.byId.get(input);
      if (!row || !element) continue;
      const owner = row.marks.o ?? row.marks.h ?? element.theme?.tag;
      if (!owner) continue;
      const secret = element.category === 'flavor' || element.category === 'dish';
      owners[row.marks.o ? 'open' : secret ? 'secret' : 'closed'].add(owner);
    }
    const message = foreign(owners, theme.tag);
    if (message) problems.push({ rule: 'sharing', origin: dish.origin, message: `${dish.name}: ${message}` });
  }
  return problems;
}

function foreign(
  { secret, closed, open }: Record<'secret' | 'closed' | 'open', Set<string>>,
  tag: string,
): string | undefined {
  const others = (owners: Set<string>) => [...owners].filter((owner) => owner !== tag).join(', ');
  if (others(secret)) return `uses a drink or style of ${others(secret)}`;
  if (secret.has(tag)) return undefined;
  if (others(closed)) return `uses what belongs to ${others(closed)}; add one of your own drinks or styles`;
  if (closed.has(tag)) return undefined;
  if (others(open)) return `could be a recipe of ${others(open)}; add something that is yours alone`;
  return open.has(tag) ? undefined : "could be anybody's recipe; add something of your theme";
}
