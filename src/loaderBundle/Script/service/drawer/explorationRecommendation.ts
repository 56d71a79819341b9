/*
 * Scores elements by the general exploration rules. The rules that fit the number of selected
 * inputs are picked first; those with a positive weight then gather candidates, from lists or
 * recipes for empty slots and from completions for filled ones. Their points add up per element,
 * after which rules with a negative weight take points away. A last pass removes what has no
 * points left or lies too far ahead of the player.
 */
import type { RecommendationRuleRow } from '../../config/ConfigTypes';
import type { RecipeNode } from '../../config/RecipeGraph';
import type { ElementTraits } from './ElementTraits';
import {
  type Candidate,
  completionBonus,
  DEFAULT_TIERS_AHEAD,
  parseOptionalCount,
  parseRuleValues,
  type RecommendationContext,
  rankCandidates,
  triggerStateOf,
} from './RecommendationContext';

/** Points on top of the weights of the rule and of the element. */
const BONUS = {
  /** One less for each place behind it. */
  firstInList: 100,
  allInputsOwned: 15,
  owned: 20,
  newlyOwned: 30,
  leadsToNew: 20,
};
const COMPLETION_TAGS = ['recipe_completion', 'missing_role', 'final_piece'];
/**
 * Stands in for the recent elements where a rule tagged "recent" should match none.
 */
const NOBODY: ReadonlySet<string> = new Set();

/** A row of "recommendation_rules" with its cells read. */
export interface ExplorationRule {
  trigger: string;
  /**
   * undefined: the rule names no count. A negative count reads the same.
   */
  inputCount: number | undefined;
  categories: readonly string[] | undefined;
  tag: string;
  recipeStates: readonly string[] | undefined;
  /** undefined: only when it can be bought */
  includesLocked: boolean | undefined;
  weight: number;
  /**
   * Infinity without a limit; a negative one becomes 0.
   */
  maxCount: number;
  /**
   * Not applied per rule: the largest one among the selected rules holds for all scores.
   */
  tiersAhead: number | undefined;
}

export function parseExplorationRule(row: RecommendationRuleRow): ExplorationRule {
  const includesLocked = parseOptionalCount(row.include_locked_candidates);
  const inputCount = parseOptionalCount(row.input_count);
  return {
    trigger: row.trigger_state.trim().toLowerCase(),
    inputCount: inputCount !== undefined && inputCount >= 0 ? inputCount : undefined,
    categories: parseRuleValues(row.candidate_category),
    tag: row.candidate_tag.trim().toLowerCase(),
    recipeStates: parseRuleValues(row.recipe_state),
    includesLocked: includesLocked === undefined ? undefined : includesLocked > 0,
    weight: row.weight,
    maxCount: Math.max(0, parseOptionalCount(row.max_count) ?? Number.POSITIVE_INFINITY),
    tiersAhead: parseOptionalCount(row.max_result_tier_ahead),
  };
}

/** General exploration: what to start with on empty slots, and what could complete a recipe from the selected inputs. */
export function scoreForExploration(
  context: RecommendationContext,
  rules: readonly ExplorationRule[],
  selectedIds: readonly string[],
): Map<string, number> {
  const selected = selectRules(rules, selectedIds.length);
  const scores = new Map<string, number>();
  for (const rule of selected) {
    // A weight of 0 finds nothing and lowers nothing, but such a rule still takes part in choosing
    // `tiersAhead` below.
    if (rule.weight <= 0) continue;
    const candidates =
      selectedIds.length > 0 ? completionCandidates(context, rule, selectedIds) : startCandidates(context, rule);
    for (const { id, score } of rankCandidates(candidates, context.elements).slice(0, rule.maxCount)) {
      // Points from different rules add up: 120 from one and 60 from another make 180.
      scores.set(id, (scores.get(id) ?? 0) + score);
    }
  }
  // Lowering waits until all positive rules are done, so the order of the rows cannot let points
  // slip in afterwards. On empty slots negative weights have no effect.
  if (selectedIds.length > 0) {
    for (const rule of selected.filter(({ weight }) => weight < 0)) lowerScores(context, rule, scores);
  }

  // Missing and negative values are left out: 1, -1 and none leave just 1.
  const given = selected.flatMap((rule) => rule.tiersAhead ?? []).filter((tiers) => tiers >= 0);
  const tiersAhead = given.length > 0 ? Math.max(...given) : DEFAULT_TIERS_AHEAD;
  // Keeps the promise that all scores are above 0. Deleting the current entry while walking a Map
  // is allowed.
  for (const [id, score] of scores) {
    if (score <= 0 || !context.isNearFrontier(id, selectedIds, tiersAhead)) scores.delete(id);
  }
  return scores;
}

/** The rules that name the count; without any, those that name none. */
function selectRules(rules: readonly ExplorationRule[], inputCount: number): ExplorationRule[] {
  const trigger = triggerStateOf(inputCount);
  const triggered = rules.filter((rule) => rule.trigger === '' || rule.trigger === trigger);
  const exact = triggered.filter((rule) => rule.inputCount === inputCount);
  // A rule that names a different count is not a fallback.
  return exact.length > 0 ? exact : triggered.filter((rule) => rule.inputCount === undefined);
}

function startCandidates(context: RecommendationContext, rule: ExplorationRule): Candidate[] {
  const { state, elements } = context;
  // These two tags read a ready list of ids from the state; any other tag is answered from the
  // recipes.
  if (rule.tag !== 'recent' && rule.tag !== 'task_related') return recipeStartCandidates(context, rule);
  const ids = (rule.tag === 'recent' ? state.recentElementIds : state.taskRelatedElementIds) ?? [];
  return ids.flatMap((id, place) => {
    const element = elements.get(id);
    // Recent elements skip the check of `mayRecommend`, as the player has already worked with
    // them.
    const isIncluded = element && (rule.tag === 'recent' || mayRecommend(context, rule, element));
    if (!isIncluded || !hasCategory(rule, element)) return [];
    // The place is that in the full list, so an id that is skipped still uses one up. The first
    // gets 100 points, the tenth 91, and from the 101st on there are none.
    return [{ id, score: rule.weight + element.recommendWeight + Math.max(0, BONUS.firstInList - place) }];
  });
}

function recipeStartCandidates(context: RecommendationContext, rule: ExplorationRule): Candidate[] {
  const { discovered, recent, isNew, elements } = context;
  // With nothing discovered and nothing recent, no recipe could have a familiar input. The checks
  // below are therefore dropped for a new player, who would otherwise get no suggestion.
  const hasProgress = discovered.size + recent.size > 0;
  const isFamiliar = (id: string) => discovered.has(id) || recent.has(id);
  const candidates: Candidate[] = [];
  for (const recipe of context.graph.recipes) {
    if (!context.isOpen(recipe) || !hasState(context, rule, recipe)) continue;
    if (hasProgress && !recipe.inputIds.some(isFamiliar)) continue;
    const completeBonus = recipe.inputIds.every((id) => discovered.has(id)) ? BONUS.allInputsOwned : 0;
    for (const id of recipe.inputIds) {
      const element = elements.get(id);
      if (!element || !hasCategory(rule, element) || !hasTag(rule, element, recent, true)) continue;
      if (hasProgress && !recent.has(id) && !mayRecommend(context, rule, element)) continue;
      const knownBonus = discovered.has(id) ? BONUS.owned + (isNew.has(id) ? BONUS.newlyOwned : 0) : 0;
      // With a rule weight of 40 and an element weight of 5, a newly owned input of a recipe whose
      // inputs are all owned gets 40 + 5 + 20 + 30 + 15 = 110. An element used in several recipes
      // is added once for each.
      candidates.push({ id, score: rule.weight + element.recommendWeight + knownBonus + completeBonus });
    }
  }
  return candidates;
}

function completionCandidates(
  context: RecommendationContext,
  rule: ExplorationRule,
  selectedIds: readonly string[],
): Candidate[] {
  return context.completionsOf(selectedIds).flatMap(({ recipe, missingIds }) => {
    if (!hasState(context, rule, recipe)) return [];
    // The bonus belongs to the recipe, so all its missing inputs share it.
    const bonus = completionBonus(missingIds.length) + (context.isOpen(recipe) ? BONUS.leadsToNew : 0);
    return missingIds.flatMap((id) => {
      const element = context.elements.get(id);
      if (!element || !context.canAdd(id, selectedIds) || !mayRecommend(context, rule, element)) return [];
      if (!hasCategory(rule, element) || !hasTag(rule, element, NOBODY, true)) return [];
      return [{ id, score: rule.weight + element.recommendWeight + bonus }];
    });
  });
}

/** A rule with a negative weight lowers what the others found; with a maximum count of 0 it forbids it. */
function lowerScores(context: RecommendationContext, rule: ExplorationRule, scores: Map<string, number>): void {
  for (const [id, score] of scores) {
    // Each id got its score from a candidate whose element was found, so it is present here too.
    const element = context.elements.get(id)!;
    // Tags about completion, "recent" and "task_related" match nothing here, so a rule with a
    // negative weight and such a tag lowers no score.
    if (!hasCategory(rule, element) || !hasTag(rule, element, NOBODY, false)) continue;
    // A forbidden element cannot come back: the rules that follow have negative weights as well,
    // and the final pass removes 0 and below.
    scores.set(id, rule.maxCount === 0 ? 0 : score + rule.weight);
  }
}

function mayRecommend({ discovered }: RecommendationContext, rule: ExplorationRule, element: ElementTraits): boolean {
  // Discovered elements pass in any case. For locked ones the rule's own setting comes first: a 0
  // there bars even those that can be bought.
  return discovered.has(element.id) || (rule.includesLocked ?? element.isPurchasable);
}

function hasCategory({ categories }: ExplorationRule, { recommendationTags }: ElementTraits): boolean {
  return !categories || categories.some((category) => recommendationTags.includes(category));
}

function hasTag(
  { tag }: ExplorationRule,
  element: ElementTraits,
  recent: ReadonlySet<string>,
  isCompletion: boolean,
): boolean {
  if (tag === '' || tag === 'any') return true;
  if (tag === 'recent') return recent.has(element.id);
  // Such rules work through the list in `startCandidates`; with filled slots they find nothing.
  if (tag === 'task_related') return false;
  // These tags describe the situation, not the element, so they accept any element that completes
  // a recipe.
  if (COMPLETION_TAGS.includes(tag)) return isCompletion;
  // The rules say "finished_food" where the elements carry the tag "dish".
  return element.recommendationTags.includes(tag === 'finished_food' ? 'dish' : tag);
}

/**
 * One matching state is enough, and an unknown state accepts the recipe. A recipe that was not
 * made but whose result is already discovered matches "discovered" and none of the other four.
 */
function hasState(context: RecommendationContext, { recipeStates }: ExplorationRule, recipe: RecipeNode): boolean {
  const isMade = context.isMade(recipe);
  const isResultNew = !context.discovered.has(recipe.resultId);
  const tests: Partial<Record<string, boolean>> = {
    known_or_unlockable: isMade || isResultNew,
    unlockable: isResultNew,
    known: isMade,
    undiscovered: !isMade && isResultNew,
    discovered: isMade || !isResultNew,
  };
  return !recipeStates || recipeStates.some((state) => tests[state] ?? true);
}
