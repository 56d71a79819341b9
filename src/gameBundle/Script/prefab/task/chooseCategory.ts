/**
 * The tab to show after the tabs have changed. One that is gone hands over to its neighbour on the right, else to the
 * one on its left.
 */
export function chooseCategory(before: readonly string[], now: readonly string[], wanted: string): string {
  if (now.includes(wanted)) return wanted;
  const place = before.indexOf(wanted);
  const neighbours = place === -1 ? [] : [...before.slice(place + 1), ...before.slice(0, place).reverse()];
  return neighbours.find((id) => now.includes(id)) ?? now[0] ?? '';
}
