/*
 * Condenses the state behind the drawer's view data into one short string that can be compared
 * instead of the state itself. Texts and numbers are mixed into a pair of 32-bit hashes; lists run
 * through one pair in sequence, while sets and maps hash each entry on its own and combine the
 * results without regard to order. The key builder then joins these digests with a few plain texts
 * and flags in a fixed order.
 */
import type { ElementPurchaseQuote, MainSceneRuntimeState } from './MainSceneRuntimeState';

/** What the view data is built from. */
export type ViewDataState = Partial<MainSceneRuntimeState> & { selectedInputIds?: readonly string[] };

/** Signed words: the engine keeps them out of slow arithmetic. */
const PRIME_A = 16777619;
/**
 * The bits stay the same and only the sign changes, here to -2048144789, so the digests are those
 * of the unsigned constant.
 */
const PRIME_B = 2246822507 | 0;
const PRIME_C = 3266489909 | 0;
const OFFSET_A = 2166136261 | 0;
const OFFSET_B = 2654435769 | 0;
const SEPARATOR = '\u001f';

/** Two 32-bit hashes side by side; a digest of both is as good as never the same for different texts. */
class HashPair {
  a = OFFSET_A;
  b = OFFSET_B;

  /**
   * The second hash also takes in the position: 'abc' feeds it 98, 100 and 102, where the first
   * gets 97, 98 and 99. The state carries over between calls, so a further text continues the
   * hash.
   */
  mixText(text: string): this {
    let { a, b } = this; // fields would cost most of the time
    for (let i = 0; i < text.length; i++) {
      const unit = text.charCodeAt(i);
      a = Math.imul(a ^ unit, PRIME_A);
      b = Math.imul(b ^ (unit + i + 1), PRIME_B);
    }
    this.a = a;
    this.b = b;
    return this;
  }

  mix(valueA: number, valueB: number, primeB = PRIME_B): this {
    this.a = Math.imul(this.a ^ valueA, PRIME_A);
    this.b = Math.imul(this.b ^ valueB, primeB);
    return this;
  }
}

/**
 * Xor and Math.imul leave signed words; the shift turns -1 into 4294967295, so no minus sign gets
 * into a digest.
 */
const toWord = (value: number) => String(value >>> 0);

export function hashStringListOrdered(texts: readonly string[] = []): string {
  if (texts.length === 0) return '0';
  const hash = new HashPair();
  // Closing each text with a marker and its position keeps ['ab'] apart from ['a', 'b'], whose
  // characters are the same in sequence.
  for (let i = 0; i < texts.length; i++) hash.mixText(texts[i]!).mix(31, i + 1, PRIME_C);
  return [texts.length, toWord(hash.a), toWord(hash.b)].join(':');
}

/** A digest of hashes that is the same for every order of them. */
class UnorderedDigest {
  private count = 0;
  private sumA = 0;
  private sumB = 0;
  private xor = 0;

  /**
   * Sums that wrap at 32 bits and the xor come out the same in any order. Equal hashes would
   * cancel in the xor but still show in the count.
   */
  add({ a, b }: HashPair): void {
    this.count += 1;
    this.sumA = (this.sumA + a) | 0;
    this.sumB = (this.sumB + b) | 0;
    this.xor ^= a;
  }

  toString(): string {
    return this.count === 0 ? '0' : [this.count, toWord(this.sumA), toWord(this.sumB), toWord(this.xor)].join(':');
  }
}

export function hashStringSetUnordered(texts: ReadonlySet<string>): string {
  const digest = new UnorderedDigest();
  for (const text of texts) digest.add(new HashPair().mixText(text));
  return digest.toString();
}

/** Only whole parts count. */
export function hashNumberMapUnordered(numbers: Readonly<Record<string, number>> = {}): string {
  const digest = new UnorderedDigest();
  for (const key of Object.keys(numbers)) {
    // Cuts toward zero and wraps to 32 bits: 1.9 becomes 1, and the second hash then gets 31 * 1 +
    // 7 = 38. A key with value 0 still counts as an entry.
    const value = numbers[key]! | 0;
    digest.add(new HashPair().mixText(key).mix(value, 31 * value + 7));
  }
  return digest.toString();
}

export function hashPurchaseQuotesUnordered(quotes: Readonly<Record<string, ElementPurchaseQuote>> = {}): string {
  const digest = new UnorderedDigest();
  for (const [id, quote] of Object.entries(quotes)) {
    const cost = quote.costAmount | 0;
    const percent = quote.discountPercent | 0;
    // Cost 10 at 5 percent feeds 1315 to the second hash, at 6 percent 1316. The first hash has
    // only the cost so far, hence the extra step for the percentage below.
    const hash = new HashPair().mixText(id).mix(cost, 131 * cost + percent);
    hash.a = Math.imul(hash.a ^ percent, PRIME_A);
    digest.add(hash);
  }
  return digest.toString();
}

/** The same text for states that give the same view data. */
export function buildViewCacheKey(state: ViewDataState): string {
  // Equal digests of different fields are told apart by position alone, so each field keeps its
  // place even when it is empty.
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
