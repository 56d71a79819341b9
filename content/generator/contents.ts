/** Everything that goes into a drink, and what that is made of. */
export function contentsFinder<Item extends { id: string; inputs: readonly string[] }>(
  byId: ReadonlyMap<string, Item>,
): (element: Item) => readonly Item[] {
  const known = new Map<string, ReadonlySet<Item>>();
  const find = (element: Item): ReadonlySet<Item> => {
    const found = known.get(element.id);
    if (found) return found;
    const contents = new Set<Item>();
    // Noted before it is complete, so that a recipe in a circle ends.
    known.set(element.id, contents);
    for (const id of element.inputs) {
      const input = byId.get(id);
      if (!input) continue;
      contents.add(input);
      for (const part of find(input)) contents.add(part);
    }
    return contents;
  };
  return (element) => [...find(element)];
}

/** What a player has to buy for a drink with these contents: the dearest thing, and all together. */
export function outlayOf(contents: readonly { price: number }[]): { dearest: number; cost: number } {
  const prices = contents.map(({ price }) => price);
  return { dearest: Math.max(0, ...prices), cost: prices.reduce((sum, price) => sum + price, 0) };
}
