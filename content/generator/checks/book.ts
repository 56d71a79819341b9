import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';

/** Volumes of the collection book: covers, and that every shop can open early and fill its best places. */
export function checkBook({ world }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const fail = (message: string) => problems.push({ rule: 'book', origin: '', message });
  for (const theme of world.themes) {
    const dishes = world.dishes.filter((dish) => dish.theme === theme);
    if (!dishes.some((dish) => dish.id === theme.coverDishId)) fail(`${theme.name}: no ${theme.coverDishId}`);
    const special = dishes.filter((dish) => dish.rarity === 'epic' || dish.rarity === 'legendary');
    if (special.length < 3) fail(`${theme.name}: ${special.length} epic and legendary drinks, 3 are the least`);
    const first = world.volumes.find((volume) => volume.theme === theme);
    const late = first?.dishes.find((dish) => dish.tier > 8);
    if (late) fail(`${first?.name}: ${late.name} has tier ${late.tier}, the first volume ends with tier 8`);
  }
  return problems;
}
