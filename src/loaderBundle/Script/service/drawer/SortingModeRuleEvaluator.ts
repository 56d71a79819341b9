/*
 * Turns the filter and sort texts of the drawer's modes into functions over entries. Chosen ids
 * are first normalised against the records, which fixes both the order in which filters are
 * combined and which sort rule wins. Filter texts become tests and sort texts become comparators,
 * built anew for each call. Nothing is kept between calls, and the lists passed in are not
 * changed.
 */
import { splitIds } from '../../config/splitIds';
import { sortForExploration } from './explorationOrder';
import type { MainSceneElementEntry, MainSceneSortingMode } from './MainSceneViewData';
import { UNLISTED } from './MainSceneViewData';

export type SortingModeRuleRecord = Pick<
  MainSceneSortingMode,
  'id' | 'filterRule' | 'sortRule' | 'combineRule' | 'visibleRule'
>;

type Entry = MainSceneElementEntry;
type EntryTest = (entry: Entry) => boolean;

const isListed = (place: number) => place < UNLISTED;

/**
 * The rule texts speak of lists of ids, but an entry already carries its place in them, so
 * membership is read from the entry itself.
 */
const LIST_TESTS: Partial<Record<string, EntryTest>> = {
  recent_element_ids: (entry) => isListed(entry.recentSort),
  new_element_ids: (entry) => isListed(entry.newSort),
  unlocked_element_ids: (entry) => entry.isDiscovered,
};
const COMPARISONS: Partial<Record<string, (a: number, b: number) => boolean>> = {
  '>': (a, b) => a > b,
  '>=': (a, b) => a >= b,
  '<': (a, b) => a < b,
  '<=': (a, b) => a <= b,
  '=': (a, b) => a === b,
  '==': (a, b) => a === b,
  '!=': (a, b) => a !== b,
};
const LIST_CLAUSE = /^(\w+) contains element_id$/;
/**
 * Limits are whole numbers without a sign. `element_use_counts[element_id]>0` yields ">" and "0",
 * while "~ 3" does not match at all.
 */
const USE_COUNT_CLAUSE = /^element_use_counts\[element_id\]\s*(>=|<=|==|!=|>|<|=)\s*(\d+)$/;

/** Understands the rule texts of the drawer's sorting modes. What it does not understand hides and orders nothing. */
export class SortingModeRuleEvaluator {
  /** The ids of a text that joins them with "|". */
  static splitModeIds(modeIds: string): string[] {
    return [...new Set(splitIds(modeIds))];
  }

  /** The known ones among the ids, in the order of the records and joined again. */
  static normalizeModeId(modeIds: string | readonly string[], records: readonly SortingModeRuleRecord[]): string {
    const chosen = [modeIds].flat().flatMap(SortingModeRuleEvaluator.splitModeIds);
    // Walks the records and not the chosen ids, so the table decides the order: "new|recent"
    // becomes "recent|new" if "recent" stands first there.
    const known = records.map((record) => record.id).filter((id) => chosen.includes(id));
    return [...new Set(known)].join('|');
  }

  /** Keeps what the chosen modes accept together. */
  static filterElements(
    entries: readonly Entry[],
    modeIds: string | readonly string[],
    records: readonly SortingModeRuleRecord[],
  ): Entry[] {
    const [first, ...others] = chosenRecords(modeIds, records);
    if (!first) return [...entries];
    // Folds from left to right, each record joining all before it by its own combine rule. For A,
    // B with OR and C with AND the result is (A or B) and C. The combine rule of the first record
    // has no effect.
    const combined = others.reduce<EntryTest>((earlier, record) => {
      const test = parseFilterRule(record.filterRule);
      const isEither = record.combineRule.trim().toUpperCase() === 'OR';
      return isEither ? (entry) => earlier(entry) || test(entry) : (entry) => earlier(entry) && test(entry);
    }, parseFilterRule(first.filterRule));
    return entries.filter(combined);
  }

  /** By the sort rule of the chosen modes, in exploration order without one. */
  static sortElements(
    entries: readonly Entry[],
    modeIds: string | readonly string[],
    records: readonly SortingModeRuleRecord[],
    isRecommendMode: boolean,
  ): Entry[] {
    // The first chosen record with a sort rule that is not blank wins alone; rules are not
    // chained. A text without any known key still counts as a rule and leaves the entries in the
    // order they came in.
    const rule = chosenRecords(modeIds, records).find((record) => record.sortRule.trim())?.sortRule;
    // `sort` works in place, hence the copy.
    return rule
      ? [...entries].sort(parseSortRule(rule, isRecommendMode))
      : sortForExploration(entries, isRecommendMode);
  }

  static isModeVisible(record: SortingModeRuleRecord, hasNewUnlock: boolean): boolean {
    // Only this one condition can hide a mode; a blank or unknown text leaves it visible.
    return record.visibleRule.trim().toLowerCase() !== 'has_new_unlock' || hasNewUnlock;
  }
}

function chosenRecords(modeIds: string | readonly string[], records: readonly SortingModeRuleRecord[]) {
  const ids = SortingModeRuleEvaluator.splitModeIds(SortingModeRuleEvaluator.normalizeModeId(modeIds, records));
  // The ids were just matched against these same records, so `find` meets one for each.
  return ids.map((id) => records.find((record) => record.id === id)!);
}

function parseFilterRule(rule: string): EntryTest {
  // Clauses within one rule can only be joined by "and", in upper or lower case. A blank rule
  // becomes a single blank clause, which accepts every entry.
  const tests = rule.split(/\s+and\s+/i).map(parseFilterClause);
  return (entry) => tests.every((test) => test(entry));
}

function parseFilterClause(clause: string): EntryTest {
  const text = clause.trim();
  const listTest = LIST_TESTS[LIST_CLAUSE.exec(text)?.[1] ?? ''];
  if (listTest) return listTest;
  // A clause that does not match leaves `comparison` empty, which has no entry in COMPARISONS, so
  // the clause accepts every entry instead of hiding all of them.
  const [, comparison = '', limit] = USE_COUNT_CLAUSE.exec(text) ?? [];
  const compare = COMPARISONS[comparison];
  return compare ? (entry) => compare(entry.useCount, Number(limit)) : () => true;
}

function parseSortRule(rule: string, isRecommendMode: boolean): (a: Entry, b: Entry) => number {
  const keys: Partial<Record<string, (entry: Entry) => number>> = {
    exploration_score: (entry) => (isRecommendMode ? entry.explorationScore : entry.nonRecommendExplorationScore),
    new_queue_order: (entry) => entry.newSort,
    default_sort: (entry) => entry.defaultSort,
  };
  // Unknown keys are dropped, and any direction but "desc" means ascending. "exploration_score
  // desc, default_sort asc" gives two terms with the signs -1 and 1.
  const terms = rule.split(',').flatMap((term) => {
    const [name = '', direction = 'asc'] = term.trim().split(/\s+/);
    const key = keys[name];
    return key ? [{ key, sign: direction.toLowerCase() === 'desc' ? -1 : 1 }] : [];
  });
  return (a, b) => {
    // A later term is only asked when all earlier ones tie.
    for (const { key, sign } of terms) {
      const difference = key(a) - key(b);
      if (difference !== 0) return sign * difference;
    }
    return 0;
  };
}
