import { compareIds } from '../../../common/compareText';
import { normalizeStringList } from '../../../model/records';
import { getActiveFortuneDrinkId } from '../../fortune/fortuneRecord';
import { DAILY_FORTUNE_BANQUET_SCORE_BONUS } from '../../fortune/fortuneRules';
import { discoveredIds } from '../../shared/barPlayer';
import {
  acceptedBy,
  countsDistinct,
  type Dimension,
  findUsableContext,
  getContextValue,
  getDimensionScore,
} from './dimensions';
import { calculatePreview, type FoodStreetBanquetPreview, findPartyPlan, type PartyPlan } from './partyScore';

/** 32 candidates make 35,960 tables of four, which a tap can wait for. */
const SHORTLIST_LENGTH = 32;
/** Where variety counts, more drinks of one kind than this add nothing. */
const ALIKE_WHERE_VARIETY_COUNTS = 2;

interface Candidate {
  id: string;
  /** What it brings to each dimension: its value where variety counts, else whether it is accepted. */
  marks: (string | boolean)[];
  matchCount: number;
  isFortune: boolean;
}

export interface BestPick {
  dishIds: string[];
  preview: FoodStreetBanquetPreview;
}

/** The best of all tables that can be laid from a shortlist. Null when there are too few drinks for one. */
export function selectBestDishes(day: string, candidateIds: readonly string[] = discoveredIds()): BestPick | null {
  const plan = findPartyPlan(day);
  if (!plan) return null;
  const candidates = readCandidates(candidateIds, plan.dimensions).sort(byPromise);
  if (candidates.length < plan.requiredDishCount) return null;
  const shortlist = shorten(dropLookAlikes(candidates, plan), plan.dimensions);
  const dishIds = findBestTable(shortlist, plan).map(({ id }) => id);
  const preview = calculatePreview(day, dishIds, candidateIds);
  return preview && { dishIds, preview };
}

function readCandidates(ids: readonly string[], dimensions: readonly Dimension[]): Candidate[] {
  const fortuneId = getActiveFortuneDrinkId();
  const tests = dimensions.map(acceptedBy);
  return normalizeStringList(ids).flatMap((id) => {
    const context = findUsableContext(id);
    if (!context) return [];
    const marks = dimensions.map((dimension, index) =>
      countsDistinct(dimension) ? getContextValue(context, dimension.source_field) : tests[index]!(context),
    );
    return { id, marks, matchCount: marks.filter((mark) => mark === true).length, isFortune: id === fortuneId };
  });
}

function byPromise(a: Candidate, b: Candidate): number {
  return Number(b.isFortune) - Number(a.isFortune) || b.matchCount - a.matchCount || compareIds(a.id, b.id);
}

/** Of drinks that score alike only the first few stay, but never fewer drinks than a table takes. */
function dropLookAlikes(candidates: Candidate[], { dimensions, requiredDishCount }: PartyPlan): Candidate[] {
  const limit = dimensions.some(countsDistinct) ? ALIKE_WHERE_VARIETY_COUNTS : requiredDishCount;
  const kept = firstOfEachKind(candidates, limit, ({ marks, isFortune }) => `${isFortune}|${marks.join('|')}`);
  return fillUp(kept, candidates, requiredDishCount);
}

/** The fortune's drink and every value of the first variety keep a place, even beyond the shortlist's length. */
function shorten(candidates: Candidate[], dimensions: readonly Dimension[]): Candidate[] {
  if (candidates.length <= SHORTLIST_LENGTH) return candidates;
  const variety = dimensions.findIndex(countsDistinct);
  const fortune = candidates.filter(({ isFortune }) => isFortune);
  const varied =
    variety < 0 ? [] : firstOfEachKind(candidates, ALIKE_WHERE_VARIETY_COUNTS, ({ marks }) => marks[variety]);
  return fillUp([...fortune, ...varied], candidates, SHORTLIST_LENGTH);
}

function firstOfEachKind(list: Candidate[], limit: number, kindOf: (candidate: Candidate) => unknown): Candidate[] {
  const counts = new Map<unknown, number>();
  return list.filter((candidate) => {
    const kind = kindOf(candidate);
    const count = counts.get(kind) ?? 0;
    counts.set(kind, count + 1);
    return count < limit;
  });
}

function fillUp(chosen: Candidate[], others: Candidate[], length: number): Candidate[] {
  const list = new Set(chosen);
  for (const candidate of others) if (list.size < length) list.add(candidate);
  return [...list];
}

/**
 * The highest score wins, then the most matches, then the first in the list. Advisors and school add the same to every
 * table, and the cap of 100 is left out. A table that can no longer beat the best one is not laid to its end.
 */
function findBestTable(shortlist: readonly Candidate[], { dimensions, requiredDishCount }: PartyPlan): Candidate[] {
  const table: Candidate[] = [];
  const counts = dimensions.map(() => 0);
  const mostMatches = Math.max(...shortlist.map(({ matchCount }) => matchCount));
  let best = { table: [] as Candidate[], score: -1, matches: 0 };

  /** Raises or lowers the counts by what the candidate adds to the drinks on the table. */
  const count = ({ marks }: Candidate, step: 1 | -1) => {
    for (let index = 0; index < marks.length; index++) {
      const mark = marks[index];
      if (mark === true || (mark && !isOnTable(table, index, mark))) counts[index]! += step;
    }
  };

  const layFrom = (first: number, bonus: number, matches: number) => {
    // The most that this table can still become. The fortune's drink heads the list, so it cannot join later.
    const free = requiredDishCount - table.length;
    let score = bonus;
    for (let index = 0; index < counts.length; index++) {
      score += getDimensionScore(dimensions[index]!, counts[index]! + free);
    }
    if (score < best.score || (score === best.score && matches + free * mostMatches <= best.matches)) return;
    if (free === 0) {
      best = { table: [...table], score, matches };
      return;
    }
    for (let position = first; position < shortlist.length; position++) {
      const candidate = shortlist[position]!;
      count(candidate, 1);
      table.push(candidate);
      layFrom(
        position + 1,
        candidate.isFortune ? DAILY_FORTUNE_BANQUET_SCORE_BONUS : bonus,
        matches + candidate.matchCount,
      );
      table.pop();
      count(candidate, -1);
    }
  };

  layFrom(0, 0, 0);
  return best.table;
}

function isOnTable(table: readonly Candidate[], dimension: number, value: string): boolean {
  for (const { marks } of table) if (marks[dimension] === value) return true;
  return false;
}
