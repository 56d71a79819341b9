import type { ElementConfigRepo } from '@loader/config/ElementConfigRepo';
import { loadedTables } from '@loader/service/journal/barTables';

const MOST_ON_ONE_LINE = 5;
const FEWEST_ON_A_LINE = 2;

const pairCounts = new WeakMap<ElementConfigRepo, Map<string, number>>();

/**
 * Puts a name that would be too small on one line below a picture on two. The names of the table tell where its words
 * end: 奶 and 油 stand side by side in many of them, 可 and 奶 in few, so 意式可可奶油咖啡 breaks before 奶油.
 */
export function breakLongName(name: string): string {
  if (name.length <= MOST_ON_ONE_LINE) return name;
  const pairs = countPairs();
  const longestLine = Math.max(MOST_ON_ONE_LINE, Math.ceil(name.length / 2));
  // Most names end in a short word for the kind of drink.
  const likeliest = Math.floor(name.length / 2) + 1;
  let best = { at: 0, cost: Number.POSITIVE_INFINITY };
  for (let at = name.length - FEWEST_ON_A_LINE; at >= FEWEST_ON_A_LINE; at--) {
    const cost = (pairs?.get(name.slice(at - 1, at + 1)) ?? 1) * (2 + Math.abs(at - likeliest));
    if (Math.max(at, name.length - at) <= longestLine && cost < best.cost) best = { at, cost };
  }
  return `${name.slice(0, best.at)}\n${name.slice(best.at)}`;
}

/** How often each two characters follow each other in the names of all elements. */
function countPairs(): ReadonlyMap<string, number> | undefined {
  const elements = loadedTables()?.elementConfigRepo;
  if (!elements || pairCounts.has(elements)) return elements && pairCounts.get(elements);
  const counts = new Map<string, number>();
  for (const { name } of elements.getAll()) {
    for (let at = 1; at < name.length; at++) {
      const pair = name.slice(at - 1, at + 1);
      counts.set(pair, (counts.get(pair) ?? 0) + 1);
    }
  }
  pairCounts.set(elements, counts);
  return counts;
}
