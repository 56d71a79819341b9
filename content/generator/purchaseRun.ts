import type { World, WorldElement } from './World.ts';

export interface PurchaseStep {
  element: WorldElement;
  /** New results that become possible at once when everything before it in the table is owned. */
  gain: number;
  /** New drinks among them when only what belongs to lower tiers is owned. */
  drinksAlone: number;
}

type Uses = ReadonlyMap<string, readonly WorldElement[]>;

/** Buys everything in table order and makes all that can be made after each purchase. */
export function purchaseRun(world: World): { steps: PurchaseStep[]; owned: ReadonlySet<string> } {
  const uses = usesOf(world);
  const owned = new Set<string>();
  for (const { id, price, inputs } of world.elements) if (price === 0 && inputs.length === 0) acquire(id, owned, uses);
  const lowerTiers = new Map<number, ReadonlySet<string>>();
  const steps = world.elements
    .filter((element) => element.price > 0)
    .map((element): PurchaseStep => {
      const { id, tier } = element;
      const lower = lowerTiers.get(tier) ?? new Set(world.elements.filter((e) => e.tier < tier).map((e) => e.id));
      lowerTiers.set(tier, lower);
      const alone = acquire(id, new Set(lower), uses);
      return {
        element,
        gain: acquire(id, owned, uses).length,
        drinksAlone: alone.filter(({ category }) => category === 'dish').length,
      };
    });
  return { steps, owned };
}

function usesOf({ elements }: World): Uses {
  const uses = new Map<string, WorldElement[]>();
  for (const element of elements) {
    for (const input of element.inputs) uses.set(input, [...(uses.get(input) ?? []), element]);
  }
  return uses;
}

/** Adds the element and all that it makes possible; answers the latter. */
function acquire(id: string, owned: Set<string>, uses: Uses): WorldElement[] {
  const results: WorldElement[] = [];
  const queue = [id];
  owned.add(id);
  for (const next of queue) {
    for (const result of uses.get(next) ?? []) {
      if (owned.has(result.id) || !result.inputs.every((input) => owned.has(input))) continue;
      owned.add(result.id);
      queue.push(result.id);
      results.push(result);
    }
  }
  return results;
}
