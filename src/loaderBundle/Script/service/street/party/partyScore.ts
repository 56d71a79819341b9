/*
 * Works out what a table of drinks is worth at a given day's party. The day key leads to a plan
 * with its dimensions and table size; the picks are then checked, counted against each dimension
 * and turned into points. Bonuses are added, the capped total chooses a grade, and the grade's
 * rate is applied to a share of the street's hourly fame. Bonuses and income are read anew at each
 * call, so the same table can give another result later.
 */
import { AppRuntime } from '../../../app/AppRuntime';
import { applyRate, BP_PER_PERCENT } from '../../../common/basisPoints';
import { normalizeStringList } from '../../../model/records';
import { getBanquetFlavorBuffBonus } from '../../counter/schools';
import { getBanquetPhase1Bonus } from '../../journal/advisors';
import { discoveredIds } from '../../shared/barPlayer';
import { FoodStreetIncome } from '../FoodStreetIncome';
import { getStreetConfig, getStreetRecord } from '../openShops';
import type { IncomeElementLookup } from '../shopIncome';
import { type Dimension, findUsableContext, getDimensionCount, getDimensionScore } from './dimensions';

const MIN_DIMENSIONS = 3;
export const MAX_DIMENSIONS = 4;

const FULL_MARKS = 100;

/** What the party of a day asks for. */
export interface PartyPlan {
  /**
   * Stored with a submitted party, so that its name can still be found when it can no longer be
   * scored anew.
   */
  templateId: string;
  banquetName: string;
  requiredDishCount: number;
  dimensions: Dimension[];
}

export interface FoodStreetBanquetScoreItem {
  title: string;
  currentCount: number;
  targetCount: number;
  score: number;
  maxScore: number;
  displayHint: string;
}

export interface FoodStreetBanquetPreview {
  banquetDay: string;
  templateId: string;
  banquetName: string;
  scoreItems: FoodStreetBanquetScoreItem[];
  /** With the bonuses, at most 100. */
  totalScore: number;
  gradeId: string;
  gradeName: string;
  gradeColor: string;
  /** Fame. */
  rewardAmount: number;
  /** Fortune, advisors and school together, before the cap. */
  phase1BonusTotal: number;
  /**
   * Already counted in the bonus total, as is the advisors' share; adding either to the score
   * again would count it twice.
   */
  fortuneBonusMatched: boolean;
  advisorBonus: number;
  advisorName: string;
  selectedDishCount: number;
  requiredDishCount: number;
  /**
   * False for a table that is not full, even without a block reason; the submission then answers
   * "invalid_picks".
   */
  canSubmit: boolean;
  submitBlockReason?: 'hourly_income_zero';
}

/** The party's fame goes by the rarity in the context tags, not by that of the element table. */
const contextTags: IncomeElementLookup = {
  // The runtime is fetched at each lookup rather than once at import, so this module can be loaded
  // before the tables are there.
  getById: (id) => AppRuntime.getConfigRuntime().culinaryEncounterConfigRepo.getElementContextByElementId(id),
};

/** `day` is the clock's day key, in seconds. Null when the tables give that day no party that can be scored. */
export function findPartyPlan(day: string): PartyPlan | null {
  const config = getStreetConfig();
  const template = config.getBanquetTemplateByDay(day.trim());
  const requiredDishCount = config.getBanquetRequiredDishCount();
  // A table size of zero must stop here, since an empty list of picks would otherwise count as a
  // full table.
  if (!template || requiredDishCount === 0) return null;
  const dimensions = config.getBanquetDimensions(template.template_id);
  if (dimensions.length < MIN_DIMENSIONS || dimensions.length > MAX_DIMENSIONS) return null;
  return { templateId: template.template_id, banquetName: template.template_name, requiredDishCount, dimensions };
}

/** Scores any number of picks up to a full table, with the bonuses and the income of this moment. */
export function calculatePreview(
  day: string,
  dishIds: readonly string[],
  availableIds: readonly string[] = discoveredIds(),
): FoodStreetBanquetPreview | null {
  // The plan's table size limits the picks left after cleaning; fewer are fine, so that a score
  // can be shown while the player is still choosing.
  const plan = findPartyPlan(day);
  const picks = normalizeStringList(dishIds);
  if (!plan || picks.length > plan.requiredDishCount) return null;
  const available = new Set(normalizeStringList(availableIds));
  // A drink must be both available and enabled to yield a context. For the picks A, A, B, C one A
  // is dropped, three contexts remain for four ids, and the next check turns the whole table down.
  const contexts = picks.flatMap((id) => (available.has(id) && findUsableContext(id)) || []);
  // An empty, repeated, unknown or disabled drink has dropped out on the way.
  if (contexts.length < dishIds.length) return null;

  const scoreItems = plan.dimensions.map((dimension) => scoreItem(dimension, getDimensionCount(contexts, dimension)));
  const barBonus = getBanquetPhase1Bonus(picks);
  const bonus = barBonus.totalBonus + getBanquetFlavorBuffBonus().bonusScore;
  const points = scoreItems.reduce((sum, { score }) => sum + score, 0);
  // Points of 90 with a bonus of 15 give 100, while the bonus total below still reports 15. Only
  // the upper end is limited here.
  const totalScore = Math.min(FULL_MARKS, points + bonus);
  const config = getStreetConfig();
  const rating = config.getBanquetRating(totalScore);
  // Without a grade there is no reward rate, so the table counts as one that cannot be scored.
  if (!rating) return null;

  const hourlyFame = FoodStreetIncome.getHourlyIncome(getStreetRecord(), config, contextTags);
  // Rounded down before the grade's rate is applied: 25 fame an hour over 90 minutes is 37.5, so
  // the rate works on 37.
  const baseFame = Math.floor((hourlyFame * config.getBanquetRewardEquivalentMinutes()) / 60);
  const isComplete = picks.length === plan.requiredDishCount;
  return {
    banquetDay: day.trim(),
    templateId: plan.templateId,
    banquetName: plan.banquetName,
    scoreItems,
    totalScore,
    gradeId: rating.rating_id,
    gradeName: rating.rating_name || rating.rating_id,
    gradeColor: rating.color,
    rewardAmount: applyRate(baseFame, rating.reward_multiplier_bp),
    phase1BonusTotal: bonus,
    fortuneBonusMatched: barBonus.fortuneMatched,
    advisorBonus: barBonus.advisorBonus,
    advisorName: barBonus.advisorName,
    selectedDishCount: picks.length,
    requiredDishCount: plan.requiredDishCount,
    canSubmit: isComplete && hourlyFame > 0,
    submitBlockReason: isComplete && hourlyFame <= 0 ? 'hourly_income_zero' : undefined,
  };
}

/** The same, for a full table only. */
export function calculate(day: string, dishIds: readonly string[]): FoodStreetBanquetPreview | null {
  // Only discovered drinks pass here, since no other list is handed on.
  const preview = calculatePreview(day, dishIds);
  return preview && isTableFull(preview) ? preview : null;
}

export function isTableFull({ selectedDishCount, requiredDishCount }: FoodStreetBanquetPreview): boolean {
  return selectedDishCount === requiredDishCount;
}

/**
 * A weight of 2500 is worth at most 25 points; two of three wanted drinks give 16, as the fraction
 * is dropped. Going beyond the target earns nothing more.
 */
function scoreItem(dimension: Dimension, currentCount: number): FoodStreetBanquetScoreItem {
  return {
    title: dimension.display_name,
    currentCount,
    targetCount: dimension.target_count,
    score: getDimensionScore(dimension, currentCount),
    maxScore: Math.floor(dimension.weight_bp / BP_PER_PERCENT),
    displayHint: dimension.display_hint,
  };
}
