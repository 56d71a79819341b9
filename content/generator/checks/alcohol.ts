import { ALCOHOL_DOMAINS, isAlcohol } from '../alcohol.ts';
import type { BuiltWorld } from '../buildWorld.ts';
import { contentsFinder } from '../contents.ts';
import type { Problem } from '../Problem.ts';

/** Children are served by the domain of a drink, so it tells of alcohol however deep in the recipe that is. */
export function checkAlcohol({ world }: BuiltWorld): Problem[] {
  const contentsOf = contentsFinder(world.byId);
  return world.dishes.flatMap((dish) => {
    const alcohol = contentsOf(dish).filter(isAlcohol);
    if (isAlcohol(dish) || alcohol.length === 0) return [];
    const names = alcohol.map(({ name }) => name).join(', ');
    const domains = ALCOHOL_DOMAINS.map((domain) => `d:${domain}`).join(', ');
    const message = `${dish.name} is made with ${names}, but its domain is ${dish.tags?.domain}; it needs one of ${domains}`;
    return [{ rule: 'alcohol', origin: dish.origin, message }];
  });
}
