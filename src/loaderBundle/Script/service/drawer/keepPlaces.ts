/**
 * The elements in their order, except that those of the `kept` places stay there as long as they are listed. What comes
 * fills the places of what goes; where too little comes, places stay empty.
 */
export function keepPlaces<T extends { id: string }>(
  order: readonly T[],
  kept: readonly (T | null)[],
): readonly (T | null)[] {
  const listed = new Map(order.map((element) => [element.id, element]));
  const staying = kept.map((element) => (element && listed.get(element.id)) ?? null);
  const isStaying = new Set(staying);
  const others = order.filter((element) => !isStaying.has(element));
  if (others.length === order.length) return order;
  let next = 0;
  const first = staying.map((element) => element ?? others[next++] ?? null);
  return [...first, ...others.slice(next)];
}
