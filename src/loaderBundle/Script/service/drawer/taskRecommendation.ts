/*
 * Scores elements that bring the player closer to a task. Rules are selected by trigger, count and
 * context; for each, the tasks give target elements, and a search from these targets down through
 * their recipes gives the road. The candidate source of the rule decides which elements on that
 * road become candidates. One source works without tasks and looks at any open recipe that the
 * selected inputs could complete. Across rules the best score of an element counts, not the sum.
 */
import type { TaskRecommendationRuleRow, TaskRow } from '../../config/ConfigTypes';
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

const CLAIMABLE_NOTICE = 'claimable_notice_then_fallback';
/**
 * Serves as the upper limit of the search and as the depth for rules that give none.
 */
const MAX_DEPTH = 8;
/**
 * Per task, and only for targets found by category; a list of ids in the task itself is not cut.
 */
const MAX_TARGETS = 12;
/** Points on top of the weights of the rule and of the element. */
const BONUS = {
  /** At the target itself; see `nearness`. */
  onRoad: 80,
  resultBesideInputs: 60,
  owned: 25,
  newlyOwned: 60,
  perCompletionStep: 10,
};
/**
 * Depths run from 0 to 7, so `onRoad` falls from 80 to 10 and still counts at the far end, while
 * `resultBesideInputs` is used up at depth 6.
 */
const LOSS_PER_DEPTH = 10;

/** A recipe on the road to a task's target; depth 0 makes the target itself. */
interface RoadRecipe {
  recipe: RecipeNode;
  depth: number;
}

/** What to try next for the tracked task, else for the visible ones. */
export function scoreForTasks(
  context: RecommendationContext,
  rules: readonly TaskRecommendationRuleRow[],
  tasks: ReadonlyMap<string, TaskRow>,
  selectedIds: readonly string[],
): Map<string, number> {
  const scores = new Map<string, number>();
  const { trackingTaskId, trackingTaskComplete, trackingTaskClaimed } = context.state;
  const isClaimable = trackingTaskId && trackingTaskComplete && !trackingTaskClaimed;
  // While a finished task waits to be claimed, a notice rule silences all task scores. Asking with
  // "any" means that only rules with a blank trigger or "any" can do this.
  if (isClaimable && selectRules(context, rules, 'any', selectedIds.length).some(isClaimableNotice)) return scores;

  const trigger = triggerStateOf(selectedIds.length);
  for (const rule of selectRules(context, rules, trigger, selectedIds.length)) {
    const maxCount = parseOptionalCount(rule.max_count) ?? Number.POSITIVE_INFINITY;
    // A limit of 0 skips the rule altogether, so not even preserved candidates get through.
    if (rule.weight <= 0 || maxCount <= 0 || isClaimableNotice(rule)) continue;
    const candidates =
      rule.candidate_source === 'generic_recipe_completion'
        ? genericCandidates(context, rule, selectedIds)
        : tasksOf(context, rule, tasks).flatMap((task) => roadCandidates(context, rule, task, selectedIds));
    for (const [place, { id, score, isPreserved }] of rankCandidates(candidates, context.elements).entries()) {
      // Preserved candidates pass beyond the limit: with a maximum of 3, one in fifth place still
      // gets its score, which is why the loop does not stop early.
      if (place < maxCount || isPreserved) scores.set(id, Math.max(scores.get(id) ?? 0, score));
    }
  }
  return scores;
}

const isClaimableNotice = (rule: TaskRecommendationRuleRow) => rule.candidate_source === CLAIMABLE_NOTICE;

function selectRules(
  { state }: RecommendationContext,
  rules: readonly TaskRecommendationRuleRow[],
  trigger: string,
  inputCount: number,
): TaskRecommendationRuleRow[] {
  const isTracking = Boolean(state.trackingTaskId);
  // Tracking a task switches off the rules for visible tasks. A context source that is not listed
  // here drops the rule.
  const contexts: Partial<Record<string, boolean>> = {
    tracking_task: isTracking,
    visible_task_window: !isTracking && (state.visibleTaskIds ?? []).length > 0,
    generic_recipe: true,
  };
  return rules
    .filter((rule) => {
      // No count and a negative count both mean any number of inputs.
      const count = parseOptionalCount(rule.input_count) ?? -1;
      const isTriggered = ['', 'any', trigger].includes(rule.trigger_state.trim().toLowerCase());
      return rule.enabled > 0 && isTriggered && (count < 0 || count === inputCount) && contexts[rule.context_source];
    })
    .sort((a, b) => b.priority - a.priority);
}

function tasksOf(
  { state }: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  tasks: ReadonlyMap<string, TaskRow>,
): TaskRow[] {
  // Rules for the tracked task are selected only while one is tracked, so the id is present here.
  const ids = rule.context_source === 'tracking_task' ? [state.trackingTaskId ?? ''] : (state.visibleTaskIds ?? []);
  const scopes = parseRuleValues(rule.candidate_scope);
  // Ids without a row are dropped; without scopes, each task passes.
  return ids
    .map((id) => tasks.get(id))
    .filter((task) => task !== undefined)
    .filter((task) => !scopes || scopes.includes(task.task_scope));
}

function roadCandidates(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  task: TaskRow,
  selectedIds: readonly string[],
): Candidate[] {
  // The road depends on the rule's own depth, so it is searched again for each pair of rule and
  // task.
  const road = findRoad(context, targetsOf(context, task), rule.path_depth);
  switch (rule.candidate_source) {
    case 'task_path_recipe_completion':
      return completionCandidates(context, rule, road, selectedIds);
    case 'task_path_missing_purchasable':
      return purchasableCandidates(context, rule, road);
    case 'task_path_intermediate_result':
      return intermediateCandidates(context, rule, road);
    case 'task_path_next_action':
    case 'visible_task_direct_input':
      return nextActionCandidates(context, rule, road);
    default:
      return [];
  }
}

function targetsOf({ discovered, elements }: RecommendationContext, task: TaskRow): string[] {
  const findTargets = (isTarget: (element: ElementTraits) => boolean) => {
    // Takes the first ones in the order of the element map.
    const found = [...elements.values()].filter(isTarget);
    return found.slice(0, MAX_TARGETS).map((element) => element.id);
  };
  // For most types a target is something still undiscovered; cooking known dishes turns this round
  // and aims at dishes the player already has.
  switch (task.type) {
    case 'discover_element':
      return [task.target_id.trim()].filter((id) => id && !discovered.has(id));
    case 'discover_specific_elements':
      return (parseRuleValues(task.target_ids) ?? []).filter((id) => !discovered.has(id));
    case 'discover_category_count':
      return findTargets(({ element, id }) => element.category === task.target_category && !discovered.has(id));
    case 'cook_known_dish_count':
      return findTargets(({ element, id }) => element.category === 'dish' && discovered.has(id));
    default:
      return [];
  }
}

/** Breadth first from the targets down to what the player owns. */
function findRoad(
  { graph, discovered }: RecommendationContext,
  targetIds: readonly string[],
  maxDepth: number,
): RoadRecipe[] {
  // A depth of 3.7 becomes 3 and 20 becomes 8; 0 or less counts as not given and becomes 8. A
  // limit of 1 leaves only the recipes that make the targets themselves.
  const limit = Math.min(MAX_DEPTH, Math.max(0, Math.floor(maxDepth)) || MAX_DEPTH);
  const queue = targetIds.map((id) => ({ id, depth: 0 }));
  const visited = new Set<string>();
  const road = new Map<RecipeNode, RoadRecipe>();
  // the queue grows while it is walked
  for (const { id, depth } of queue) {
    // The queue is ordered by depth, so the first visit is the nearest one and later ones can be
    // skipped. This also ends the search where recipes form a circle.
    if (depth >= limit || visited.has(id)) continue;
    visited.add(id);
    // What the player owns need not be made. Targets are exempt, because known dishes are
    // discovered and would otherwise have no road.
    if (depth > 0 && discovered.has(id)) continue;
    for (const recipe of graph.sourcesOf(id)) {
      // A recipe reached again keeps its first depth, which is the smallest.
      if (road.has(recipe)) continue;
      road.set(recipe, { recipe, depth });
      for (const inputId of recipe.inputIds) if (!visited.has(inputId)) queue.push({ id: inputId, depth: depth + 1 });
    }
  }
  return [...road.values()];
}

/** The element, unless the rule may not recommend it to this player. */
function recommendable(
  { elements, discovered }: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  elementId: string,
): ElementTraits | undefined {
  const element = elements.get(elementId);
  // Owned elements pass whatever the rule says about locked ones; an unknown id gives undefined.
  if (!element || discovered.has(elementId)) return element;
  const isAllowed = element.isPurchasable ? rule.include_locked_purchasable : rule.include_locked_unpurchasable;
  return isAllowed > 0 ? element : undefined;
}

function nextActionCandidates(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  road: readonly RoadRecipe[],
): Candidate[] {
  const { discovered, isNew } = context;
  const isTracked = rule.context_source === 'tracking_task';
  const newBonus = (id: string) => (discovered.has(id) && isNew.has(id) ? BONUS.newlyOwned : 0);
  return road.flatMap(({ recipe, depth }) => {
    const inputs = recipe.inputIds.flatMap((id): Candidate[] => {
      const element = recommendable(context, rule, id);
      if (!element) return [];
      // At depth 2 an owned and new input gets 60 + 25 + 60 = 145 points on top of the weights.
      const bonus = nearness(BONUS.onRoad, depth) + (discovered.has(id) ? BONUS.owned : 0) + newBonus(id);
      // For a tracked task, an owned input survives the rule's limit if it is new or goes straight
      // into the target.
      const isPreserved = isTracked && discovered.has(id) && (isNew.has(id) || depth === 0);
      return [{ id, score: rule.weight + element.recommendWeight + bonus, isPreserved }];
    });
    // At depth 0 the result is the target itself, which is the goal and not a step towards it.
    const offersResult = depth > 0 && rule.include_intermediate_results > 0;
    const result = offersResult ? recommendable(context, rule, recipe.resultId) : undefined;
    if (!result) return inputs;
    // Results start lower than inputs: at depth 1 they get 50 where an input gets 70.
    const score =
      rule.weight + result.recommendWeight + nearness(BONUS.resultBesideInputs, depth) + newBonus(result.id);
    return [...inputs, { id: result.id, score, isPreserved: isTracked && newBonus(result.id) > 0 }];
  });
}

function completionCandidates(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  road: readonly RoadRecipe[],
  selectedIds: readonly string[],
): Candidate[] {
  // With empty slots there is nothing to complete.
  if (selectedIds.length === 0) return [];
  return road.flatMap(({ recipe, depth }) => {
    // Without an answer from `missingInputs` the recipe adds no candidates.
    const missingIds = context.missingInputs(recipe, selectedIds) ?? [];
    const bonus = completionBonus(missingIds.length, BONUS.perCompletionStep) + nearness(BONUS.onRoad, depth);
    return addable(context, rule, missingIds, selectedIds, bonus);
  });
}

function purchasableCandidates(
  { discovered, elements }: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  road: readonly RoadRecipe[],
): Candidate[] {
  // The setting for locked elements that can be bought switches this whole source; the one for
  // those that cannot is not asked.
  if (rule.include_locked_purchasable <= 0) return [];
  return road.flatMap(({ recipe, depth }) =>
    recipe.inputIds.flatMap((id) => {
      const element = elements.get(id);
      if (!element?.isPurchasable || discovered.has(id)) return [];
      return [{ id, score: rule.weight + element.recommendWeight + nearness(BONUS.onRoad, depth) }];
    }),
  );
}

function intermediateCandidates(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  road: readonly RoadRecipe[],
): Candidate[] {
  return road.flatMap(({ recipe, depth }) => {
    // Leaves out the target, as `nextActionCandidates` does, but gives results the full `onRoad`
    // points.
    const result = depth > 0 ? recommendable(context, rule, recipe.resultId) : undefined;
    return result
      ? [{ id: result.id, score: rule.weight + result.recommendWeight + nearness(BONUS.onRoad, depth) }]
      : [];
  });
}

function genericCandidates(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  selectedIds: readonly string[],
): Candidate[] {
  // Unlike in the exploration rules, the distance applies to this rule alone.
  const tiersAhead = parseOptionalCount(rule.max_result_tier_ahead) ?? DEFAULT_TIERS_AHEAD;
  return context
    .completionsOf(selectedIds)
    .filter(({ recipe }) => context.isOpen(recipe))
    .flatMap(({ missingIds }) => addable(context, rule, missingIds, selectedIds, completionBonus(missingIds.length)))
    .filter(({ id }) => context.isNearFrontier(id, selectedIds, tiersAhead));
}

function addable(
  context: RecommendationContext,
  rule: TaskRecommendationRuleRow,
  missingIds: readonly string[],
  selectedIds: readonly string[],
  bonus: number,
): Candidate[] {
  // An element must both fit beside the selected inputs and be allowed by the rule. The caller's
  // bonus is the same for all missing inputs of a recipe, so only the element's own weight sets
  // them apart.
  return missingIds.flatMap((id) => {
    const element = context.canAdd(id, selectedIds) ? recommendable(context, rule, id) : undefined;
    return element ? [{ id, score: rule.weight + element.recommendWeight + bonus }] : [];
  });
}

/** A bonus shrinks with every merge that lies between a recipe and the target. */
const nearness = (bonus: number, depth: number) => Math.max(0, bonus - LOSS_PER_DEPTH * depth);
