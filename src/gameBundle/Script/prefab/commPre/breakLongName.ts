import type { ElementConfigRepo } from '@loader/config/ElementConfigRepo';
import { loadedTables } from '@loader/service/shared/barTables';

const MOST_ON_ONE_LINE = 5;
const FEWEST_ON_A_LINE = 2;
/** Words that stand in too few names for the table to tell that they are one. */
const RARE_WORDS =
  /夏威夷果|番荔枝|猴面包果粉|白桦树汁|鸭屎香|龙珠|香料|浓香|铜壶|冰淇淋|水果茶|热(?:牛奶|苹果)|爱尔兰|俱乐部/g;
/** A line that is too long is written smaller, which is the last resort. */
const LONG_LINE_COST = 1e6;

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
  const words = [...name.matchAll(RARE_WORDS)];
  let best = { at: likeliest, cost: Number.POSITIVE_INFINITY };
  for (let at = name.length - FEWEST_ON_A_LINE; at >= FEWEST_ON_A_LINE; at--) {
    if (words.some(({ 0: word, index }) => at > index && at < index + word.length)) continue;
    const excess = Math.max(0, Math.max(at, name.length - at) - longestLine);
    const inWord = pairs?.get(name.slice(at - 1, at + 1)) ?? 1;
    const cost = inWord * (2 + Math.abs(at - likeliest)) + excess * LONG_LINE_COST;
    if (cost < best.cost) best = { at, cost };
  }
  return `${name.slice(0, best.at)}\n${name.slice(best.at)}`;
}

/** How often each two characters follow each other in the names of all elements. */
function countPairs(): ReadonlyMap<string, number> | undefined {
  const elements = loadedTables()?.elementConfigRepo;
  if (!elements) return undefined;
  const known = pairCounts.get(elements);
  if (known) return known;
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
