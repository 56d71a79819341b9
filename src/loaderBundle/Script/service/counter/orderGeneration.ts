import { toTrimmedText } from '../../model/records';
import { findDishContext } from '../shared/barTables';
import { pickBySeed } from '../shared/hashString';
import { COUNTER_ORDER_SINGLE_TAG_COINS, type CounterOrder, type OrderCriterion } from './counterState';
import { collectCraftableRecipes, evaluateDishAgainstOrder } from './orderMatching';
import { COUNTER_ORDER_PERSONAS, COUNTER_ORDER_TAG_LABELS, isMinor, ORDER_TAG_FIELDS } from './orderWords';

const COUNTER_ORDER_DOUBLE_TAG_COINS = 55;
/** Once there are this many pairs of tags to ask for, only a few orders ask for a single one. */
const FEWEST_PAIRS = 2;
const SINGLES_BESIDE_PAIRS = 6;
/** No minor says these, even where a drink without alcohol has them. */
const ALCOHOL_TAGS = new Set(['spirit', 'ferment', 'night_bar']);

/** The same text for the same tags in any order. */
export function criteriaSignature(criteria: readonly OrderCriterion[] = []): string {
  return criteria
    .map(({ field, value }) => `${field}=${value}`)
    .sort()
    .join('&');
}

/**
 * An order that some recipe at hand fulfils; the same for the same day, counts and discoveries. It asks for other tags
 * than the excluded ones where there are others. Null when the player can make nothing.
 */
export function generateCraftableOrder(
  dayKey: string,
  completedCount: number,
  rerollCount: number,
  excludedSignature = '',
): CounterOrder | null {
  const dishIds = [...new Set(Array.from(collectCraftableRecipes(), ({ resultId }) => resultId))];
  if (dishIds.length === 0) return null;
  const wishes = collectWishes(dishIds);
  const others = wishes.filter((wish) => criteriaSignature(wish) !== excludedSignature);
  const seed = `counter:${dayKey}:${completedCount}:${rerollCount}`;
  const criteria = pickBySeed(others.length > 0 ? others : wishes, seed) ?? [];
  const { title, quotePrefix } = choosePersona(criteria, dishIds, seed);
  const isOpen = criteria.length === 0;
  const tags = criteria.map(({ label }) => `【${label}】`).join(' + ');
  return {
    orderId: `co_${dayKey}_${completedCount}_${rerollCount}`,
    guestPersona: title,
    quote: isOpen
      ? `“${quotePrefix}，随便帮我调一杯今日拿手饮品解解乏吧！”`
      : `“${quotePrefix}，想喝一杯带有 ${tags} 风格的饮品！”`,
    criteria,
    baseCoins: criteria.length > 1 ? COUNTER_ORDER_DOUBLE_TAG_COINS : COUNTER_ORDER_SINGLE_TAG_COINS,
    ...(isOpen && { fallbackDishIds: dishIds }),
  };
}

/** Where the lot would have a minor ask for alcohol, or for what only comes with it, it is drawn again among the grown-ups. */
function choosePersona(criteria: OrderCriterion[], dishIds: string[], seed: string) {
  const drawn = pickBySeed(COUNTER_ORDER_PERSONAS, seed)!;
  if (!isMinor(drawn.title)) return drawn;
  const order = { guestPersona: drawn.title, criteria, fallbackDishIds: dishIds };
  const isServed = dishIds.some((dishId) => evaluateDishAgainstOrder(dishId, order));
  if (isServed && !criteria.some(({ value }) => ALCOHOL_TAGS.has(value))) return drawn;
  const grownUps = COUNTER_ORDER_PERSONAS.filter(({ title }) => !isMinor(title));
  return pickBySeed(grownUps, seed)!;
}

/** Every tag and pair of tags that one of the drinks carries, in the order first seen. */
function collectWishes(dishIds: readonly string[]): OrderCriterion[][] {
  const singles = new Set<OrderCriterion>();
  const partners = new Map<OrderCriterion, Set<OrderCriterion>>();
  const pairs: OrderCriterion[][] = [];
  for (const dishId of dishIds) {
    const criteria = criteriaOf(dishId);
    criteria.forEach((first, index) => {
      singles.add(first);
      const seen = partners.get(first) ?? new Set();
      partners.set(first, seen);
      for (const second of criteria.slice(index + 1)) {
        if (!seen.has(second)) pairs.push([first, second]);
        seen.add(second);
      }
    });
  }
  const alone = [...singles].map((criterion) => [criterion]);
  return pairs.length >= FEWEST_PAIRS ? [...pairs, ...alone.slice(0, SINGLES_BESIDE_PAIRS)] : alone;
}

/** One object for each tag, so that a late game's fifteen thousand pairs are told apart without building a text for each. */
const CRITERIA = ORDER_TAG_FIELDS.map((field) => ({
  field,
  byValue: new Map([...COUNTER_ORDER_TAG_LABELS[field]].map(([value, label]) => [value, { field, value, label }])),
}));

function criteriaOf(dishId: string): OrderCriterion[] {
  const tags = findDishContext(dishId);
  return tags ? CRITERIA.flatMap(({ field, byValue }) => byValue.get(toTrimmedText(tags[field])) ?? []) : [];
}
