import type { World, WorldElement } from './World.ts';

export interface PurchaseStep {
  element: WorldElement;
  /** New results that become possible at once when everything before it in the table is owned. */
  gain: number;
}

/** Buys everything in table order and makes all that can be made after each purchase. */
export function purchaseRun(world: World): { steps: PurchaseStep[]; owned: ReadonlySet<string> } {
  const byInput = new Map<string, WorldElement[]>();
  for (const element of world.elements) {
    for (const input of element.inputs) byInput.set(input, [...(byInput.get(input) ?? []), element]);
  }
  const owned = new Set<string>();
  const add = (id: string): number => {
    const queue = [id];
    owned.add(id);
    let made = 0;
    for (const next of queue) {
      for (const result of byInput.get(next) ?? []) {
        if (owned.has(result.id) || !result.inputs.every((input) => owned.has(input))) continue;
        owned.add(result.id);
        queue.push(result.id);
        made += 1;
      }
    }
    return made;
  };
  for (const { id, price, inputs } of world.elements) if (price === 0 && inputs.length === 0) add(id);
  const steps = world.elements
    .filter((element) => element.price > 0)
    .map((element) => ({ element, gain: add(element.id) }));
  return { steps, owned };
}
