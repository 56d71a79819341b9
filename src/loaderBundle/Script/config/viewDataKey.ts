import type { ElementPurchaseQuote, MainSceneRuntimeState } from '../service/MainSceneRuntimeState';

/** What the view data is built from. */
export type ViewDataState = Partial<MainSceneRuntimeState> & { selectedInputIds?: readonly string[] };

const PRIME_A = 16777619;
const PRIME_B = 2246822507;
const PRIME_C = 3266489909;
const OFFSET_A = 2166136261;
const OFFSET_B = 2654435769;
const SEPARATOR = '\u001f';

/** Two 32-bit hashes side by side; a digest of both is as good as never the same for different texts. */
class HashPair {
  a = OFFSET_A;
  b = OFFSET_B;

  mixText(text: string): this {
    for (let i = 0; i < text.length; i++) {
      const unit = text.charCodeAt(i);
      this.a = Math.imul(this.a ^ unit, PRIME_A);
      this.b = Math.imul(this.b ^ (unit + i + 1), PRIME_B);
    }
    return this;
  }

  mix(valueA: number, valueB: number, primeB = PRIME_B): this {
    this.a = Math.imul(this.a ^ valueA, PRIME_A);
    this.b = Math.imul(this.b ^ valueB, primeB);
    return this;
  }
}

const toWord = (value: number) => String(value >>> 0);

export function hashStringListOrdered(texts: readonly string[] = []): string {
  if (texts.length === 0) return '0';
  const hash = new HashPair();
  for (let i = 0; i < texts.length; i++) hash.mixText(texts[i]!).mix(31, i + 1, PRIME_C);
  return [texts.length, toWord(hash.a), toWord(hash.b)].join(':');
}

/** The same for every order of the hashes. */
function combineUnordered(hashes: Iterable<HashPair>): string {
  let count = 0;
  let sumA = 0;
  let sumB = 0;
  let xor = 0;
  for (const { a, b } of hashes) {
    count += 1;
    sumA = (sumA + a) | 0;
    sumB = (sumB + b) | 0;
    xor ^= a;
  }
  return count === 0 ? '0' : [count, toWord(sumA), toWord(sumB), toWord(xor)].join(':');
}

export function hashStringSetUnordered(texts: ReadonlySet<string>): string {
  return combineUnordered(Array.from(texts, (text) => new HashPair().mixText(text)));
}

/** Only whole parts count. */
export function hashNumberMapUnordered(numbers: Readonly<Record<string, number>> = {}): string {
  const hashEntry = ([key, number]: [string, number]) => {
    const value = number | 0;
    return new HashPair().mixText(key).mix(value, 31 * value + 7);
  };
  return combineUnordered(Object.entries(numbers).map(hashEntry));
}

export function hashPurchaseQuotesUnordered(quotes: Readonly<Record<string, ElementPurchaseQuote>> = {}): string {
  const hashEntry = ([id, quote]: [string, ElementPurchaseQuote]) => {
    const cost = quote.costAmount | 0;
    const percent = quote.discountPercent | 0;
    const hash = new HashPair().mixText(id).mix(cost, 131 * cost + percent);
    hash.a = Math.imul(hash.a ^ percent, PRIME_A);
    return hash;
  };
  return combineUnordered(Object.entries(quotes).map(hashEntry));
}

/** The same text for states that give the same view data. */
export function buildViewCacheKey(state: ViewDataState): string {
  return [
    hashStringListOrdered(state.discoveredIds),
    hashStringListOrdered(state.discoveredRecipeIds),
    hashStringListOrdered(state.recentElementIds),
    hashNumberMapUnordered(state.elementUseCounts),
    hashStringListOrdered(state.favoriteElementIds),
    hashStringListOrdered(state.newElementIds),
    hashStringListOrdered(state.revealedLockedElementIds),
    hashStringListOrdered(state.exhaustedElementIds),
    hashStringListOrdered(state.taskRelatedElementIds),
    state.trackingTaskId?.trim() ?? '',
    state.trackingTaskComplete ? '1' : '0',
    state.trackingTaskClaimed ? '1' : '0',
    hashStringListOrdered(state.visibleTaskIds),
    state.selectedInputIds?.join(',') ?? '',
    state.sortingModeId?.trim() ?? '',
    hashPurchaseQuotesUnordered(state.purchaseQuotesById),
  ].join(SEPARATOR);
}
