import { contentsFinder } from './contents.ts';
import { purchaseRun } from './purchaseRun.ts';
import { recipeKey } from './recipeKey.ts';
import type { World, WorldElement } from './World.ts';

/** So many things a player has who is past the first shelf. */
const FIRST_THINGS = 150;
/** What worked so often becomes a habit. */
const HABIT = 2;
/** What nearly always fails is soon given up. */
const LASTING = 0.1;

export type Pair = readonly [WorldElement, WorldElement];

export interface Guesses {
  makes: readonly Pair[];
  /** Together in a larger recipe, so that the card names what is missing. */
  hinted: readonly Pair[];
  deadEnds: readonly Pair[];
}

/**
 * What players try early on because the first recipes teach it: where two fruits make something with milk, the others are
 * tried with milk too.
 */
export function earlyGuesses(world: World): Guesses {
  const first = new Set([...purchaseRun(world).owned].slice(0, FIRST_THINGS).flatMap((id) => world.byId.get(id) ?? []));
  const habits = new Map<string, number>();
  const habitOf = (one: WorldElement, other: WorldElement) => `${kindOf(one, world)} ${other.id}`;
  for (const { inputs } of world.elements) {
    const [one, other, more] = inputs.flatMap((id) => world.byId.get(id) ?? []);
    if (!one || !other || more || !first.has(one) || !first.has(other)) continue;
    for (const habit of [habitOf(one, other), habitOf(other, one)]) habits.set(habit, (habits.get(habit) ?? 0) + 1);
  }
  const contentsOf = contentsFinder(world.byId);
  const isIn = (thing: WorldElement, drink: WorldElement) => contentsOf(drink).includes(thing);
  const tried = new Map<string, Pair[]>();
  for (const one of first) {
    for (const other of first) {
      const habit = habitOf(one, other);
      if (one === other || isIn(one, other) || isIn(other, one) || (habits.get(habit) ?? 0) < HABIT) continue;
      tried.set(habit, [...(tried.get(habit) ?? []), [one, other]]);
    }
  }
  const pairs = new Map<string, Pair>();
  for (const [habit, tries] of tried) {
    if (habits.get(habit)! < LASTING * tries.length) continue;
    for (const pair of tries) pairs.set(recipeKey(pair.map(({ id }) => id)), pair);
  }
  return answered(world, pairs);
}

/** What players take for things of the same sort: a tea with lemon in it is no plain tea any more. */
function kindOf(thing: WorldElement, { byId }: World): string {
  const { id, family, inputs, tags } = thing;
  if (!isDrinkable(thing)) return family === 'base' ? id : family;
  const isRicher = tags !== undefined && inputs.some((input) => isDrinkable(byId.get(input)));
  return `${isRicher ? 'richer' : 'plain'} drink:${tags?.primaryIngredient ?? 'tea'}`;
}

function isDrinkable(thing: WorldElement | undefined): boolean {
  return thing !== undefined && (thing.tags !== undefined || (thing.family === 'tea' && thing.inputs.length > 0));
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
