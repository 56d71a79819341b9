/**
 * The elements in their order, but for the `held` ones that are still among them: those stand where they stood before.
 * What comes fills the places of what goes; where too little comes, places stay empty.
 */
export function keepPlaces<T extends { id: string }>(
  order: readonly T[],
  before: readonly (T | null)[],
  held: ReadonlySet<string>,
): readonly (T | null)[] {
  const isHeld = (element: T | null | undefined) => !!element && held.has(element.id);
  const staying = new Map(order.filter(isHeld).map((element) => [element.id, element]));
  if (staying.size === 0) return order;
  const others = order.filter((element) => !isHeld(element));
  // A list that became shorter than what is seen of it would move.
  const shortest = before.reduce((length, element, place) => (isHeld(element) ? place + 1 : length), 0);
  const places: (T | null)[] = [];
  for (let next = 0; next < others.length || places.length < shortest; ) {
    const stays = staying.get(before[places.length]?.id ?? '');
    places.push(stays ?? others[next++] ?? null);
  }
  return places;
}
