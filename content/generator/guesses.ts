import { contentsFinder } from './contents.ts';
import { purchaseRun } from './purchaseRun.ts';
import { recipeKey } from './recipeKey.ts';
import type { World, WorldElement } from './World.ts';

/** So many things a player has who is past the first shelf. */
const FIRST_THINGS = 150;
/** A thing that stands in fewer recipes with drinks gives players no habit. */
const HABIT = 6;

export type Pair = readonly [WorldElement, WorldElement];

export interface Guesses {
  makes: readonly Pair[];
  /** Together in a larger recipe, so that the card names what is missing. */
  hinted: readonly Pair[];
  deadEnds: readonly Pair[];
}

/**
 * What players try early on, since the bar's own drinks teach it: whatever goes into many drinks, in every drink that
 * takes many things.
 */
export function earlyGuesses(world: World): Guesses {
  const first = [...purchaseRun(world).owned].slice(0, FIRST_THINGS).flatMap((id) => world.byId.get(id) ?? []);
  const taken = new Map<WorldElement, number>();
  const added = new Map<WorldElement, number>();
  for (const { inputs } of world.dishes) {
    const things = inputs.flatMap((id) => world.byId.get(id) ?? []);
    for (const base of things.filter(isDrinkable)) {
      count(taken, base);
      for (const thing of things) if (thing !== base) count(added, thing);
    }
  }
  const contentsOf = contentsFinder(world.byId);
  const isIn = (thing: WorldElement, drink: WorldElement) => contentsOf(drink).includes(thing);
  const pairs = new Map<string, Pair>();
  for (const base of first.filter((thing) => (taken.get(thing) ?? 0) >= HABIT)) {
    for (const thing of first.filter((other) => (added.get(other) ?? 0) >= HABIT)) {
      if (thing === base || isIn(thing, base) || isIn(base, thing)) continue;
      pairs.set(recipeKey([base.id, thing.id]), [base, thing]);
    }
  }
  return answered(world, pairs);
}

function answered({ elements }: World, pairs: ReadonlyMap<string, Pair>): Guesses {
  const made = new Set<string>();
  const held = new Set<string>();
  for (const { inputs } of elements) {
    if (inputs.length === 2) made.add(recipeKey(inputs));
    for (const one of inputs) for (const other of inputs) held.add(recipeKey([one, other]));
  }
  const all = [...pairs];
  const those = (fits: (key: string) => boolean) => all.filter(([key]) => fits(key)).map(([, pair]) => pair);
  return {
    makes: those((key) => made.has(key)),
    hinted: those((key) => held.has(key) && !made.has(key)),
    deadEnds: those((key) => !held.has(key)),
  };
}

/** Finished drinks, and the teas and milks that others are made of. */
function isDrinkable({ category, family, inputs }: WorldElement): boolean {
  return category === 'dish' || family === 'dairy' || (family === 'tea' && inputs.length > 0);
}

function count(counts: Map<WorldElement, number>, thing: WorldElement): void {
  counts.set(thing, (counts.get(thing) ?? 0) + 1);
}
